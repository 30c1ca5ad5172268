/*
 * Simulates eighty plays by someone whose skill grows, in a whole game, and prints how often they
 * brought something. What_their_plays_bring picks a song with Choose, has PlaySong play it to the
 * end, claims achievements and spends keys, then compares Progress with its value before the play.
 * PlaySong passes each result to Learn, which moves the difficulty that both the next choice and
 * the next chart depend on. There are no assertions: the printed line is the result.
 */
using System.Text;
using Unlocks;
using Zelk.Framework;
using Zelk.Services;
using Zelk.States;
using Zelk.Tests.Gameplay;

namespace Zelk.Tests.Progression;

/// <summary>
/// The first eighty plays of people who learn, eight a day. It prints a line for each: a star marks a play that brought a level, a
/// key or an achievement. Look at it whenever rewards have changed: the experience after each play tells how far the next level was.
/// </summary>
public sealed class FirstFortnightTests(ITestOutputHelper output)
{
    private const int Plays = 80, PlaysADay = 8, WinsToGoOn = 6;

    /// <summary>
    /// Results of all plays so far, oldest first. The last two decide about repeating a song and
    /// lowering the difficulty.
    /// </summary>
    private readonly List<bool> _wins = [];
    private TrackData.DifficultyType _difficulty = TrackData.DifficultyType.Easy;
    private int _winsInRow;

    private static PlayerSettingsData Player => PlayerSettingsData.Instance!;

    /// <summary>
    /// Compared as a whole before and after a play. The keys are worked out from the level and not
    /// from what is held, so spending one does not look like a change.
    /// </summary>
    private static (int Level, int Keys, int Won) Progress
    {
        get
        {
            var level = UnlockProgressionConfig.Instance!.GetLevelForExp(Player.Exp.Value).Index;
            return (level, UnlockProgressionConfig.Instance.GetExpectedKeysForLevel(level), AchievementSystem.Instance!.Achievements.Count(static a => a.IsUnlocked()));
        }
    }

    /// <summary>
    /// Explicit keeps it out of ordinary runs; it has to be asked for.
    /// </summary>
    [Theory(Explicit = true)]
    [InlineData("never played", 0.0, 0.55, 60)]
    [InlineData("casual", 0.2, 0.65, 50)]
    [InlineData("gifted", 0.5, 0.95, 35)]
    public void What_their_plays_bring(string who, double first, double last, int plays)
    {
        using var game = new WholeGame();
        game.Settle();
        foreach (var lesson in new[] { TrackData.DifficultyType.Easy, TrackData.DifficultyType.Normal, TrackData.DifficultyType.Hard, TrackData.DifficultyType.Zu })
            TutorialSystem.Instance!.TutorialMetadata!.Stats!.AttemptDifficulty(lesson);
        var (line, exp, longest, empty) = (new StringBuilder(), new StringBuilder(), 0, 0);
        var song = Choose(null);
        for (var i = 0; i < Plays; i++)
        {
            var before = Progress;
            // Skill rises in a straight line and then stays. For "casual", play 0 has 0.2, play 49
            // has 0.65, and so have all after it.
            var isWon = PlaySong(game, song, first + (last - first) * Math.Min(i / (plays - 1.0), 1.0), i);
            // Claimed before Progress is read again, so a level reached through an achievement
            // counts for this play.
            Player.Exp.Value += AchievementSystem.Instance!.Achievements.Sum(static achievement => achievement.Claim());
            game.Host.Step(3);
            // Spends keys as soon as there are any, so that Choose can pick the opened songs.
            // KeyCount is read again for each song, which ends the spending when the last key is
            // gone.
            foreach (var closed in TrackListSystem.PrimaryTrackList!.Handles)
                if (UnlockProgressionConfig.KeyCount > 0 && !closed.IsUnlocked) UnlockableTracksTier.UnlockTrack(closed.TrackInfoMetadata!.trackId);
            var brings = Progress != before;
            (empty, line) = (brings ? 0 : empty + 1, line.Append(i > 0 && i % PlaysADay == 0 ? " " : "").Append(brings ? '*' : '.'));
            // The longest run of plays without a star; empty goes back to 0 at each star.
            longest = Math.Max(longest, empty);
            exp.Append(' ').Append(Player.Exp.Value);
            // Once more after a failure, but not for ever.
            if (isWon || _wins is [.., false, false]) song = Choose(song);
        }
        var told = $"{who}: {line}  at most {longest} in a row without, level {Progress.Level + 1}, {_wins.Count(static won => won)} won\n ({exp.ToString().TrimStart()})";
        output.WriteLine(told);
        Console.WriteLine(told);
    }

    private bool PlaySong(WholeGame game, MetadataHandle song, double skill, int seed)
    {
        var setup = song.GetSetupForDifficulty(song.GetClosestDifficulty(_difficulty, new IntRange(0, int.MaxValue)))!;
        // Every second play counts as started from the list of what is up next.
        setup.LaunchedFromUpNext = seed % 2 == 1;
        LoadIntoPlayingGameState.LoadTrack(setup, fromUserRequest: false);
        game.StepUntil(static () => GameStates.PlayingTrack.IsActive());
        var (hand, play) = (new LearningPlayer(game.Host, skill, late: 70, seed), Track.PlayStates[0]);
        while (!play.Completed)
        {
            // The hand acts for the moment a sixtieth of a second ahead, before the step that
            // moves the play on.
            hand.Act(play, play.CurrentTrackTick + TrackTick.OneSecond / 60, 1f / 60f);
            game.Host.Step();
        }
        // Read before the game leaves the track for the results and the song list.
        var isWon = play.playStateStatus == PlayStateStatus.Success;
        game.StepPastQuestionsUntil(static () => GameStates.CompleteSequence.IsActive());
        game.Host.Step(3);
        GameStates.LevelSelect.BecomeActive();
        game.StepPastQuestionsUntil(static () => GameStates.LevelSelect.IsActive());
        game.Settle();
        // Comes before the return because the caller looks at the last two results to choose the
        // next song, and this play has to be among them.
        Learn(isWon);
        return isWon;
    }

    /// <summary>Who wins all the time goes on to harder charts, and back after two failures.</summary>
    private void Learn(bool isWon)
    {
        _wins.Add(isWon);
        _winsInRow = isWon ? _winsInRow + 1 : 0;
        // The count of wins starts again after a rise, so the next one takes six more. A fall has
        // no such pause: three failures in a row lower the difficulty after the second and again
        // after the third, down to Easy.
        if (_winsInRow == WinsToGoOn && _difficulty < TrackData.DifficultyType.Zu) (_difficulty, _winsInRow) = (_difficulty + 1, 0);
        else if (_wins is [.., false, false] && _difficulty > TrackData.DifficultyType.Easy) _difficulty--;
    }

    /// <summary>What was played least. Not every song has a chart of each difficulty.</summary>
    private MetadataHandle Choose(MetadataHandle? last) => TrackListSystem.PrimaryTrackList!.Handles.Where(song => song.IsUnlocked && song != last).MinBy(song =>
    {
        var chart = song.GetClosestTrackData(_difficulty, new IntRange(0, int.MaxValue))!;
        // Tuples compare from the left: fewest attempts first, and among equals the chart with the
        // lowest rating.
        return (song.Stats!.GetTimesAttemptedDifficulty(chart.DifficultyType), chart.DifficultyRating);
    })!;
}
