/*
 * Checks score, combo, multiplier, health and the end of a play against exact numbers. A test
 * builds a ScriptedPlay from a string of notes, queues the player's actions with Do, and runs
 * frames with Until or ToEnd before it reads the PlayState. Actions are queued before the frames
 * that reach them, since an entry whose time has passed fires on the next frame. The numbers rest
 * on the tuning that ScriptedPlay sets, such as 600 health and a loss of 30 for a missed tap.
 */
using Zelk.States;
using Zelk.UI;

namespace Zelk.Tests.Gameplay;

/// <summary>Score, combo, multiplier and health over the length of a play.</summary>
public class PlayTests
{
    [Fact]
    public void Points_combo_and_multiplier_follow_from_the_notes()
    {
        using var play = new ScriptedPlay("1000:t 1500:t 2000:t 2500:t 3000:t");
        play.Do("1000:tap 1560:tap").Until(1700);
        // The exact tap gives 16 points and the one that is 60 ms late gives 8.
        Assert.Equal((2, 4, 16 + 8), (play.Play.Combo, play.Play.Multiplier, play.Play.TotalBaseScore));
        Assert.Equal(24 * 4, play.Play.TotalScore);
        Assert.Equal(FullComboState.Good, play.Play.FullComboState);

        play.Until(2400);
        // The note at 2000 was left out: it adds no points, but takes the combo and one step of
        // the multiplier.
        Assert.Equal((0, 3, 96), (play.Play.Combo, play.Play.Multiplier, play.Play.TotalScore));
        Assert.Equal(FullComboState.None, play.Play.FullComboState);

        play.Do("2500:tap 3000:tap").ToEnd();
        // Two exact taps add 32 points at the lowered multiplier, so the total is 96 + 96 = 192.
        Assert.Equal((2, 2, 96 + 32 * 3), (play.Play.Combo, play.Play.MaxCombo, play.Play.TotalScore));
    }

    [Fact]
    public void A_perfect_play_reaches_the_most_that_the_chart_gives()
    {
        using var play = new ScriptedPlay("1000:t 1500:d 2500:e 3000:m 3200:h 4000:.~2 4500:> 5500:t");
        // The note at 3000 has no entry because it is caught without a tap.
        play.Do("1000:tap 1500:beat+ 2500:beat- 3200:hold 4000:let 4500:flick+ 5500:tap").ToEnd();
        Assert.Equal(play.Play.MaxPossibleScoreState.TotalBaseScore, play.Play.TotalBaseScore);
        Assert.Equal(play.Play.MaxPossibleScoreState.MaxPossibleScore, play.Play.TotalScore);
        Assert.Equal(FullComboState.PerfectPlus, play.Play.FullComboState);
        Assert.Equal(play.Play.MaxPossibleScoreState.TotalHitableNotes, play.Play.Combo);
    }

    [Fact]
    public void A_song_ends_when_its_last_note_is_done()
    {
        using var play = new ScriptedPlay("1000:t");
        // The play lasts about 31 s beyond its only note, so the two checks stand 100 ms either
        // side of 32 s.
        play.Do("1000:tap").Until(31_900);
        Assert.Equal(PlayStateStatus.Playing, play.Play.playStateStatus);
        play.Until(32_100);
        Assert.Equal(PlayStateStatus.Success, play.Play.playStateStatus);
        Assert.True(GameStates.CompleteSequence.IsActive());
        var stats = play.Play.playStateStats;
        Assert.Equal((64, 1, 600), (stats.finalScore, stats.maxCombo, stats.HealthRemaining));
    }

