/*
 * Keeps the selected controls in the order of their selection, so that the latest one decides
 * which note type the preview shows.
 */
namespace Zelk.UI;

/// <summary>Lets the preview show one kind of notes while its control is selected.</summary>
public sealed class OverrideTrackPreviewOnSelect : Behaviour, ISelectHandler, IDeselectHandler
{
    private static readonly IndexedSet<OverrideTrackPreviewOnSelect> activeOverrides = [];

    public NoteColorType noteType;

    static OverrideTrackPreviewOnSelect() => StaticState.OnReset(activeOverrides.Clear);

    /// <summary>
    /// Null if nothing is selected or the latest control no longer lives.
    /// </summary>
    public static NoteColorType? GetActiveNoteType() =>
        activeOverrides.Count > 0 ? activeOverrides[^1].Alive()?.noteType : null;

    public void OnSelect(BaseEventData eventData) => activeOverrides.AddUnique(this);

    public void OnDeselect(BaseEventData eventData) => activeOverrides.Remove(this);

    /// <summary>
    /// Covers a control that is disabled while still selected.
    /// </summary>
    protected override void OnDisable() => activeOverrides.Remove(this);
}
