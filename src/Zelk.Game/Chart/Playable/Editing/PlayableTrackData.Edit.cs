namespace Zelk.Chart;

/// <summary>
/// The track under the editor's hands. Every change stands between the opening and the closing of an edit; without one
/// nothing can be changed.
/// </summary>
public sealed partial class PlayableTrackData
{
    private const string EditName = "TrackEdit";

    private readonly TrackEditorUndoRedoStore undoRedoStore =
        DataAsset.Create<TrackEditorUndoRedoStore>(nameof(TrackEditorUndoRedoStore));

    private readonly List<EngineObject> currentEditingObjects = [];

    /// <summary>Where each section lay when the edit began, moved along with what was inserted since.</summary>
    private TrackTickRange[] trackDataTickRanges = [];

    /// <summary>The step of the history that the editor shows.</summary>
    private int _shownUndoCount;

    /// <summary>Raised when an edit was undone or done again, with the time at which it was made.</summary>
    public static event Action<double>? OnUndoRedoPerformed;

    /// <summary>Raised when a step of the history is kept: the editor adds what only it knows.</summary>
    public static event Action<TrackEditorUndoRedoStore.EditorStateForUndo>? OnEditorStateKept;

    /// <summary>Raised before <see cref="OnUndoRedoPerformed"/>, for the editor to be as it was.</summary>
    public static event Action<TrackEditorUndoRedoStore.EditorStateForUndo>? OnEditorStateRestored;

    /// <summary>Raised when it is known which notes of a chart nobody could play.</summary>
    public static event Action<PlayableNoteData, TrackData>? OnNotesChecked;

    public bool IsEditing { get; private set; }

    public void BeginEditing(double trackTime) => BeginEditingInternal(trackTime, [], false);

    public void BeginEditingWithObject(double trackTime, params ReadOnlySpan<EngineObject?> extraObjectsToRecord) =>
        BeginEditingInternal(trackTime, extraObjectsToRecord, false);

    /// <summary>For a change of that object alone.</summary>
    public void BeginEditingJustObject(double trackTime, EngineObject? extraObjectToRecord) =>
        BeginEditingInternal(trackTime, [extraObjectToRecord], true);

    public void EndEditing(double trackTime)
    {
        using var profiler = ProfilerBlock.Start("PlayableTrackData_EndEditing");
        foreach (var edited in currentEditingObjects) (edited as LoadingHandleDataAsset).Alive()?.SetDirty();
        if (currentEditingObjects.Exists(static edited => edited is TrackData))
        {
            SortNotes();
            WriteNotesToCharts();
            NoteData.Rebuild();
            ClearCache();
            CheckNotes();
        }
        trackDataTickRanges = [];
        IsEditing = false;
        currentEditingObjects.Clear();
        RememberEditor(trackTime);
    }

    /// <summary>Tells the editor which notes nobody could play.</summary>
    public void CheckNotes()
    {
        if (TrackDataSections.GetFirstElementOrDefault().trackData.Alive() is { } chart) OnNotesChecked?.Invoke(NoteData, chart);
    }

    /// <summary>Keeps the editor's state of now with the latest step of the history.</summary>
    public TrackEditorUndoRedoStore.EditorStateForUndo RememberEditor(double trackTime)
    {
        var state = undoRedoStore.SetStateForUndo(this, trackTime);
        OnEditorStateKept?.Invoke(state);
        return state;
    }

    /// <summary>Shows the editor as it was at the step to which the history went.</summary>
    public void ProcessRedoUndo()
    {
        if (!Utils.UpdateValue(ref _shownUndoCount, undoRedoStore.undoRedoCount)) return;
        NeedAutosave();
        if (!undoRedoStore.EditorStateForUndos.TryGetElement(_shownUndoCount, out var state)) return;

        Restore(NoteIsSelected, state.selectedNotes);
        Restore(TrackTurnIsSelected, state.selectedTrackTurns);
        Restore(LyricEventIsSelected, state.selectedLyricEvents);
        OnEditorStateRestored?.Invoke(state);
        OnUndoRedoPerformed?.Invoke(state.trackTime);
    }

    private void BeginEditingInternal(double trackTime, ReadOnlySpan<EngineObject?> extraObjectsToRecord, bool onlyDoTheExtraObjects)
    {
        using var profiler = ProfilerBlock.Start("PlayableTrackData_BeginEditing");
        IsEditing = true;
        var state = RememberEditor(trackTime);
        CollectObjectsToEdit(extraObjectsToRecord, onlyDoTheExtraObjects);

        var name = state.usedCommand is { } command ? $"{EditName} + {command} + " : EditName;
        if (UndoRedoStack.ShouldRecordNewObjects(currentEditingObjects, name))
        {
            UndoRedoStack.RecordObjects(currentEditingObjects, name);
            _shownUndoCount = ++undoRedoStore.undoRedoCount;
        }
        trackDataTickRanges = [.. TrackDataSections.Select(static section => section.tickRange)];
    }

    private void CollectObjectsToEdit(ReadOnlySpan<EngineObject?> extraObjectsToRecord, bool onlyDoTheExtraObjects)
    {
        currentEditingObjects.Clear();
        currentEditingObjects.Add(undoRedoStore);
        if (!onlyDoTheExtraObjects)
        {
            foreach (var trackData in TrackDataList) currentEditingObjects.AddUnique(trackData);
            foreach (var reference in individualClipInfos)
                if (reference.TryGetLoadedAsset(out var clipInfo)) currentEditingObjects.AddUnique(clipInfo);
        }
        foreach (var extraObject in extraObjectsToRecord)
            if (extraObject.IsAlive()) currentEditingObjects.AddUnique(extraObject);
    }

    /// <summary>
    /// Gives the notes back to the chart of the first section, which is the one that is edited. Notes may lie before its
    /// start and after its end; they are its own all the same. A track that plays only a part of the chart does not know
    /// the other notes, so it must not replace them.
    /// </summary>
    private void WriteNotesToCharts()
    {
        var section = TrackDataSections.GetFirstElementOrDefault();
        if (trackDataTickRanges.Length == 0 || !section.trackData.IsAlive() || !section.segment.IsWholeChart) return;

        using var chartNotes = ListPool<Note>.GetBorrowBlock();
        var start = trackDataTickRanges[0].min;
        foreach (var note in NoteData.notes)
        {
            var moved = note;
            moved.tick -= start;
            chartNotes.Add(moved);
        }
        section.trackData.SetNotes(chartNotes.List);
    }

    /// <summary>The other way round, for a chart whose notes moved by themselves: the next edit would move them back.</summary>
    public void TakeNotesFromChart(TrackData trackData)
    {
        var section = TrackDataSections.GetFirstElementOrDefault();
        if (!ReferenceEquals(section.trackData, trackData) || trackData.NoteCount != NoteData.notes.Count) return;
        for (var i = 0; i < NoteData.notes.Count; i++)
            NoteData.notes[i] = NoteData.notes[i] with { tick = trackData.Notes[i].tick + section.StartTick };
    }

    private static void Restore(SelectionRanges selection, List<IntRange> ranges)
    {
        selection.Clear();
        selection.selectedRanges.AddRange(ranges);
    }
}
