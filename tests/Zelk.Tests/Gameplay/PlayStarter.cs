using Zelk.States;
using Zelk.Tests.Chart;
using Zelk.UI;

namespace Zelk.Tests.Gameplay;

/// <summary>Starts a play the way the game does: a loaded chart, and then the state in which it is played.</summary>
internal static class PlayStarter
{
    public static void Start(TrackData chart, SetupParameters parameters = default, int players = 1)
    {
        var loading = new TrackLoadingSystem();
        var song = loading.BorrowHandle(TestSongs.Refer<TrackInfoAssetReference>(TestSongs.Song("Song", chart)))!;
        song.LoadIfNeeded();
        var setup = new PlayableTrackDataSetup(song, chart.difficultyType, parameters);
        if (players > 1) setup.PlayerOverrides = [.. new PlayableTrackDataSetup.PlayerSetup[players]];
        var handle = loading.BorrowHandle(setup);
        handle.LoadIfNeeded();
        Start(handle);
    }

    public static void Start(PlayableTrackDataHandle handle)
    {
        if (TrackPlaybackSystem.Instance == null) _ = new TrackPlaybackSystem();
        BuildStates();
        Assert.True(handle.IsLoaded());
        Track.PlayHandle = handle;
        GameStates.PlayingTrack.BecomeActive();
        Assert.Equal(PlayStateStatus.Playing, Track.PlayStates[0].playStateStatus);
    }

    /// <summary>
    /// The states that a play needs, below one of their own: the root itself changes only with a transition.
    /// </summary>
    private static void BuildStates()
    {
        var root = new SceneObject("Root").Add<RootGameState>();
        var game = Below(root.SceneObject, "Game");
        Below(game, "WorldMenu");
        var play = Below(game, "PlayingGameRoot");
        Below(play, "LevelComplete");
        var container = Below(play, "PlayingTrackContainer");
        Below(container, "PlayingTrack");
        var paused = Below(container, "PausedTrack");
        Below(paused, "PausedActually");
        Below(paused, "PracticeModePaused");
        Below(play, "CompleteSequence");
        GameStates.Build(root);
        root.CheckIsActiveChangedOnAllChildren();
    }

    private static SceneObject Below(SceneObject parent, string name) => new(name, parent.Transform);
}
