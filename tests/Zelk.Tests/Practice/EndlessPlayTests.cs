/*
 * Runs endless plays from a list of song pieces to their end and compares the results with sums
 * taken from the notes themselves. Begin loads a play and waits for its music, PlayWell lets the
 * computer steer until a condition holds, and Run goes on without touching the steering. A test
 * thus chooses where good play stops; ReadResults then walks to the results and returns the
 * numbers shown there. Other tests look at the save file and at the difficulty that the pieces
 * get.
 */
using Zelk.Chart;
using Zelk.Framework;
using Zelk.Gameplay;
using Zelk.Services;
using Zelk.States;
using Zelk.Tests.Menus;
using Zelk.UI;

namespace Zelk.Tests.Practice;

/// <summary>Plays that string pieces of songs together, with the results that they end in.</summary>
public sealed class EndlessPlayTests : IDisposable
{
    private static readonly bool IsSeen = Environment.GetEnvironmentVariable("PICTURES") != null;

    private readonly WholeGame _game = new();

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_stops_in_the_middle_reads_the_sum_of_all_pieces(bool isOneSong)
    {
        // Who has one song open hears nothing else.
        if (isOneSong) TrackListSystem.PrimaryTrackList!.endlessTrackSegmentCollection!.segments.RemoveAll(static piece => piece.trackId != 2);
        var play = Begin();
        Assert.Equal(isOneSong, play.TrackDataSetup!.TrackDataSegments.Select(static piece => piece.metadata).Distinct().Count() == 1);
        // Good play ends in the third piece, index 2, after more than four hits there, so that the
        // results have to add up finished pieces and a broken one.
        PlayWell(until: () => play.currentTrackDataSection == 2 && play.ScoreState!.CurrentTotals.totalNotesHit > 4);
        Assert.False(play.Completed);
        // The computer no longer steers, so notes are missed until the play fails.
        Run(() => play.Completed);
        var numbers = ReadResults("stopped");
        // Nobody is comforted for a failure.
        Assert.NotNull(TutorialMessages.GetNextUnseenMessagesForConditionName("Failed"));

        // Judged notes only, from the first one on.
        var (possible, begun, run, longest, matches, matched) = (0, 0, 0, 0, 0, 0);
        // Adds up by hand what the results should say. The run of hits is not reset between
        // pieces, so a combo may reach over a border: 5 hits at the end of one piece and 4 at the
        // start of the next make 9.
        foreach (var piece in play.scoreStates)
        {
            for (var i = 0; i < piece!.noteStates.Length; i++)
            {
                if (!piece.noteData!.GetDerivedData(i).IsScorable) continue;
                // Relies on the order of the NoteClearType values: what lies after Pending, up to
                // and including ClearedInitialHit, has begun but may not be over. Such notes go
                // into begun, while those that are done with go into possible.
                if (piece.noteStates[i].clearType is > NoteClearType.Pending and <= NoteClearType.ClearedInitialHit)
                    begun += piece.noteData.GetDerivedData(i).TotalBaseScore;
                if (!piece.noteStates[i].IsDoneWith) continue;
                var isHit = piece.noteStates[i].IsCleared;
                possible += piece.noteData.GetDerivedData(i).TotalBaseScore;
                run = isHit ? run + 1 : 0;
                longest = Math.Max(longest, run);
                if (!piece.noteData.GetNote(i).IsNormalNote) continue;
                matches++;
                if (isHit) matched++;
            }
        }
        var multiplier = MultiplierScoreLookup.TrackStartDefault.Multiplier;
        Assert.Equal((play.PiecesReached, play.PiecesReached, longest),
            (play.scoreStates.Count, play.playStateStats.sections.sectionsCount, play.playStateStats.maxCombo));
        Assert.Contains($">{longest}<", numbers.streakText!.TextToAppend);
        Assert.Contains($">{play.TotalScore}<", numbers.scoreText!.TextToAppend);
        // The notes missed at the end count as possible but bring no points, which keeps the share
        // below 0.95.
        Assert.InRange(play.TotalScore / (double)(multiplier * possible), 0.3, 0.95);
        // Of a spin that lasted when the play stopped, only what had gone by counts.
        Assert.InRange(ReadNumber(numbers.percentageText!.TextToAppend!), Percentage(possible + begun), Percentage(possible));
        Assert.Equal((matched, matches - matched),
            (play.playStateStats.match.GetStat(NoteTimingAccuracy.Perfect), play.playStateStats.match.GetStat(NoteTimingAccuracy.Failed)));
        // Everybody stops somewhere: no medal, but none of a failure either.
        Assert.False(new MedalValue(play, 1.0).IsValid);
        Assert.Equal("Endless", numbers.SceneObject.Get<EndlessPlayName>()!.title!.TextToAppend);
        Assert.Equal($"{play.PiecesReached} of 40 pieces", numbers.SceneObject.Get<EndlessPlayName>()!.distance!.TextToAppend);

        // Cuts after two decimals instead of rounding: 12345 points of 20000 give 6172.5, then
        // 6172, then 61.72. A larger divisor gives a smaller share, so possible + begun is the
        // lower bound above.
        decimal Percentage(int of) => Math.Truncate(10000m * play.TotalScore / (multiplier * of)) / 100m;

        // The number stands between tags. Splitting at the closing brackets leaves a part with the
        // number and the first eight characters of its end tag, which the range cuts off.
        static decimal ReadNumber(string text) => decimal.Parse(text.Split('>').First(static part => part.Contains('.') && part.EndsWith("</mspace"))[..^8]);
    }

