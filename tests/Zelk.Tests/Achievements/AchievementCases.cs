/*
 * Lists, for the achievements, a play that should leave each one locked and a play that should win
 * it. Most actions use the small helpers below, which take a play from PlayKit, change what the
 * achievement looks at, and then end the play or call a Process method of the achievement system
 * directly. Counted cases first move the statistic close to the number that is needed. The cases
 * run one after another in the same game, so settings and statistics that one of them changes can
 * still be seen by the next.
 */
using Zelk.Framework;
using Zelk.Services;
using Zelk.UI;
using Difficulty = Zelk.Chart.TrackData.DifficultyType;

namespace Zelk.Tests.Achievements;

/// <summary>For each achievement what only just does not win it, and what does.</summary>
internal static class AchievementCases
{
    /// <summary>
    /// Almost runs before Wins on the same kit and only the unlock is reset in between, so Wins has
    /// to work on top of whatever Almost has left behind.
    /// </summary>
    public sealed record Case(string Id, Action<PlayKit> Almost, Action<PlayKit> Wins);

    /// <summary>Definitions that no achievement of the game uses yet.</summary>
    public static readonly Achievement[] Waiting =
    [
        Make<GlobalChallenger_Achievement>(), Make<KingForADay_Achievement>(), Make<Overspinner_Achievement>(), Make<StepOnStage_Achievement>(),
        Make<global::Achievements.Achievement_CompletedAllTracksForDifficulty>(static a => a.difficultyType = Difficulty.Expert),
    ];

