namespace Zelk.Editor;

public sealed partial class TrackEditorGUI
{
    /// <summary>Leads from the cursor to what a mode can select: notes, turns, syllables.</summary>
    public interface ITimeToSelectionDriver
    {
        SelectionRanges? Selections { get; }

        TrackTick GetTickForSelection(int index);

        int? GetSelectionAtTick(TrackTick tick);

        IntRange GetSelectionsForTickRange(TrackTickRange tickRange);

        /// <summary>The next one after the tick, or before it; negative when there is none.</summary>
        int GetSelectionInDirection(TrackTick fromTick, int timeMoveDirection);
    }
}
