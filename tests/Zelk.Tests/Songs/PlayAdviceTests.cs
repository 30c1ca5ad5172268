/*
 * Checks which advice the results give by staging plays instead of playing them. After starts a
 * Hard play through PlayKit, lets a callback change its progress, grades or holds, ends it as won
 * or lost and returns the text from PlayAdvice. Hit grades the timed notes with an offset chosen
 * for each hit.
 */
using Zelk.Gameplay;
using Zelk.Tests.Achievements;
using Zelk.UI;

namespace Zelk.Tests.Songs;

public sealed class PlayAdviceTests
{
    [Fact]
    public void The_results_say_what_would_have_brought_most()
    {
        using var game = new WholeGame();
        game.Settle();
        var kit = new PlayKit(game);
        Assert.Equal("", After(static _ => { }));
        // 542 thousandths of the way are shown as 54%.
        Assert.Equal("You made it 54% of the way.", After(static play => play.CurrentTrackTick = new TrackTick(play.TrackData!.GameplayEndTick.value * 542 / 1000), isLost: true));
        Assert.Equal(
            "You made it 99% of the way. Your hits are 70 ms early. If they feel on time, check “Delays” in the settings.",
            After(static play => Hit(play, static _ => -70), isLost: true));
        Assert.Equal("Your hits are 70 ms late. If they feel on time, check “Delays” in the settings.", After(static play => Hit(play, static _ => 70)));
        Assert.Equal("Misses: 60. Each one makes the next notes worth less.", After(static play =>
        {
            // The misses come after Hit, because they replace the grades of the first 60 notes.
            Hit(play, static _ => 10);
            for (var i = 0; i < 60; i++) PlayKit.Grade(play, i, NoteTimingAccuracy.Failed);
        }));
        Assert.Equal("Not a single miss! Your hits were 43 ms late. On the beat, they score more.", After(static play => Hit(play, static _ => 43)));
        // Early and late hits by 60 ms cancel out, so no direction can be named.
        Assert.Equal("Not a single miss! Closer to the beat scores more.", After(static play => Hit(play, static i => i % 2 == 0 ? 60 : -60)));
        Assert.Equal("Not a single miss! Held notes and scratches score until their end.", After(static play =>
        {
            // The loop variable is a reference, so the states themselves change. A hold dropped at
            // the tick where it was entered counts as not held at all.
            foreach (ref var hold in play.ScoreState!.sustainStates.AsSpan()) hold.droppedAtTrackTick = hold.enteredAtTick;
        }));
        Assert.Equal("Closer to the beat scores more.", After(static play =>
        {
            // One miss takes the praise away but is too little to become the advice itself.
            Hit(play, static i => i % 2 == 0 ? 60 : -60);
            PlayKit.Grade(play, 0, NoteTimingAccuracy.Failed);
        }));

        string After(Action<PlayState> change, bool isLost = false)
        {
            var play = kit.Play(difficulty: TrackData.DifficultyType.Hard);
            change(play);
            kit.End(play, success: !isLost);
            return PlayAdvice.GetAdvice(play);
        }
    }

    /// <param name="offset">Of the so manieth hit whose time is judged, in milliseconds.</param>
    private static void Hit(PlayState play, Func<int, int> offset)
    {
        // hits counts timed notes only, so the callback gets 0, 1, 2 without gaps even where other
        // notes lie between. Negative offsets are early.
        var (tuning, hits) = (GameplayVariables.Instance, 0);
        for (var i = 0; i < play.NoteData!.noteCount; i++)
        {
            if (!play.NoteData.IsTimedNote(i)) continue;
            var ticks = offset(hits++) * Note.TicksPerMillisecond;
            PlayKit.Grade(play, i, tuning.GetAccuracyForTickOffset(ticks, isRelease: false), ticks);
        }
    }
}