    /// <summary>
    /// Each id must belong to an achievement that the system has loaded, because it is looked up
    /// with First, which throws when there is none.
    /// </summary>
    public static readonly Case[] All =
    [
        new("first-song", static k => k.End(k.Play(type: PlayType.Practice)), static k => k.End()),
        new("second-wind", static k => { k.End(false); k.End(k.Play(difficulty: Difficulty.Easy)); k.End(k.Play(type: PlayType.Endless), false); k.End(); },
            static k => { k.End(false); k.End(); }),
        new("by-a-thread", static k => EndWith(k, 101), static k => EndWith(k, 100)),
        new("three-hundred", static k => Streak(k, 299), static k => Streak(k, 300)),
        new("deep-end", static k => Start(k, Difficulty.Expert), static k => Start(k, Difficulty.Zu)),
        new("so-close", static k => LoseAt(k, 15_001), static k => LoseAt(k, 15_000)),
        new("already-leaving", static k => Miss(k, 2), static k => Miss(k, 1)),
        new("nearly-all", static k => ScoreAround(k, isBelow: true), static k => ScoreAround(k, isBelow: false)),
        new("not-a-scratch", static k => Graded(k, 1, NoteTimingAccuracy.Good), static k => Graded(k, 1, NoteTimingAccuracy.Great)),
        new("one-way", static k => Turned(k, 9.9f), static k => Turned(k, -10f)),
        new("by-heart", static k => With(k, PlayerSettingsData.Instance!.MusicVolume!, 5, "Velvet Static"),
            static k => With(k, PlayerSettingsData.Instance!.MusicVolume!, 0, "Velvet Static")),
        new("evening-walk", static k => { k.End(false); k.System.ProcessOnApplicationQuit(); }, static k => { k.End(); k.System.ProcessOnApplicationQuit(); }),
        new("shortcut", static k => Both(k, "First Road", "Paper Lanterns", "Skylark Engine"), static k => Both(k, "First Road", "Skylark Engine")),
        new("heavy-duty", static k => Both(k, Difficulty.Expert, "Iron Garden", "Neon Harbour"),
            static k => Both(k, Difficulty.Zu, "Iron Garden", "Neon Harbour")),
        new("grand-tour", static k => k.Win(Difficulty.Easy, ..^1), static k => k.Win(Difficulty.Easy, ^1..)),
        new("full-house", static k => k.Win(Difficulty.Normal, ..^1), static k => k.Win(Difficulty.Normal, ^1..)),
        new("hard-graft", static k => k.Win(Difficulty.Hard, ..^1), static k => k.Win(Difficulty.Hard, ^1..)),
        new("Achievement_CompletedAllTracksForDifficulty", static k => k.Win(Difficulty.Expert, ..^1), static k => k.Win(Difficulty.Expert, ^1..)),
        new("level-ten", static k => k.System.LevelChanged(8), static k => k.System.LevelChanged(9)),
        Counted("regular", static k => k.End()),
        Counted("hard-knocks", static k => k.End(false)),
        Counted("spotless", static k => k.End()),
        Counted("round-and-round", static _ => StatsHelper.Increment(ZelkApiStats.wheel_rotations)),
        Counted("night-shift", static k => k.End(false)),
        Counted("true-colours", static k => Finish(k, static note => note.IsNormalNote)),
        Counted("drummer", static k => Finish(k, static note => note.IsDrumHit)),
        Counted("quick-fingers", static k => Finish(k, static note => note.IsColoredNoteToHit)),
        Counted("go-along", static k => k.System.ProcessTrackPlayed([k.Play(isSuggested: true)])),
        Counted("show-off", static k => Repeat(k, 15f), static k => Repeat(k, 14f)),

        new("own-colours", static k => Coloured(k, 0.009f, NoteColorType.Beat), static k => Coloured(k, 0.02f, NoteColorType.Beat)),
        new("new-lanterns", static k => Coloured(k, 0.02f, NoteColorType.NoteA),
            static k => Coloured(k, 0.02f, NoteColorType.NoteA, NoteColorType.NoteB)),
        new("moving-up", static k => Start(k, Difficulty.Normal), static k => Start(k, Difficulty.Hard)),
        new("GlobalChallenger_Achievement", static k => Submit(k, LeaderboardGameType.Daily), static k => Submit(k, LeaderboardGameType.GlobalTrackList)),
        new("StepOnStage_Achievement", static k => Submit(k, LeaderboardGameType.Weekly), static k => Submit(k, LeaderboardGameType.Daily)),
        new("KingForADay_Achievement", static k => Receive(k, 2), static k => Receive(k, 1)),
        new("nobodys-perfect", static k => Graded(k, 2, NoteTimingAccuracy.Good), static k => Graded(k, 1, NoteTimingAccuracy.Good)),
        new("on-the-dot", static k => Graded(k, 0, default, 151), static k => Graded(k, 0, default, 149)),
        new("old-school", static k => With(k, PlayerSettingsData.Instance!.MouseAlwaysMoves!, 1),
            static k => With(k, PlayerSettingsData.Instance!.MouseAlwaysMoves!, 0)),
        new("slow-lane", static k => With(k, TrackPlayerSettings.Instance!.TrackSpeedOverride!, 11, difficulty: Difficulty.Expert),
            static k => With(k, TrackPlayerSettings.Instance!.TrackSpeedOverride!, 10, difficulty: Difficulty.Expert)),
        new("double-bill", static k => Both(k, "Glass Carousel", "Two Moons"), static k => Both(k, "Two Moons", "Glass Carousel")),
        new("practice", static k => k.System.ProcessTrackUpdate([k.Play()]),
            static k => k.System.ProcessTrackUpdate([k.Play(type: PlayType.Practice)])),
        new("lucky-dip", static k => k.End(), static k => k.End(k.Play(isSuggested: true))),
        new("songwriter", static k => k.End(), static k => k.System.ProcessCustomCreated()),
        new("home-game", static k => PlayOwnSong(k, 199), static k => PlayOwnSong(k, 200)),
        new("second-gear", static k => Win(k, Difficulty.Hard), static k => Win(k, Difficulty.Normal)),
        new("third-gear", static k => Win(k, Difficulty.Expert), static k => Win(k, Difficulty.Hard)),
        new("fourth-gear", static k => Win(k, Difficulty.Hard), static k => Win(k, Difficulty.Expert)),
        .. new[] { 10, 20, 30, 40, 60, 80, 100 }.Select(static plays => Counted($"encore-{plays}", static k => k.End(false))),
        .. new[] { 750, 2000, 10000 }.Select(static notes => Counted($"colour-sense-{notes}", static k => Finish(k, static note => note.IsNormalNote))),
        .. new[] { 40, 90 }.Select(static turns => Counted($"carousel-{turns}", static _ => StatsHelper.Increment(ZelkApiStats.wheel_rotations))),
    ];

    /// <summary>
    /// The id is the bare name of the type, without its namespace, and that is the name under which
    /// the cases in All refer to these definitions.
    /// </summary>
    private static T Make<T>(Action<T>? change = null) where T : Achievement, new()
    {
        var achievement = DataAsset.Create<T>();
        achievement.id = typeof(T).Name;
        change?.Invoke(achievement);
        return achievement;
    }