    [Fact]
    public void Each_piece_that_was_played_is_saved_though_the_play_goes_on()
    {
        var play = Begin();
        // Reaching index 1 means that the first piece is over while the play still runs.
        PlayWell(until: () => play.currentTrackDataSection == 1);
        var combo = PlayerStatsStore.Instance!.LargestCombo!.Value;
        // The copy must not be taken while a write is under way. Reading it through a new
        // AllTypesSaveDataFile shows what is on the disk, not what the running game holds in
        // memory.
        BaseSaveDataFile.WaitForWrites();
        var killed = Path.Combine(Directory.CreateDirectory(Path.Combine(_game.Host.DataFolder, "killed")).FullName, Player_Offline.SaveFile);
        File.Copy(Path.Combine(_game.Host.DataFolder, Player_Offline.SaveFile), killed);
        // The saved combo may lag one behind the value in memory, but must be at least 1: with 8
        // in memory, 7 or 8 will do.
        Assert.InRange(new AllTypesSaveDataFile(killed).GetValue(PlayerStatsStore.Prefix + "LargestCombo")!.Value, Math.Max(combo - 1, 1), combo);
    }

    [Fact]
    public void It_ends_after_the_last_piece()
    {
        var play = Begin();
        Assert.Equal(40, play.PieceCount);
        PlayWell(until: () => play.Completed);
        var numbers = ReadResults("whole");
        Assert.All(play.scoreStates, static piece => Assert.Equal(piece!.CurrentTotals.totalHittableNotes, piece.CurrentTotals.totalNotesHit));
        Assert.Contains(">100.00<", numbers.percentageText!.TextToAppend);
        Assert.Equal("All 40 pieces played!", numbers.SceneObject.Get<EndlessPlayName>()!.distance!.TextToAppend);
    }

    [Fact]
    public void The_hardest_charts_have_to_be_earned_elsewhere()
    {
        _game.Settle();
        // Marks each lesson up to ZiriZu as attempted, so that no offer of a lesson comes between
        // the request and the play.
        for (var lesson = TrackData.DifficultyType.Easy; lesson <= TrackData.DifficultyType.ZiriZu; lesson++)
            TutorialSystem.Instance!.TutorialMetadata!.Stats!.AttemptDifficulty(lesson);
        PlayerSettingsData.Instance!.SelectedDifficulty = TrackData.DifficultyType.ZiriZu;
        GlobalUIMethods.PlayEndless();
        _game.StepUntil(static () => GameStates.PlayingTrack.IsActive());
        // ZiriZu was selected, yet each piece comes at Zu.
        Assert.All(PlayState.Active!.TrackDataSetup!.TrackDataSegments, static piece => Assert.Equal(TrackData.DifficultyType.Zu, piece.difficulty));
    }

    private PlayState Begin()
    {
        _game.Settle();
        var setup = EndlessPlayableTrackDataSetup.CreateSetup(TrackListSystem.PrimaryTrackList, TrackData.DifficultyType.Easy, 1_800_000_000)!;
        LoadIntoPlayingGameState.LoadTrack(setup, fromUserRequest: false);
        _game.StepUntil(static () => GameStates.PlayingTrack.IsActive() && PlayState.Active!.IsMusicPlaying());
        return PlayState.Active!;
    }

    /// <summary>
    /// Hands the wheel to the computer and takes it back at the end. Without the reset to 0 a later
    /// Run would go on hitting notes and the play would not fail.
    /// </summary>
    private void PlayWell(Func<bool> until)
    {
        PlayState.Active!.wheelState.cpuControlledUntilFrame = int.MaxValue;
        Run(until);
        PlayState.Active!.wheelState.cpuControlledUntilFrame = 0;
    }

    /// <summary>
    /// Coarse steps keep long plays short to run: 60,000 steps of 1/20 second are 3,000 seconds of
    /// play.
    /// </summary>
    private void Run(Func<bool> until) => _game.Host.StepUntil(until, atMost: 60_000, seconds: 1 / 20.0);

    private TrackResultNumbers ReadResults(string name)
    {
        _game.StepToResults();
        MenuPlayer.With(MenuPlayer.Device.Keyboard, _game).Agree(_game);
        _game.Host.Step(90);
        foreach (var size in IsSeen ? [new Int2(1280, 720), new Int2(720, 1280)] : Array.Empty<Int2>())
        {
            Window.OpenOffscreen(size);
            _game.Host.Step(20);
            Picture.Keep($"endless-{name}-{size.x}");
        }
        // Endless plays must leave the statistics of the single songs untouched, and each test
        // that reads results checks it here.
        Assert.All(TrackListSystem.PrimaryTrackList!.Handles, static song => Assert.False(song.Stats!.HasAttemptedAnyDifficulty));
        var all = new List<TrackResultNumbers>();
        ZuSelectionListMenu.Instance!.SceneObject.GetAllInDescendants(all);
        // More than one set of result numbers may hang under the menu; the one wanted is active
        // and has an EndlessPlayName beside it.
        return all.Find(static numbers => numbers.SceneObject.ActiveInHierarchy && numbers.Get<EndlessPlayName>() != null)!;
    }
}
