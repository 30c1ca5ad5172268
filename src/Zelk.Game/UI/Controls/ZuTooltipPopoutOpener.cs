/*
 * Opens the tooltip panel through the ZuPopoutControlHandler above the control when it is selected
 * or pressed, and closes it on deselection. While that panel is open, OnUpdate compares the
 * control's value with the one last looked up and opens it again with the new text.
 */
namespace Zelk.UI;

/// <summary>Explains a control while it is selected, or the value that it is at. A finger may select it for that.</summary>
public sealed class ZuTooltipPopoutOpener : Behaviour, ISelectHandler, IDeselectHandler, IPointerDownHandler
{
    public SceneObject? tooltipTemplate;

    /// <summary>A key of the translations.</summary>
    public string? tooltip;

    /// <summary>One for each value, in place of the common one.</summary>
    public string[] tooltipForValue = [];

    [NotStored] private LocalComponentGetter<ZuNavigableOptionMultiChoice> _multiChoice;
    [NotStored] private ParentComponentGetter<ZuPopoutControlHandler> _handler;
    [NotStored] private int? _activeChoice;

    private int CurrentChoice => _multiChoice.GetValue(this)?.TargetIndex ?? 0;

    public void OnSelect(BaseEventData eventData) => OpenPopout();

    public void OnDeselect(BaseEventData eventData) => ClosePopout();

    public void OnPointerDown(PointerEventData eventData) => OpenPopout();

    public void OpenPopout()
    {
        if (!OpenPopoutInternal()) ClosePopout();
    }

    /// <summary>
    /// A panel that another control has opened meanwhile stays.
    /// </summary>
    public void ClosePopout()
    {
        if (_handler.GetValue(this) is { } handler && handler.IsFollowingTransform(Transform)) handler.DisableActivePopout();
    }

    protected override void OnUpdate()
    {
        if (tooltipForValue.Length > 0 && _activeChoice != null && _activeChoice != CurrentChoice &&
            _handler.GetValue(this)?.IsFollowingTransform(Transform) == true) OpenPopout();
    }

    private bool OpenPopoutInternal()
    {
        if (_handler.GetValue(this) is not { } handler || Transform is not RectTransform) return false;
        _activeChoice = CurrentChoice;
        // Texts per value replace the common one altogether: with two of them, value 2 finds no
        // key, and the tooltip closes.
        var key = tooltipForValue.Length == 0 ? tooltip : tooltipForValue.GetElementOrDefault(_activeChoice.Value);
        if (key.IsNullOrEmpty() || !new TranslationReference(key).IsTranslated() || !tooltipTemplate.IsAlive()) return false;
        if (handler.SetupPopout(tooltipTemplate, Transform, canUseAltPosition: true) is not { } popout) return false;
        popout.sceneObject.FindInDescendants<TranslatedText>(inactiveToo: true).SetTranslationKey(key);
        // SetupPopout has already laid the panel out with the old text; cleared, the flag makes
        // the handler's next late update measure it again.
        popout.hasRebuiltLayout = false;
        return true;
    }
}
