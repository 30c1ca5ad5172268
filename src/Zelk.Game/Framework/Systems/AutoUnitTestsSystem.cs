using System.Collections;

namespace Zelk.Framework;

/// <summary>
/// Plays the beginning of every song when the program was started for that. It is not among the game's systems: who wants to
/// watch all songs go by adds it to them.
/// </summary>
public sealed class AutoUnitTestsSystem : GameSystemSingletonNoSetting<AutoUnitTestsSystem>
{
    private const string Argument = "-autoUnitTests";
    private const double SecondsPerSong = 15.0;

    private IEnumerator? _routine;

    public bool IsActive => _routine != null;

    public override void UpdateInitialised()
    {
        if (_routine?.MoveNext() == false) _routine = null;
    }

    protected override void Init_Internal() => _routine = App.Arguments.Contains(Argument) ? PlayAll() : null;

    private static IEnumerator PlayAll()
    {
        while (!GameStateManager.AllScenesLoadedAndActivated || TrackListSystem.PrimaryTrackList is not { Handles.Count: > 0 }) yield return null;
        DebugOptions.Invincible = true;
        DebugOptions.AllowFailure = false;
        foreach (var song in TrackListSystem.PrimaryTrackList!.Handles.ToArray())
        {
            // Nobody is there to answer questions.
            if (LoadIntoPlayingGameState.LoadTrack(GetSetup(song), fromUserRequest: false) is not { } handle) continue;
            handle.Borrow();
            while (!handle.HasAnyCriticalIssue() && !(handle.IsLoaded() && GameStates.PlayingTrack.IsActive() && Track.PlayHandle == handle)) yield return null;
            var end = Clock.UnscaledNow + SecondsPerSong;
            while (!handle.HasAnyCriticalIssue() && Clock.UnscaledNow < end) yield return null;
            TrackLoadingSystem.Instance?.ReturnHandle(handle);
        }
    }

    private static PlayableTrackDataSetup? GetSetup(MetadataHandle song) =>
        song.GetSetupForDifficulty(song.GetClosestDifficulty(TrackData.DifficultyType.Hard, default));
}
