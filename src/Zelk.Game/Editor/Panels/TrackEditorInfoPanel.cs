/*
 * Lays out the rows of the panel from two pools, one of headings with values and one of buttons. A
 * pass starts with StartPlacingText, goes on with GetNewElement and the Add methods, and ends with
 * EndPlacingText, which sorts the rows and brings the looks of the world up to date. While an
 * input field is active, AllowLayout is false and the pass takes no rows and moves none. When the
 * writing ends, TextEditingStopped notes the frame, and PreventInput holds commands back until
 * that frame is over.
 */
namespace Zelk.Editor;

/// <summary>
/// What is edited and how, with buttons for it. The editor lays the rows out in every frame; while the player writes
/// somewhere, they stay as they are.
/// </summary>
public sealed partial class TrackEditorInfoPanel : EditorSidePanel
{
    public SdfText? currentTimeValueText, currentBeatValueText;

    private readonly RowPool<TrackEditorInfoPanelElement> _infoElements;
    private readonly RowPool<TrackEditorInfoPanelButton> _infoButtons;

    /// <summary>The rows as they were asked for.</summary>
    private readonly List<Transform> transformOrdering = [];

    /// <summary>The key that ended the writing gives no command.</summary>
    [NotStored] private int blockOnFrame = -1;

    /// <summary>
    /// The pools are given this panel, which a field initializer may not refer to.
    /// </summary>
    public TrackEditorInfoPanel()
    {
        _infoElements = new RowPool<TrackEditorInfoPanelElement>(this);
        _infoButtons = new RowPool<TrackEditorInfoPanelButton>(this);
    }

    /// <summary>The keyboard belongs to somebody else in this frame.</summary>
    public bool PreventInput =>
        !TrackEditorGUI.AllowPracticeInput || ZuNavigableInputField.IsAnInputFieldActive || blockOnFrame == Clock.Frame;

    /// <summary>
    /// Unlike PreventInput, this leaves out blockOnFrame: rows may be laid out again in the very
    /// frame in which the writing ended, though commands still wait.
    /// </summary>
    public bool AllowLayout => !ZuNavigableInputField.IsAnInputFieldActive;

    protected override float ArrowWhenShown => -1f;

    public void StartPlacingText()
    {
        // Has to come before the check below: lyrics wait while their field is active, which is
        // just when the layout is held back.
        ApplyWaitingLyrics();
        if (!AllowLayout) return;
        transformOrdering.Clear();
        _infoElements.StartPlacing();
        _infoButtons.StartPlacing();
    }

    /// <summary>
    /// Null while somebody writes, so callers must be ready to get no row. A row that is given is
    /// also noted in transformOrdering.
    /// </summary>
    public TrackEditorInfoPanelElement? GetNewElement() => Order(AllowLayout ? _infoElements.Take() : null);

    public TrackEditorInfoPanelButton? AddButton(TranslationReference? buttonTranslation, Action onButtonClicked)
    {
        var button = Order(AllowLayout ? _infoButtons.Take() : null);
        button?.SetButton(buttonTranslation, onButtonClicked);
        return button;
    }

    public void AddText(TranslationReference? headingTranslation, string value, int? intParam1 = null, int? intParam2 = null)
    {
        if (GetNewElement() is not { } row) return;
        row.SetHeading(headingTranslation, intParam1, intParam2);
        row.SetValue(value);
    }

    public void AddSpacing()
    {
        if (GetNewElement() is not { } row) return;
        row.SetHeading(TranslationReference.Empty);
        row.SetValue("");
        // Set last, since SetHeading turns it off.
        row.IsSpacing = true;
    }

    public void AddTextButton(TranslationReference? headingTranslation, string currentValue, Action onPressed, int? intParam1 = null, int? intParam2 = null)
    {
        if (GetNewElement() is not { } row) return;
        row.SetHeading(headingTranslation, intParam1, intParam2);
        row.SetValueAndButton(currentValue, onPressed);
    }

    public void AddToggleButton(TranslationReference? headingTranslation, bool value, Action onPressed, int? intParam1 = null, int? intParam2 = null) =>
        AddTextButton(headingTranslation, (value ? Strings.UI_Enabled : Strings.UI_Disabled).Translation, onPressed, intParam1, intParam2);

    public void AddModifiableText(
        TranslationReference? headingTranslation, string currentValue, Action<string> endEditingEvent, int? intParam1 = null, int? intParam2 = null)
    {
        if (GetNewElement() is not { } row) return;
        row.SetHeading(headingTranslation, intParam1, intParam2);
        // TextEditingStopped is handed over as the final event, so the new value is applied before
        // the frame is blocked.
        row.SetInputValue(currentValue, endEditingEvent, TextEditingStopped);
    }

    public void EndPlacingText(TrackEditorGUI parentEditor)
    {
        if (!AllowLayout) return;
        SortRows();
        _infoElements.EndPlacing();
        _infoButtons.EndPlacing();
        ShowLooks(parentEditor.frameInfo);
        SetupToggleButtons(parentEditor);
    }

    /// <summary>
    /// If writing ends in frame 120, PreventInput stays true through frame 120 and no longer for
    /// this reason in 121. The text is not needed; it is there to fit the event.
    /// </summary>
    public void TextEditingStopped(string text) => blockOnFrame = Clock.Frame;

    protected override void OnCreated()
    {
        base.OnCreated();
        // The template is itself the first button, so it gets index 0 here and only the others are
        // set up as copies.
        SetupToggleButton(bgObjectTogglesItemTemplate, 0);
    }

    private T? Order<T>(T? row) where T : Component
    {
        if (row != null) transformOrdering.Add(row.Transform);
        return row;
    }

    /// <summary>
    /// Elements and buttons come from separate pools, so their order among each other can differ
    /// from the order asked for. Only the order counts, not the numbers: places 3, 5, 9 are left
    /// alone, while 3, 9, 5 become 0, 1, 2. Going upwards matters, as a row put at its place is not
    /// pushed away by the ones after it. None or one row counts as sorted.
    /// </summary>
    private void SortRows()
    {
        var isSorted = true;
        for (var i = 1; i < transformOrdering.Count; i++)
            isSorted &= transformOrdering[i - 1].SiblingIndex < transformOrdering[i].SiblingIndex;
        if (isSorted) return;
        for (var i = 0; i < transformOrdering.Count; i++) transformOrdering[i].SiblingIndex = i;
    }
}
