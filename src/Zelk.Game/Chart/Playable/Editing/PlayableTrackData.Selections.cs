namespace Zelk.Chart;

public sealed partial class PlayableTrackData
{
    public SelectionRanges NoteIsSelected { get; } = new();

    public SelectionRanges TrackTurnIsSelected { get; } = new();

    public SelectionRanges LyricEventIsSelected { get; } = new();

    /// <summary>The number of different clips that the track plays.</summary>
    public int IndividualClipInfoCount => individualClipInfos.Count;

    public ClipInfoAssetReference? GetIndividualClipInfoRefForIndex(int index) => individualClipInfos.GetElementOrDefault(index);

    public void ClearNoteSelection() => NoteIsSelected.Clear();

    /// <summary>The path of a section; a new one inside the chart where it has none yet and may have one.</summary>
    public ISplinePathData? GetOrCreateSplinePathDataFileIfPossible(double trackTimeOfEdit, int sectionIndex)
    {
        var section = TrackDataSections.GetElementOrDefault(sectionIndex);
        if (section.splinePathData != null) return section.splinePathData;
        if (!section.splinePathEditingEnabled || !section.trackData.IsAlive()) return null;

        BeginEditing(trackTimeOfEdit);
        section.splinePathData = new SplinePathDataEmbeded();
        section.trackData.SplineData = section.splinePathData;
        TrackDataSections[sectionIndex] = section;
        section.trackData.SetDirty();
        EndEditing(trackTimeOfEdit);
        return section.splinePathData;
    }
}
