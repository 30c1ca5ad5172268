/*
 * Carries out commands that are not bound to one mode: changing the chart, switching background
 * objects on and off, and going to, adding or removing cue points. A change of chart looks up the
 * neighbouring difficulty, replaces the setup of the track handle and then puts the cursor back at
 * the same time. Cue points belong to the clip in clip info mode and to the track otherwise, so
 * their methods branch on IsClipInfoMode. Changes to data are enclosed in an edit, while moving
 * between charts or cues opens none.
 */
namespace Zelk.Editor;

/// <summary>What belongs to no single mode; the panels have buttons for it.</summary>
public sealed partial class TrackEditorGUI
{
    /// <summary>Where the guide can be read; empty while there is none, and then no button leads there.</summary>
    public static string HelpAddress => "";

    /// <summary>When it changes, what the keys do has to be written anew.</summary>
    public static (SupportedLanguage Language, int BindingsChangeCount) CurrentBindingsState =>
        (TranslationSystem.CurrentLanguage, KeyboardInputService.Instance?.DefaultController?.KeyChangeCount ?? -1);

    public void ChangeDifficulty() => CycleDifficulty(1);

    /// <summary>Goes on to the song's next chart, or back, at the same time of the song.</summary>
    public void CycleDifficulty(int direction)
    {
        if (frameInfo is not { trackData: { } track, trackDataHandle: { } handle }) return;
        // Read before the chart is replaced, so that the same moment can be set again below.
        var time = frameInfo.currentTimeNoLatency;
        var song = handle.Setup.TrackDataSegments.GetFirstElementOrDefault().metadata;
        if (song != null && song.IsMetadataReady(MetadataHandle.AlwaysRequired) && FindNextChart(song, track.Difficulty, direction) is { } next)
        {
            ShowChart(next);
            // Selected indexes belong to the chart that was left and would name other notes in the
            // next one.
            track.ClearNoteSelection();
        }
        // Also reached when no other chart was found; the time is then merely set again. The
        // selection stays as it is.
        SetCurrentTrackTime(time, canChangeSelection: false, canChangeCue: false);
    }

    public void ToggleClapNotes() => EnableClapNotes = !EnableClapNotes;

    public void ToggleCursorTimelineSnapping()
    {
        if (PlayerSettingsData.Instance is { } settings) settings.EditorCursorTimelineSnappingValue = !settings.EditorCursorTimelineSnappingValue;
    }

    public void ShowEditorHelp()
    {
        if (HelpAddress != "") PlayerServiceManager.Instance?.OpenURL(HelpAddress, preferExternal: true);
    }

    /// <summary>An object of the background that the song may leave out.</summary>
    public string? ReplacementKey(int index) => (frameInfo.trackDataHandle?.loadedData?.replaceableKeys).GetElementOrDefault(index);

    /// <summary>
    /// An entry in the song's list of replacements is what counts as enabled; there is no separate
    /// flag.
    /// </summary>
    public bool ReplacementIsEnabled(string? key) => FindReplacement(key) >= 0;

    public void ToggleReplacementIsEnabled(string? key)
    {
        if (frameInfo.trackInfo is not { } trackInfo) return;
        // The list belongs to the track info, so the edit covers that object alone and not the
        // charts.
        BeginEditingJustObject(trackInfo);
        var index = FindReplacement(key);
        if (index >= 0) trackInfo.objectReplacements.RemoveAt(index);
        else trackInfo.objectReplacements.Add(new TrackInfo.BackgroundObjectReplacement { key = key });
        trackInfo.SetDirty();
        EndEditing();
    }

