/*
 * Builds finished plays without playing them, so that tests of achievements need not step through
 * songs. Play loads a track and grades its notes, a test may then change grades or other state,
 * and End completes the play and hands it to the achievement system. Changes have to come between
 * Play and End, because End is where they are judged.
 */
using System.Reflection;
using Zelk.Services;

namespace Zelk.Tests.Achievements;

/// <summary>Plays that were never played: all notes hit, and then whatever a test changes about them.</summary>
internal sealed class PlayKit(WholeGame game)
{
    public AchievementSystem System => AchievementSystem.Instance!;

    /// <summary>A play that goes on, at the end of its song.</summary>
    public PlayState Play(string song = "Paper Lanterns", TrackData.DifficultyType difficulty = TrackData.DifficultyType.Normal,
        PlayType type = PlayType.Standard, bool isSuggested = false)
    {
        var handle = TrackListSystem.PrimaryTrackList!.Handles.First(handle => handle.Title == song);
        var track = TrackLoadingSystem.Instance!.BorrowHandle(new PlayableTrackDataSetup(handle, difficulty, new SetupParameters { playType = type }))!;
        track.LoadIfNeeded();
        // The data arrives over several frames, so the game is stepped until the track can be
        // read.
        game.StepUntil(track.IsLoaded);
        var play = new PlayState(track.Data!);
        play.Start();
        play.TrackDataSetup!.LaunchedFromUpNext = isSuggested;
        for (var i = 0; i < play.NoteData!.noteCount; i++) Grade(play, i, NoteTimingAccuracy.PerfectPlus);
        // The holds are structs and are changed by reference, since a copy would be lost. A tick
        // other than zero marks them as entered.
        foreach (ref var hold in play.ScoreState!.sustainStates.AsSpan()) hold.enteredAtTick = new TrackTick(1);
        play.CurrentTrackTick = play.TrackData!.GameplayEndTick;
        return play;
    }

    /// <summary>
    /// Health is emptied before completion, so that a failed play is also found in the state of
    /// one.
    /// </summary>
    public void End(PlayState play, bool success = true)
    {
        if (!success) play.Health = 0;
        play.Complete(success);
        System.ProcessSongComplete(play);
    }

    public void End(bool success = true) => End(Play(), success);

    public static void Grade(PlayState play, int note, NoteTimingAccuracy accuracy, int offset = 0)
    {
        ref var state = ref play.ScoreState!.noteStates[note];
        state.SetClearType(accuracy == NoteTimingAccuracy.Failed ? NoteClearType.Failed : NoteClearType.Cleared, new TrackTick(1));
        (state.timingAccuracy, state.tickOffset) = (accuracy, offset);
    }

    /// <summary>The first notes whose time is judged.</summary>
    public static void GradeTimed(PlayState play, int count, NoteTimingAccuracy accuracy, int offset = 0)
    {
        // The loop ends only when enough timed notes were graded, so count must not exceed the
        // number that the chart has.
        for (var i = 0; count > 0; i++)
            if (play.NoteData!.IsTimedNote(i))
            {
                Grade(play, i, accuracy, offset);
                count--;
            }
    }

    /// <summary>Counts towards completion as a won play does.</summary>
    public void Win(TrackData.DifficultyType difficulty, Range which)
    {
        var songs = TrackListSystem.PrimaryTrackList!.Handles.Where(song => song.TrackDataMetadata!.GetMetadataForDifficulty(difficulty) != null).ToArray();
        foreach (var song in songs[which])
            song.Stats!.UpdateStatsFromPlayStateStats(default, song.TrackDataMetadata!.GetMetadataForDifficulty(difficulty)!);
        game.Host.Step();
        // Changed stats alone check nothing. A failed play makes the system look at them without
        // adding a win of its own.
        End(success: false);
    }

    /// <summary>
    /// The base class itself is left out, as a type is no subclass of itself.
    /// </summary>
    public static IEnumerable<Type> Definitions => typeof(Achievement).Assembly.GetTypes().Where(static type => type.IsSubclassOf(typeof(Achievement)));
}
