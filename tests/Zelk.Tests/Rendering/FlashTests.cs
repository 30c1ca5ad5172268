/*
 * Measures how often light and colour change on the play screen, so that effects stay within what
 * eyes can bear. The short tests lead a scripted player through a small chart in small steps, and
 * after each step ask for new lights of the wheel, the amount of the hurt flash or the heat of the
 * wedges. The explicit test plays songs in the whole game and hands each drawn frame to a
 * FlashCounter. Settings live in shared instances, so a test that needs one sets it once its run
 * or game exists, and before the steps it measures.
 */
using Unlocks;
using Zelk.Chart;
using Zelk.Framework;
using Zelk.Gameplay;
using Zelk.Services;
using Zelk.States;
using Zelk.Tests.Chart;
using Zelk.Tests.Gameplay;
using Zelk.UI;

namespace Zelk.Tests.Rendering;

/// <summary>Light that flashes often can bring on a seizure.</summary>
public class FlashTests
{
    /// <summary>Every kind of note, ten a second.</summary>
    private const string AllAtOnce =
        "3000:t 3100:m 3200:d 3300:t 3400:m 3500:d 3600:t 3700:m 3800:d 3900:t 4000:m 4100:d 4200:t 4300:h 4400:. 4500:d 4600:hr 4700:. " +
        "4900:> 5200:< 5500:> 5700:t 5800:s 6400:t 6500:d 6600:tr 6700:m 6800:e 6900:t 7000:m 7100:d 7200:t 7300:m 7400:d 7500:t";

    /// <summary>The title of the one song that is measured; all, when it is not set.</summary>
    private static readonly string? OneSong = Environment.GetEnvironmentVariable("FLASHES");

    /// <summary>Whatever a new effect is called: only what is small, or no light, needs no leave.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Hits_light_up_once_in_half_a_second_and_not_at_all_when_flashes_are_off(bool isOff)
    {
        const int Rest = 29, FramesOfOneHit = 2;
        var host = new TestHost(graphics: true);
        using var stage = new PlayStage { IsSeen = false };
        using var run = new SongRun(TestSongs.Chart(AllAtOnce, TestSongs.Clip()), host);
        PlayerSettingsData.Instance!.DisableScratchColorFlashing!.SetValue(isOff ? 1 : 0);
        var player = new ScriptedPlayer.WithMouse(run.Rig.Host);
        run.Run(player, until: run.Time + 0.1);
        var lights = new WheelLights(SongRun.Play.WheelVisuals!);
        // Half of the smallest int, because `frame - last` would overflow to a negative number
        // with the whole of it, and the first light would pass for a part of an earlier hit.
        var (last, count) = (int.MinValue / 2, 0);
        for (var frame = 0; !SongRun.Play.Completed; frame++)
        {
            // Distances between lights are counted in passes of this loop, so each pass asks for
            // only a millisecond more.
            run.Run(player, until: run.Time + 0.001);
            if (lights.FindNew() is not { } light) continue;
            Assert.False(isOff, light);
            // One hit may light several things, up to two frames after its first light. With
            // `last` at 100, a light at 102 belongs to the same hit, one from 103 to 128 fails,
            // and one at 129 begins a new hit. `last` stays at the first light of a hit, so that a
            // chain of lights cannot stretch it.
            Assert.True(frame - last is <= FramesOfOneHit or >= Rest, $"{light}, {frame - last} frames after the light before.");
            if (frame - last <= FramesOfOneHit) continue;
            last = frame;
            count++;
        }
        // Without hits there would be no lights, and the case with flashes off would pass without
        // having tested anything.
        Assert.True(SongRun.Play.Combo > 30);
        Assert.True(isOff || count > 6, $"There are only {count} lights.");
    }

    [Fact]
    public void A_tap_shines_though_a_match_note_came_just_before_it()
    {
        var host = new TestHost(graphics: true);
        using var stage = new PlayStage { IsSeen = false };
        using var run = new SongRun(TestSongs.Chart("3000:m 3300:t 4300:m 4600:m 4800:t 6000:m", TestSongs.Clip()), host);
        var player = new ScriptedPlayer.WithMouse(run.Rig.Host);
        run.Run(player, until: run.Time + 0.1);
        var lights = new WheelLights(SongRun.Play.WheelVisuals!);
        List<string> seen = [];
        while (!SongRun.Play.Completed)
        {
            run.Run(player, until: run.Time + 0.001);
            if (lights.FindNew() is { } light) seen.Add(light);
        }
        // The matches come 300 and 200 ms before the taps, and both taps must still give their own
        // flash. Joining the names compares number and order at once, so a light too many fails as
        // well.
        Assert.Equal("Flash tap, Wedge, Flash tap, Wedge, Flash match", string.Join(", ", seen));
    }

