namespace Zelk.Editor;

/// <summary>Every change stands between an opening and a closing of these, so that it can be undone.</summary>
public sealed partial class ClipInfoEditorPanel
{
    /// <summary>A change of the clip has the track loaded anew, so the edit stays with the one on which it was begun.</summary>
    [NotStored] private PlayableTrackData? _editedTrack;

    [NotStored] private readonly List<(TrackData Chart, ChartOnBeats? OnBeats)> _chartsOnBeats = [];

    /// <summary>For a change of one object alone. False when nothing can be changed now.</summary>
    public bool BeginEditingObject(EngineObject? edited)
    {
        if (!TryOpen()) return false;
        _editedTrack!.BeginEditingJustObject(PreviewTime, edited);
        return true;
    }

    public bool BeginEditingClipInfo() => Clip is { } clip && BeginEditingObject(clip);

    /// <summary>For a change of the timing: in all difficulties the notes stay on their beats.</summary>
    public bool BeginEditingTrackData()
    {
        if (Clip is not { } clip || !TryOpen()) return false;
        TrackData[] charts = [.. GetLoadedCharts()];
        _editedTrack!.BeginEditingWithObject(PreviewTime, [clip, .. charts]);
        RememberBeats(clip, charts);
        return true;
    }

    public void EndEditing()
    {
        _editedTrack?.EndEditing(PreviewTime);
        PutOnBeats();
        _editedTrack = null;
        MixClipAnew();
    }

    /// <summary>For a number that somebody has typed. One that would make the song longer than any can be changes nothing.</summary>
    private void ChangeTiming(Action<ClipInfo> change)
    {
        if (Clip is not { } clip || !CanBePlayedAfter(change, clip) || !BeginEditingTrackData()) return;
        change(clip);
        EndEditing();
    }

    /// <summary>Tries the change, and takes it back.</summary>
    private bool CanBePlayedAfter(Action<ClipInfo> change, ClipInfo clip)
    {
        using var quietly = ISaveDataFile.DisableMakeDirty.SetValue(true);
        TrackData[] charts = [.. GetLoadedCharts()];
        var takeBack = UndoRedoStack.Remember([clip, .. charts]);
        RememberBeats(clip, charts);
        var playable = Array.FindAll(charts, static chart => chart.IsAllDataLoaded);
        change(clip);
        PutOnBeats();
        foreach (var chart in playable) chart.LoadAllNeededData();
        var isPlayable = Array.TrueForAll(playable, static chart => !chart.HasError);
        takeBack();
        return isPlayable;
    }

    private void RememberBeats(ClipInfo clip, TrackData[] charts)
    {
        foreach (var chart in charts) _chartsOnBeats.Add((chart, ChartOnBeats.Remember(chart, clip)));
    }

    private void PutOnBeats()
    {
        foreach (var (chart, onBeats) in _chartsOnBeats)
        {
            onBeats?.Restore();
            chart.FollowAudio();
            _editedTrack?.TakeNotesFromChart(chart);
        }
        _chartsOnBeats.Clear();
    }

    /// <summary>The sound is mixed well ahead, and its beats may lie elsewhere now.</summary>
    private void MixClipAnew() => Editor?.clipInfoEditorData.playbackHandle?.ClearCachedAudio();

    private bool TryOpen()
    {
        if (_editedTrack != null || CurrentTrack is not { IsEditing: false } track) return false;
        _editedTrack = track;
        return true;
    }
}
