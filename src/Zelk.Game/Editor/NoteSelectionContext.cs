namespace Zelk.Editor;

/// <summary>Marks a note of a chart that has an issue.</summary>
public sealed class NoteSelectionContext : DataAsset, IValidObjectToLoadInGame
{
    public static readonly List<NoteSelectionContext> InvalidNoteContexts = [];

    public TrackData? trackData;
    public int noteIndex;

    /// <summary>In words; empty when the note has no issue at the moment.</summary>
    public string issue = "";

    static NoteSelectionContext() => StaticState.OnReset(InvalidNoteContexts.Clear);

    /// <summary>Marks the notes of the chart with their faults.</summary>
    public static void PrintInvalidNotes(PlayableNoteData notes, TrackData chart)
    {
        RemoveIssueOnAllWithTrackData(chart);
        foreach (var noteIndex in notes.invalidNotes)
        {
            var infos = notes.invalidNoteInfos.GetElementOrDefault(noteIndex) ?? [];
            var issue = string.Join('\n', infos.Select(info => info.GetDescription(noteIndex, notes)));
            if (issue != "") GetInvalidNoteContext(chart, noteIndex, issue);
        }
        DestroyNoteContextsWithNoIssue(chart);
    }

    public static void RemoveIssueOnAllWithTrackData(TrackData trackData)
    {
        foreach (var context in InvalidNoteContexts)
            if (ReferenceEquals(context.trackData, trackData)) context.issue = "";
    }

    /// <summary>The mark of a note, made when it is missing, with this issue.</summary>
    public static NoteSelectionContext? GetInvalidNoteContext(TrackData? trackData, int noteIndex, string issue)
    {
        if (!trackData.IsAlive()) return null;
        var context = InvalidNoteContexts.Find(known =>
            ReferenceEquals(known.trackData, trackData) && known.noteIndex == noteIndex);
        context ??= CreateInvalidNoteContext(trackData, noteIndex);
        context.issue = issue;
        return context;
    }

    /// <summary>Removes the first mark of the chart that has no issue left.</summary>
    public static void DestroyNoteContextsWithNoIssue(TrackData trackData)
    {
        var index = InvalidNoteContexts.FindIndex(known => ReferenceEquals(known.trackData, trackData) && known.issue == "");
        if (index < 0) return;
        DestroyNow(InvalidNoteContexts[index]);
        InvalidNoteContexts.RemoveAt(index);
    }

    public void Load() => BecomeSelectedNoteIfPossible();

    /// <summary>Opens the editor at the note, when its chart is what is played.</summary>
    public bool BecomeSelectedNoteIfPossible()
    {
        if (!GameStates.PlayingGameRoot.IsAndShouldBeActive() || PlayState.Active?.TrackData is not { } track) return false;
        foreach (var section in track.TrackDataSections)
        {
            if (!ReferenceEquals(section.trackData, trackData)) continue;
            Track.SwitchToRecording();
            Track.SetDebugPaused(true);
            TrackEditorGUI.Instance.Alive()?.UpdateFrameInfo();
            TrackEditorGUI.Instance.Alive()?.SelectNote(section.firstNoteIndex + noteIndex);
            return true;
        }
        return false;
    }

    private static NoteSelectionContext CreateInvalidNoteContext(TrackData trackData, int noteIndex)
    {
        var context = Create<NoteSelectionContext>(nameof(NoteSelectionContext));
        (context.trackData, context.noteIndex) = (trackData, noteIndex);
        InvalidNoteContexts.Add(context);
        return context;
    }
}
