using ZuMenuPlay.TrackMenus;

namespace Zelk.Scenes;

/// <summary>Changes between small and large letters. An ordinary button would take the selection from the text.</summary>
internal sealed class HeadsetCaseKey : Behaviour, IPointerClickHandler, IPointerDownHandler
{
    /// <summary>Else the text below would take the press, and the click with it.</summary>
    public void OnPointerDown(PointerEventData eventData) { }

    public void OnPointerClick(PointerEventData eventData) => SceneObject.FindInAncestors<XRKeyboard>()?.ToggleCaps();
}
