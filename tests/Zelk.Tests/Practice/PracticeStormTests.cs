/*
 * Puts long strain on a play in the whole game. One test does a thousand random things to a
 * practice and checks that the play survives, that no records change and that a restart brings
 * back normal speed. The other lets the computer play an endless run and measures how the memory
 * in use grows from ten pieces to the next ten. Both start through Begin, which returns only once
 * the music plays.
 */
using Zelk.Chart;
using Zelk.Gameplay;
using Zelk.Playback;
using Zelk.States;
using Zelk.Tests.Menus;
using Zelk.UI;

namespace Zelk.Tests.Practice;

/// <summary>Plays that last, in the whole game.</summary>
public sealed class PracticeStormTests
{
    [Fact]
    public void A_thousand_jumps_loops_speeds_and_pauses_leave_nothing_behind()
    {
        using var game = new WholeGame();
        game.Settle();
        var song = TrackListSystem.PrimaryTrackList!.Handles[2];
        var chart = song.TrackDataMetadata!.GetMetadataForDifficulty(TrackData.DifficultyType.Easy)!;
        // Else it is offered when the song is started over.
        TutorialSystem.Instance!.TutorialMetadata!.Stats!.AttemptDifficulty(TrackData.DifficultyType.Easy);
        Begin(game, song.GetSetupForDifficulty(TrackData.DifficultyType.Easy)!.GetCloneForPractice(0f));
        game.Host.Step(60);
        // The first pause brings up an explanation. Agreeing to it here keeps it out of the way of
        // the random actions.
        Track.PauseGame();
        MenuPlayer.With(MenuPlayer.Device.Keyboard, game).Agree(game);
        // Taken before the computer begins to steer, so that any score, combo or count that the
        // practice adds shows up in the comparison at the end.
        var before = GetRecords(song, chart);
        var play = PlayState.Active!;
        play.wheelState.cpuControlledUntilFrame = int.MaxValue;
        // A fixed seed gives the same actions in the same order at each run, so a failure can be
        // repeated.
        var random = new Random(11);
        for (var i = 0; i < 1000; i++)
        {
            Act(play, random);
            // The upper bound is exclusive: one to seven steps, so actions also fall into changes
            // that are still under way.
            game.Host.Step(random.Next(1, 8));
            Assert.False(play.Completed);
            Assert.True(GameStates.PlayingTrack.IsActive() || GameStates.PracticeModePaused.IsActive());
        }

        // The last action may have left the play paused, and the speed is whatever was drawn last.
        // Both are set before the time is measured.
        GameStates.PlayingTrack.BecomeActive();
        ZuPracticeModeMenu.Instance!.OnSpeedChange(0);
        game.Host.Step(90);
        var time = play.GetMusicTime();
        game.Host.Step(60);
        // At the first of the practice speeds, 60 steps must move the music by about half a
        // second: it neither stands still nor runs at full speed.
        Assert.InRange(play.GetMusicTime() - time, 0.4, 0.6);
        Assert.Equal(before, GetRecords(song, chart));

        Track.RestartTrack();
        // The old play may still be active for a while after the restart, so the wait asks for a
        // different one.
        game.StepUntil(() => GameStates.PlayingTrack.IsActive() && PlayState.Active != play && PlayState.Active!.IsMusicPlaying());
        Assert.Equal((false, 1.0, 1f), (PlayState.Active!.IsInPracticeMode, PlayState.BasePitch, Clock.TimeScale));
    }

    // Measured in a process of its own (see .ci/run): what other tests leave behind comes and goes while it looks.
    [Fact(Explicit = true)]
    public void Endless_play_goes_on_without_taking_ever_more_memory()
    {
        using var game = new WholeGame();
        game.Settle();
        var setup = EndlessPlayableTrackDataSetup.CreateSetup(TrackListSystem.PrimaryTrackList, TrackData.DifficultyType.Easy, 1_800_000_000)!;
        Begin(game, setup);
        var play = PlayState.Active!;
        play.wheelState.cpuControlledUntilFrame = int.MaxValue;
        // Worlds and sounds are read once, the last of them late: one stretch takes more for it, but not both.
        var (ten, twenty, thirty) = (PlayUntil(10), PlayUntil(20), PlayUntil(30));
        // The smaller growth counts, in millions of bytes. With 100, 112 and 113.5 the growths are
        // 12 and 1.5, and 1.5 passes; a steady 5 and 5 would fail.
        var more = Math.Min(twenty - ten, thirty - twenty) / 1e6;
        Assert.True(more < 3.0, $"{more:f1} MB more for each ten pieces.");
        Assert.Equal(PlayStateStatus.Playing, play.playStateStatus);

        long PlayUntil(int piece)
        {
            game.Host.StepUntil(() => play.currentTrackDataSection == piece, atMost: 20_000, seconds: 1 / 20.0);
            // Another 80 steps, four seconds of play, get past the change of pieces, and the
            // forced collection leaves only what is still held.
            game.Host.Step(80, 1 / 20.0);
            return GC.GetTotalMemory(forceFullCollection: true);
        }
    }

    private static void Begin(WholeGame game, PlayableTrackDataSetup setup)
    {
        LoadIntoPlayingGameState.LoadTrack(setup, fromUserRequest: false);
        game.StepUntil(static () => GameStates.PlayingTrack.IsActive() && PlayState.Active!.IsMusicPlaying());
    }

    private static void Act(PlayState play, Random random)
    {
        var parts = play.PracticeModeScoringSections;
        switch (random.Next(5))
        {
            case 0:
                // One part back, one part on, or a step back far larger than the number of parts.
                play.ResetChangeCurrentScoreSection(random.Next(3) switch { 0 => -1, 1 => 1, _ => -10000 });
                break;
            case 1:
                // The last part is drawn from the first one upwards, so the range is never empty
                // or reversed. Drawing 2 and 4 gives the parts 2 to 5, end exclusive, and the
                // ticks from the start of part 2 to the end of part 4.
                var first = random.Next(parts.Count);
                var last = random.Next(first, parts.Count);
                play.LoopPracticeSections(new IntRange(first, last + 1));
                play.ResetWithPracticeRange(new TrackTickRange(parts[first].TickRange.min, parts[last].TickRange.max));
                break;
            case 2:
                ZuPracticeModeMenu.Instance!.OnSpeedChange(random.Next(ZuPracticeModeMenu.PracticeSpeeds.Length));
                break;
            case 3:
                // Neither this nor the default case looks at the current state, so pausing twice
                // or going on while already playing happens too.
                Track.PauseGame();
                break;
            default:
                Track.UnPauseGame();
                break;
        }
    }

    /// <summary>All that a play may bring.</summary>
    private static (int, int, int, long, long?, long?, long?, long?, long?) GetRecords(MetadataHandle song, TrackDataMetadata chart) => (
        song.Stats!.GetBestScoreForDifficulty(chart), song.Stats.GetTimesCompletedDifficulty(chart.DifficultyType),
        song.Stats.GetHistoryForTrackData(chart).Count, PlayerSettingsData.Instance!.Exp.Value,
        PlayerStatsStore.Instance!.TotalPointsInThousands?.Value, PlayerStatsStore.Instance.LargestCombo?.Value,
        PlayerStatsStore.Instance.GamesCompleted?.Value, NotesStatsStore.Instance!.Taps?.Value, NotesStatsStore.Instance.Matches?.Value);
}