    private void ShowChart(TrackData.DifficultyType difficulty)
    {
        if (frameInfo.trackDataHandle is not { Setup: var old } handle) return;
        // The player's chosen difficulty follows the chart that is shown, also when undo leads to
        // another chart.
        PlayerSettingsData.Instance?.SelectedDifficulty = difficulty;
        var song = old.TrackDataSegments.GetFirstElementOrDefault().metadata;
        // Only the difficulty differs. Song, parameters, background and modifiers are carried over
        // from the old setup, and would be lost if left out here.
        handle.ReplaceSetup(new PlayableTrackDataSetup(song, difficulty, old.SetupParameters, old.BackgroundOverride) { Modifiers = old.Modifiers });
    }

    private int FindReplacement(string? key)
    {
        // Without a track info the count is null, the comparison is false, and the result is -1.
        for (var i = 0; i < frameInfo.trackInfo?.objectReplacements.Count; i++)
            if (frameInfo.trackInfo.objectReplacements[i].key == key) return i;
        return -1;
    }

    /// <summary>By the order of the song's charts, round and round.</summary>
    private static TrackData.DifficultyType? FindNextChart(MetadataHandle song, TrackData.DifficultyType current, int direction)
    {
        if (song.TrackDataMetadata is not { ActiveCount: > 0 and var count } charts) return null;
        // Stays -1 when the current difficulty is not among the charts. A step forward then leads
        // to the first chart, and a step back gives -2 and so the last.
        var index = -1;
        for (var i = 0; i < count && index < 0; i++)
            if (charts.GetMetadataForActiveIndex(i)!.DifficultyType == current) index = i;
        index += direction;
        // With three charts, a step forward from 2 gives 3 and wraps to 0; a step back from 0
        // gives -1 and wraps to 2.
        return charts.GetMetadataForActiveIndex(index < 0 ? count - 1 : index >= count ? 0 : index)?.DifficultyType;
    }

    private void HandleCuePoints(PlayableTrackData track)
    {
        if (CheckCommand(ZelkCommands.GotoPrevCue)) GoToCuePoint(track, track.SelectPreviousTrackCuePoint, track.SelectPreviousClipCuePoint);
        if (CheckCommand(ZelkCommands.GotoNextCue)) GoToCuePoint(track, track.SelectNextTrackCuePoint, track.SelectNextClipCuePoint);
        // With nothing to select first, this goes to the cue point that is already the current
        // one.
        if (CheckCommand(ZelkCommands.ReturnToCuePoint)) GoToCuePoint(track, null, null);
    }

    private void GoToCuePoint(PlayableTrackData track, Action? selectOnTrack, Action? selectInClip)
    {
        if (IsClipInfoMode)
        {
            selectInClip?.Invoke();
            // A clip that should be playing goes on from the cue; one that is stopped stays
            // stopped.
            SetClipInfoTime(track.CurrentClipCuePointTime, forcePlay: _clipInfoEditorData.shouldBePlaying);
            return;
        }
        selectOnTrack?.Invoke();
        SetTimeToCuePoint();
    }

    private void EditCuePoints(PlayableTrackData track)
    {
        if (CheckCommand(ZelkCommands.AddCuePoint))
        {
            var time = IsClipInfoMode ? _clipInfoEditorData.GetCurrentTrackTime() : frameInfo.currentTimeWithLatency;
            // The edit is opened only if a cue point would really be added. Otherwise the
            // EndEditing below finds nothing open and does nothing.
            if (IsClipInfoMode ? track.WouldAddCuePointToClip(time) : track.WouldAddCuePointToTrack(time)) BeginEditing();
            if (IsClipInfoMode) track.AddCuePointToClip(time);
            else track.AddCuePointToTrack(time);
            EndEditing();
        }
        if (!CheckCommand(ZelkCommands.RemoveCuePoint)) return;
        var chosen = IsClipInfoMode ? track.GetCurrentCuePointWithContext() : track.FindCurrentTrackCuePoint();
        // No clip info means that no cue point was found, so no edit is opened.
        if (chosen.clipInfo == null) return;
        BeginEditing();
        if (IsClipInfoMode) track.RemoveCurrentCuePointFromClip();
        else track.RemoveCurrentCuePointFromTrack();
        EndEditing();
    }
}