    /// <summary>The last one before the number that is asked for, and that one.</summary>
    private static Case Counted(string id, Action<PlayKit> count, Action<PlayKit>? doesNotCount = null)
    {
        // If 10 are asked for, Leave(2) sets the statistic to 8 and one more makes 9, which is too
        // few; Leave(1) sets it to 9 and one more makes 10.
        return new Case(id, k => { Leave(2); (doesNotCount ?? count)(k); }, k => { Leave(1); count(k); });

        // The achievement is looked up when the action runs and not when the table is built, since
        // the table is already built while the game is being prepared.
        void Leave(int missing)
        {
            var wanted = AchievementSystem.Instance!.Achievements.First(achievement => achievement.id == id);
            // The value is set outright and not added to, so it does not matter what earlier cases
            // have counted.
            StatsHelper.GetStatHandle(wanted.statId)!.Value = wanted.requiredValueMax - missing;
        }
    }

    private static void Win(PlayKit k, Difficulty difficulty) => k.End(k.Play(difficulty: difficulty));

    /// <summary>
    /// Health is set between Play and End, so it is what the play ends with: 100 wins "by-a-thread"
    /// and 101 is already too much.
    /// </summary>
    private static void EndWith(PlayKit k, int health)
    {
        var play = k.Play();
        play.Health = health;
        k.End(play);
    }

    private static void Streak(PlayKit k, int length)
    {
        var play = k.Play("Skylark Engine", Difficulty.Expert);
        var next = 0;
        // The play comes with a longer combo than is wanted, and failing its notes from the first
        // one on shortens it. The check afterwards catches a play that was too short to begin
        // with, or a failed note that took away more than one.
        for (; play.Combo > length; next++) PlayKit.Grade(play, next, NoteTimingAccuracy.Failed);
        Assert.Equal(length, play.Combo);
        k.System.ProcessNoteComplete(play, play.NoteData!.noteCount - 1);
    }

    /// <summary>
    /// The play is only reported as started and never ended, so these achievements have to be won
    /// at the start.
    /// </summary>
    private static void Start(PlayKit k, Difficulty difficulty) => k.System.ProcessTrackPlayed([k.Play("Iron Garden", difficulty)]);

    private static void LoseAt(PlayKit k, int millisecondsBeforeEnd)
    {
        var play = k.Play();
        // The position is moved back from where Play has left it, before the play ends as lost.
        // With 15,000 milliseconds "so-close" is won, with 15,001 it is not.
        play.CurrentTrackTick -= TrackTick.FromMilliseconds(millisecondsBeforeEnd);
        k.End(play, success: false);
    }

    private static void Miss(PlayKit k, int lastNotes)
    {
        var play = k.Play("First Road", Difficulty.Easy);
        // Counting starts at 1 because the last note has the index noteCount - 1. A value of 1
        // fails only the very last note, 2 also the one before it.
        for (var i = 1; i <= lastNotes; i++) PlayKit.Grade(play, play.NoteData!.noteCount - i, NoteTimingAccuracy.Failed);
        k.End(play);
    }

    private static void ScoreAround(PlayKit k, bool isBelow)
    {
        var play = k.Play(difficulty: Difficulty.Hard);
        var wanted = TrackDataMetadata.GetScoreAtPercentage(90m, play.MaxPossibleScoreState.MaxPossibleScore);
        // If the play began below the mark, the loop would not run and last would still be
        // noteCount, one past the last note.
        Assert.True(play.TotalScore >= wanted);
        var last = play.NoteData!.noteCount;
        while (play.TotalScore >= wanted) PlayKit.Grade(play, --last, NoteTimingAccuracy.Failed);
        // The loop stops at the note that brought the score below 90 percent, so grading this one
        // note as perfect lifts it over the mark again. Both cases thus differ by a single note.
        if (!isBelow) PlayKit.Grade(play, last, NoteTimingAccuracy.PerfectPlus);
        k.End(play);
    }

    private static void Graded(PlayKit k, int notes, NoteTimingAccuracy accuracy, int milliseconds = 0)
    {
        var play = k.Play();
        // The offset goes to all notes first, and GradeTimed comes after it. "on-the-dot" asks
        // GradeTimed for 0 notes, so its two plays differ only in timing: 151 milliseconds are too
        // many and 149 are not.
        if (milliseconds > 0)
            for (var i = 0; i < play.NoteData!.noteCount; i++) PlayKit.Grade(play, i, NoteTimingAccuracy.Great, milliseconds * Note.TicksPerMillisecond);
        PlayKit.GradeTimed(play, notes, accuracy);
        k.End(play);
    }