    [Theory]
    [InlineData(120, false, 2)]
    [InlineData(300, false, 3)]
    [InlineData(120, true, 0)]
    public void The_track_warns_of_low_health_without_hurting_anybody(double bpm, bool isOff, int mostFlashes)
    {
        // About one second is watched, from 1005 ms to 2 s. At 120 bpm that holds two beats and
        // two flashes are allowed; at 300 bpm it holds five beats, but still no more than three
        // flashes may come.
        using var play = new ScriptedPlay("9000:t", bpm: bpm);
        PlayerSettingsData.Instance!.DisableScratchColorFlashing!.SetValue(isOff ? 1 : 0);
        play.Until(1005);
        play.Play.Health = 50;
        var (before, flashes) = (play.Play.GetHurtFlashAmount(), 0);
        while (play.Time < 2)
        {
            play.Step();
            var now = play.Play.GetHurtFlashAmount();
            // With flashes off the warning must not vanish: the amount stays above zero in every
            // step, and only its jumps are forbidden.
            Assert.True(now > 0f || !isOff);
            // Only a rise of more than 0.2 within one step is a flash; a slow swell is not.
            if (now > before + 0.2f) flashes++;
            before = now;
        }
        // At least one flash is asked for when they are on, so that a warning that never shows
        // fails too.
        Assert.InRange(flashes, isOff ? 0 : 1, mostFlashes);
    }

    [Theory]
    [InlineData(12)]
    [InlineData(25)]
    public void Wedges_do_not_flicker_while_somebody_scratches_slowly(int framesOfTurn)
    {
        using var play = new ScriptedPlay("1000:s 5000:t");
        // A turn every 10 ms from 1000 to 4890 ms, which changes its direction after 12 of them
        // (120 ms) or 25 (250 ms). The steps watched, from 2.5 to 4.5 s, lie wholly within these
        // turns.
        var turns = Enumerable.Range(0, 390).Select(i => $"{1000 + i * 10}:turn{(i / framesOfTurn % 2 == 0 ? "" : "-")}3.1");
        play.Do(string.Join(' ', turns)).Until(2500);
        while (play.Time < 4.5)
        {
            play.Step();
            // The wheel stands still for a moment whenever the direction changes, and the heat
            // must not sink then.
            Assert.InRange(play.Play.wheelState.visualHeatAmount, 0.75f, 1f);
        }
    }

    /// <summary>Without them nobody sees how to turn the wheel for the next note. They fade in, and do not flicker.</summary>
    [Theory]
    [InlineData("1000:s 3000:. 3240:t", true)]
    [InlineData("1000:s 3000:t", true)]
    [InlineData("1000:s 2550:s 3000:. 3040:t", true, 8)]
    [InlineData("1000:s 3000:. 3600:t", false)]
    public void Wedges_have_their_colours_back_before_a_scratch_ends_if_a_note_follows_closely(string notes, bool areBack, double speed = 3.1)
    {
        using var play = new ScriptedPlay(notes);
        // Invariant, because a culture with a decimal comma would write 3.1 as 3,1 into the
        // script.
        var turns = Enumerable.Range(0, 200).Select(i => FormattableString.Invariant($"{1000 + i * 10}:turn{(i / 12 % 2 == 0 ? "" : "-")}{speed}"));
        play.Do(string.Join(' ', turns)).Until(2650);
        List<float> glow = [];
        while (play.Time < 2.95)
        {
            play.Step();
            glow.Add(play.Play.wheelState.visualHeatAmount);
        }
        // Equal to its own sorted copy means that the heat never rises again on its way down;
        // equal neighbours are allowed.
        if (areBack) Assert.Equal(glow.OrderDescending(), glow);
        // Low heat stands for colours that are back. A tap 240 ms after the mark at 3000 needs
        // them by 2.95 s, one 600 ms after it does not, and there the heat has to stay high.
        Assert.InRange(glow[^1], areBack ? 0f : 0.75f, areBack ? 0.21f : 1f);
    }

