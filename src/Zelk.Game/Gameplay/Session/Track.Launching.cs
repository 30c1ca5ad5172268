/*
 * Starts the plays that follow from the current one and moves between playing and the chart
 * editor. Restart and practice load a clone of the handle's setup, while the two switches only
 * make another game state active. The two OnEditingTrack methods then do the work of entering and
 * leaving the editor.
 */
namespace Zelk.Gameplay;

/// <summary>Plays that follow from this one, and the way into the chart editor and back.</summary>
public sealed partial class Track
{
    public static void RestartTrack()
    {
        if (_playHandle is not { } handle) return;
        (PlayerStatsStore.Instance?.GamesRestarted).AddValue(1);
        LoadIntoPlayingGameState.LoadTrack(handle.Setup.GetCloneForRestart(), fromUserRequest: true);
    }

    /// <param name="startAtTime">In seconds.</param>
    public static void PracticeTrack(PlayableTrackDataHandle? handle, float startAtTime)
    {
        if (handle != null)
            LoadIntoPlayingGameState.LoadTrack(
                handle.Setup.GetCloneForPractice(Math.Max(startAtTime, 0f)), fromUserRequest: true);
    }

    public static void SwitchToRecording()
    {
        // Without an active play the pattern fails too, so neither that nor practice leads into
        // the editor.
        if (PlayState.Active is { IsInPracticeMode: false }) GameStates.EditingTrack.BecomeActive();
    }

    public static void SwitchToPlayModeFromRecording()
    {
        if (IsEditing) GameStates.PlayingTrack.BecomeActive();
    }

    public static void OnEditingTrackBecameActive()
    {
        // Leaving the editor does not clear this flag, so PlayTimeStatsStore counts seconds of
        // trying the chart as InEditor.
        foreach (var playState in PlayStates)
            if (playState.TrackDataSetup is { } setup) setup.SetupParameters.editMode = true;
        TrackStartedPlaying();
        TrackEditorGUI.Instance.Alive()?.StartEditing();
        RefreshEditorContainer();
    }

    public static void OnEditingTrackBecameInactive()
    {
        foreach (var playState in PlayStates) playState.ClearNoteStates();
        _debugState.invincibilityTimeLeft = DebugOptions.InvincibilityDurationAfterUsingEditor;
        TrackEditorGUI.Instance.Alive()?.StopEditing();
    }
}