    private static void Turned(PlayKit k, float degrees)
    {
        var play = k.Play();
        // "one-way" is not won with 9.9 degrees but is with -10, so a turn in the negative
        // direction has to count by its size.
        play.wheelState.totalAngleMovedInThisDirection = degrees;
        k.End(play);
    }

    private static void With(PlayKit k, IIntValue setting, int value, string song = "Paper Lanterns", Difficulty difficulty = Difficulty.Normal)
    {
        // The value is set before the play is made and is not put back here.
        setting.Value = value;
        k.End(k.Play(song, difficulty));
    }

    private static void Both(PlayKit k, params string[] songs) => Both(k, Difficulty.Easy, songs);

    /// <summary>
    /// The songs are ended in the order given, and the order matters: "double-bill" wants Two Moons
    /// before Glass Carousel, and "shortcut" is not won when another song comes between its two.
    /// </summary>
    private static void Both(PlayKit k, Difficulty difficulty, params string[] songs)
    {
        foreach (var song in songs) k.End(k.Play(song, difficulty));
    }

    private static void Finish(PlayKit k, Func<Note, bool> isWanted)
    {
        var play = k.Play("Iron Garden", Difficulty.Expert);
        // The search has no upper end, so the chart must hold at least one note of the wanted
        // kind.
        var note = 0;
        while (!isWanted(play.NoteData!.GetNote(note))) note++;
        k.System.ProcessNoteComplete(play, note);
    }

    private static void Repeat(PlayKit k, float turn)
    {
        var play = k.Play("Iron Garden", Difficulty.Expert);
        var notes = play.NoteData!;
        // Looks for a coloured note whose successor has the same type, colour and column. The
        // chart must contain such a pair, as nothing else ends the search.
        var note = 0;
        while (!notes.GetNote(note).IsColoredNote || Look(note) != Look(note + 1)) note++;
        play.wheelState.currentAngle = 350f;
        k.System.ProcessNoteComplete(play, note);
        // The wheel passes the full circle on purpose: from 350, a turn of 14 degrees ends at 4
        // and one of 15 at 5. Simply subtracting the angles would give 346 instead of 14.
        play.wheelState.currentAngle = 350f + turn - 360f;
        k.System.ProcessNoteComplete(play, note + 1);

        (byte, byte, sbyte) Look(int index) => (notes.GetNote(index).type, notes.GetNote(index).colorIndex, notes.GetNote(index).column);
    }

    private static void Coloured(PlayKit k, float change, params NoteColorType[] types)
    {
        PlayerProfileStore.GetProfile(0)!.EnableColorOverrides.SetValue(2);
        foreach (var type in types)
        {
            var color = ColorValueWrapper.GetColorValueWrapper(type, 2);
            // Starting from the default keeps changes from adding up, so that 0.02 after an
            // earlier 0.009 is still 0.02 and not 0.029.
            color.ResetDefault();
            color.Lightness += change;
        }
        k.End();
    }

    /// <summary>For as long as the play takes, the song counts as one that a player has made.</summary>
    private static void PlayOwnSong(PlayKit k, int notes)
    {
        var play = k.Play("Iron Garden", Difficulty.Expert);
        // The real number of notes is kept to be put back after End, because other cases play the
        // same chart.
        var (song, chart, all) = (play.TrackInfoRef!, play.NoteData!, play.NoteData!.noteCount);
        (song.customFile, chart.noteCount) = (new SongFile(), notes);
        k.End(play);
        (song.customFile, chart.noteCount) = (null, all);
    }

    private static void Submit(PlayKit k, LeaderboardGameType type) => k.System.ProcessLeaderboardSubmitted(new ZelkLeaderboardSubmission(type));

    /// <summary>
    /// The result holds a single entry, the player's own, so only its position decides: 1 wins and
    /// 2 does not.
    /// </summary>
    private static void Receive(PlayKit k, int position)
    {
        var result = new ZelkLeaderboardResult(LeaderboardGameType.Daily, "day", 1, LeaderboardRequestType.GlobalTop);
        result.AddEntry(new() { Position = position, IsCurrentPlayer = true });
        k.System.ProcessLeaderboardReceived(result);
    }

    /// <summary>
    /// Holds no objects and finds none, as it only has to be there in customFile.
    /// </summary>
    private sealed class SongFile : AllTypesSaveDataFile, IMultiAssetSaveFile
    {
        public IEnumerable<ISaveableEngineObject> AllEngineObjects => [];

        public ISaveableEngineObject? GetEngineObject(string key, Type type) => null;
    }
}
