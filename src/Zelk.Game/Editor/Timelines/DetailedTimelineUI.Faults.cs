namespace Zelk.Editor;

/// <summary>Notes that nobody could play carry a red mark. A click on it leads to the note, where the reason stands.</summary>
public sealed partial class DetailedTimelineUI : IPointerClickHandler
{
    /// <summary>The mark is small.</summary>
    private const float MarkReach = 9f;

    /// <summary>Stands below the selected note.</summary>
    public TranslatedText? faultText;

    public void OnPointerClick(PointerEventData eventData)
    {
        if (eventData.IsDragging || eventData.Button != PointerButton.Left || frameInfo is not { trackData: { } track, noteData: { } notes }) return;
        var x = frameInfo.position.X + frameInfo.guiWidth * RectTransform.RectTransformToScreenSpace().Normalize(eventData.Position).X;
        var nearest = -1;
        foreach (var index in notes.invalidNotes)
            if (DistanceOf(index) <= MarkReach && (nearest < 0 || DistanceOf(index) < DistanceOf(nearest))) nearest = index;
        if (nearest < 0) return;
        var chart = track.TrackDataSections.GetFirstElementOrDefault().trackData;
        NoteSelectionContext.InvalidNoteContexts.Find(mark => ReferenceEquals(mark.trackData, chart) && mark.noteIndex == nearest)?.Load();

        float DistanceOf(int index) => MathF.Abs(GetXPositionForTick(notes.GetNote(index).tick) - x);
    }

    private void ShowFault()
    {
        if (faultText.Alive() is not { } text) return;
        var selected = FadeNoteVisuals ? null : frameInfo.trackData?.NoteIsSelected.SingleSelectionIndex;
        text.TranslationReference = selected is { } index ? frameInfo.noteData?.GetFault(index) : null;
    }
}
