namespace Zelk.UI;

/// <summary>A click on a text opens the link in it.</summary>
public class TextLink : Behaviour, IPointerClickHandler
{
    /// <summary>The text beside it, unless another one is named.</summary>
    public SdfText? hyperlinkedText;

    public void OnPointerClick(PointerEventData eventData)
    {
        var text = hyperlinkedText.Alive() ?? Get<SdfText>();
        if (text != null && text.TextInfo.Links.Count > 0 && text.Text.Contains("<link", StringComparison.Ordinal))
            PlayerServiceManager.Instance?.OpenURL(text.TextInfo.Links[0].Id, preferExternal: true);
    }
}
