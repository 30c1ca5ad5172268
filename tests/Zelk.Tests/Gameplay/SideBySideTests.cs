/*
 * Tests songs with two play states, where Track.PlayStates[0] and [1] share one playback. The
 * first test has one player idle and the other scripted on a second gamepad, then looks at combo,
 * ranking and wins. The second gives each player a different difficulty of one song and checks
 * that the longer chart is played out.
 */
using Zelk.Input;
using Zelk.Tests.Chart;

namespace Zelk.Tests.Gameplay;

public class SideBySideTests
{
    [Fact]
    public void Two_play_the_same_song_each_with_their_own_pad_and_the_better_one_wins()
    {
        var host = new TestHost();
        GameTuning.Load();
        var system = new LocalMultiplayerSystem();
        var chart = TestSongs.Chart("3000:t 3500:tr 4000:d 5000:h 6000:.", TestSongs.Clip());
        using var run = new SongRun(chart, host, players: 2);
        run.Rig.PlugInGamepad();
        // Nobody touches the first pad, so player 0 stays idle; only the second is handed to the
        // script of player 1.
        var second = run.Rig.PlugInGamepad();
        system.EnterLevelSelectWhenPlayerCountReached(2);
        host.Step();
        system.UpdateInitialised();

        run.Run(new ScriptedPlayer.WithGamepad(second) { Player = 1 });
        var (idle, busy) = (Track.PlayStates[0], Track.PlayStates[1]);
        Assert.Same(idle.PlaybackHandle, busy.PlaybackHandle);
        Assert.Equal((0, 4), (idle.Combo, busy.Combo));
        Assert.Same(busy, Track.HighestScoringPlayState);
        Assert.Equal((PlayStateStatus.Success, PlayStateStatus.Success), (idle.playStateStatus, busy.playStateStatus));
        // The end is processed on the loser's state, yet the win has to go to the other player.
        idle.ProcessSongComplete();
        Assert.Equal([0, 1], system.ActivePlayers!.Select(static player => player.totalWins));
    }

    /// <summary>The music has 32 s.</summary>
    [Fact]
    public void Whoever_plays_another_difficulty_has_all_of_its_notes()
    {
        var host = new TestHost();
        GameTuning.Load();
        var clip = TestSongs.Clip();
        // The second chart starts earlier, ends later and has its last note 0.3 s after the music.
        var song = TestSongs.Song("Song", TestSongs.Chart("8000:t 20000:t", clip),
            TestSongs.Chart("4000:t 8000:t 20000:t 28000:t 32300:t", clip, difficulty: TrackData.DifficultyType.Expert));
        var loading = new TrackLoadingSystem();
        var metadata = loading.BorrowHandle(TestSongs.Refer<TrackInfoAssetReference>(song))!;
        metadata.LoadIfNeeded();
        var handle = loading.BorrowHandle(new PlayableTrackDataSetup(metadata, TrackData.DifficultyType.Hard)
        {
            PlayerOverrides = [default, new(TrackData.DifficultyType.Expert)],
        });
        // The overrides are part of the setup, so they stand before loading. The default entry
        // leaves player 0 on Hard, the next puts player 1 on Expert.
        handle.LoadIfNeeded();

        using var run = new SongRun(handle, host);
        var friend = Track.PlayStates[1];
        Assert.Equal([4.0, 8.0, 20.0, 28.0, 32.3], friend.NoteData!.notes.Select(static note => note.tick.ToSeconds()));
        // Four beats before the very first note.
        Assert.Equal(2f, Track.PlayStates[0].CurrentTrackDataSection.countdownFinishTime);
        // Nobody plays. What counts is that all five notes are passed, even the one at 32.3 s.
        run.Run(null);
        Assert.True(friend.Completed);
        Assert.Equal(5, friend.ScoreState!.DoneWithAllNotesBefore);
    }
}