    /// <summary>Whole songs at their densest, which takes some minutes each.</summary>
    [Theory(Explicit = true)]
    [InlineData(1, false), InlineData(1, true), InlineData(4, false)]
    public void No_song_flashes_more_than_three_times_a_second(int players, bool eyesRest)
    {
        // At this size each square of the FlashCounter covers 4 by 4 pixels, in 80 columns and 45
        // rows.
        using var game = new WholeGame(new Int2(320, 180));
        game.Settle();
        foreach (var lesson in Enum.GetValues<TrackData.DifficultyType>()) TutorialSystem.Instance!.TutorialMetadata!.Stats!.AttemptDifficulty(lesson);
        PlayerSettingsProfileStore.Instance!.NoFailMode!.SetValue(1);
        foreach (var song in UnlockableTracksTier.AllUnlockableTracks) PlayerSettingsData.Instance!.UnlockedTracks!.InsertInOrder(song);
        if (eyesRest) Rest();
        var pads = Enumerable.Range(0, players).Select(static i => new Gamepad { Serial = $"{i}" }).ToArray();
        foreach (var pad in pads) InputDevices.Add(pad);
        game.Settle();
        LocalMultiplayerSystem.Instance!.EnterLevelSelectWhenPlayerCountReached(players);
        game.Settle();
        if (players > 1) ModalMessageDialog.Instance!.affirmativeButton!.Clicked.Invoke();
        game.StepPastQuestionsUntil(static () => GameStates.LevelSelect.IsActive());
        game.Settle();
        foreach (var player in LocalMultiplayerSystem.Instance.ActivePlayers ?? []) player.preferredDifficulty = TrackData.DifficultyType.ZiriZu;

        var most = 0;
        // A copy, so that the loop does not depend on a list that may change while songs are
        // played.
        foreach (var song in TrackListSystem.PrimaryTrackList!.Handles.ToArray())
        {
            // Who has tried it once has it.
            song.Stats!.AttemptDifficulty(TrackData.DifficultyType.ZiriZu);
            if (OneSong != null && song.Title != OneSong) continue;
            var seen = Watch(game, song, pads);
            most = Math.Max(most, seen.Most);
            Console.WriteLine($"{song.Title}, {players}, {eyesRest}: {seen.Most} changes, over the limit for {seen.SecondsOverLimit:0.0} s");
        }
        // Checked after the last song, so that the figures of all are printed even if one is over
        // the limit. With the settings for resting eyes, half as many changes are allowed.
        Assert.InRange(most, 0, eyesRest ? 3 : FlashCounter.MostChanges);
    }

    /// <summary>
    /// Plays one song from loading to its results and returns what was seen. Each song gets a new
    /// counter, since frames and changes of the song before would otherwise be compared with its
    /// first ones.
    /// </summary>
    private static FlashCounter Watch(WholeGame game, MetadataHandle song, Gamepad[] pads)
    {
        var charts = song.TrackDataMetadata!;
        var hardest = charts.GetMetadataForActiveIndex(charts.ActiveCount - 1)!.DifficultyType;
        LoadIntoPlayingGameState.LoadTrack(song.GetSetupForDifficulty(hardest), fromUserRequest: false);
        game.StepPastQuestionsUntil(static () => GameStates.PlayingTrack.IsActive());
        // The last active chart is taken for the hardest; this makes sure that every player really
        // got it.
        Assert.All(Track.PlayStates, play => Assert.Equal(hardest, play.CurrentDifficulty));
        var players = pads.Select(static (pad, i) => new ScriptedPlayer.WithGamepad(pad) { Player = i }).ToArray();
        var seen = new FlashCounter(Window.Width, Window.Height);
        for (var frame = 0; !Track.PlayStates[0].Completed; frame++)
        {
            foreach (var player in players)
            {
                var play = Track.PlayStates[player.Player];
                // The players act before the host steps, so that the frame drawn next already
                // shows what they did.
                player.Act(play, play.CurrentTrackTick, 1 / 60f);
            }
            game.Host.Step();
            // Each frame has to be handed over once and in order: the counter compares with the
            // picture four calls earlier and takes 60 calls for a second.
            seen.Look(new Picture());
        }
        game.StepToResults();
        return seen;
    }

    /// <summary>All that the settings offer for the eyes.</summary>
    private static void Rest()
    {
        TrackPlayerSettings.Instance!.DisableTrackMotion!.SetValue(1);
        PlayerSettingsData.Instance!._DisableCameraShake!.SetValue(1);
        PlayerSettingsData.Instance.DisableScratchColorFlashing!.SetValue(1);
        PlayerSettingsData.Instance.BackgroundTrackActivityCurveProfile!.SetValue(0);
        PlayerSettingsProfileStore.Instance!.DisableSpinFlash!.SetValue(1);
    }
}