    [Theory]
    [InlineData("1000:t", 570)]
    [InlineData("1000:d", 570)]
    [InlineData("1000:> 2000:t", 560)]
    [InlineData("1000:h 2000:.", 560)]
    [InlineData("1000:mr", 590)]
    [InlineData("1000:mr 1200:mr 1400:mr 1600:mr", 535)] // each costs more
    public void Misses_cost_health(string notes, int health)
    {
        // Without revival the health left is 600 less the plain losses. Four mr notes cost 10 + 15
        // + 20 + 20 = 65, as the last step of the list repeats.
        using var play = new ScriptedPlay(
            notes, tune: static tuning => tuning.defaultDifficultySettings.healthReviveSpeed = 0);
        // 1850 lies after the misses, but before a second note at 2000 could add its own.
        play.Do("500:turn15").Until(1850);
        Assert.Equal(health, play.Play.Health);
    }

    [Fact]
    public void Health_comes_back_and_its_end_ends_the_play()
    {
        // A hundred taps, 200 ms apart, from 2000 to 21800: more than 600 health can bear at 30
        // each.
        var notes = string.Join(' ', Enumerable.Range(10, 100).Select(static i => $"{i * 200}:t"));
        using var play = new ScriptedPlay(notes);
        play.Until(2200);
        var low = play.Play.Health;
        Assert.Equal(570, low);
        play.Until(11_000);
        Assert.Equal(PlayStateStatus.Failure, play.Play.playStateStatus);
        Assert.Equal(0, play.Play.Health);
        Assert.True(play.Play.playStateStats.HasFailed);
        Assert.Equal(play.Score.failedState!.Value.tick, play.Play.madeErrorAtTick);
        // The one that ended it is among them, and none that was still to come.
        Assert.Equal(play.Score.failedState.Value.note + 1, play.Play.playStateStats.allTimed.GetStat(NoteTimingAccuracy.Failed));

        // The music winds down, and only then the results come.
        Assert.InRange(play.Play.PlaybackHandle!.Pitch, 0.0, 0.1);
        Assert.True(GameStates.CompleteSequence.IsActive());
    }

    [Fact]
    public void Low_health_is_lost_more_slowly()
    {
        using var play = new ScriptedPlay("1000:t");
        play.Until(100);
        play.Play.Health = 150;
        // The result is the health really taken, as a positive number: 60 of 80, then 1 of 2,
        // which leaves 150 - 61 = 89.
        Assert.Equal(60, play.Play.ChangeHealth(-80, default));
        Assert.Equal(1, play.Play.ChangeHealth(-2, default));
        Assert.Equal(89, play.Play.Health);
        play.Until(400);
        // 300 ms at a revival of 10 per second give back 3.
        Assert.Equal(92, play.Play.Health);
    }

    [Fact]
    public void An_empty_beat_breaks_the_combo_where_beats_are()
    {
        using var play = new ScriptedPlay("1000:t 1200:d 3000:d");
        play.Do("500:beat 1000:tap 1200:beat 2000:beat").Until(1900);
        // The beat at 500, ahead of the first drum note, has left the multiplier whole.
        Assert.Equal((2, 4), (play.Play.Combo, play.Play.Multiplier));
        play.Until(2100);
        // The beat at 2000 lies between two drum notes and hits neither. It costs combo and
        // multiplier, but no health.
        Assert.Equal((0, 3, 600), (play.Play.Combo, play.Play.Multiplier, play.Play.Health));
    }

    [Fact]
    public void Rocking_the_wheel_catches_nothing()
    {
        using var play = new ScriptedPlay("3000:t 6000:t");
        // One entry per 10 ms frame from 1020 to 2930: six frames of 5 degrees one way, then six
        // back. The 32 swings cancel out, so the wheel ends where it began.
        var shake = string.Join(
            ' ', Enumerable.Range(102, 192).Select(static i => $"{i * 10}:turn{(i / 6 % 2 == 0 ? 5 : -5)}"));
        play.Do(shake + " 2940:tap 6000:tap").ToEnd();
        // The first tap is 60 ms early and must not count; the second is exact, with the wheel at
        // rest.
        Assert.Equal("Failed PerfectPlus", play.Grades);
    }
}
