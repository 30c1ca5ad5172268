/*
 * Takes reports from the game, counts statistics through StatsHelper and passes each report to the
 * matching event, whose callbacks may unlock achievements. The Process methods ask HasProviders
 * before they raise anything, while LevelChanged needs only the achievements service.
 * ProcessSongComplete also remembers the play, for the callbacks of the next song and for those on
 * quitting.
 */
namespace Zelk.Services;

/// <summary>What the game reports. Without services for both achievements and statistics nothing counts.</summary>
public sealed partial class AchievementSystem
{
    /// <summary>
    /// Holds default values until a first song has completed with both services present.
    /// </summary>
    private PartialPlayState _previousPlayState;

    /// <summary>The first level is 0.</summary>
    public AchievementSystemEvent<int> OnLevelChanged { get; set; } = new();

    /// <summary>With the play before that one.</summary>
    public AchievementSystemEvent<(PlayState Play, PartialPlayState Previous)> OnSongComplete { get; set; } = new();

    public AchievementSystemEvent<string?> OnCustomCreated { get; set; } = new();

    public AchievementSystemEvent<ZelkLeaderboardSubmission> OnLeaderboardSubmitted { get; set; } = new();

    public AchievementSystemEvent<ZelkLeaderboardResult> OnLeaderboardReceived { get; set; } = new();

    public AchievementSystemEvent<PlayState> OnTrackPlayed { get; set; } = new();

    /// <summary>With the last play that came to an end.</summary>
    public AchievementSystemEvent<PartialPlayState> OnApplicationQuit { get; set; } = new();

    public AchievementSystemEvent<(PlayState Play, int NoteIndex)> OnNoteCleared { get; set; } = new();

    public AchievementSystemEvent<PlayState> OnTrackUpdate { get; set; } = new();

    /// <summary>
    /// Reading the properties also fetches the services, so the private provider field is set
    /// wherever this has answered true.
    /// </summary>
    private bool HasProviders => AchievementsProvider != null && StatsProvider != null;

    /// <summary>The player has been shown a new level.</summary>
    public void LevelChanged(int newLevel) => OnLevelChanged.Invoke(AchievementsProvider, newLevel);

    public void ProcessTrackPlayed(PlayState[] playStates)
    {
        // The first play stands for the whole group, so an empty array has nothing to report.
        if (!HasProviders || playStates.Length == 0) return;
        if (playStates[0].TrackDataSetup is { LaunchedFromUpNext: true }) StatsHelper.Increment(ZelkApiStats.random_plays);
        OnTrackPlayed.Invoke(_achievementsProvider, playStates[0]);
    }

    public void ProcessTrackUpdate(PlayState[] playStates)
    {
        if (playStates.Length > 0 && HasProviders) OnTrackUpdate.Invoke(_achievementsProvider, playStates[0]);
    }

    public void ProcessNoteComplete(PlayState play, int noteIndex)
    {
        if (!HasProviders) return;
        // Practice, previews and plays that are not running leave the statistics alone, but the
        // event below is raised for them as well.
        if (play is { IsInPracticeMode: false, IsPreview: false, playStateStatus: PlayStateStatus.Playing }) CountNote(play, noteIndex);
        OnNoteCleared.Invoke(_achievementsProvider, (play, noteIndex));
    }

    public void ProcessSongComplete(PlayState play)
    {
        // Comes before the check for services, so cached increments are handled even when the rest
        // is skipped.
        StatsHelper.DoCachedIncrements();
        if (!HasProviders) return;
        // Any status other than Success counts as failed, and practice is counted here too.
        StatsHelper.Increment(play.playStateStatus == PlayStateStatus.Success ? ZelkApiStats.tracks_completed : ZelkApiStats.tracks_failed);
        // Must run before the next line replaces the previous play, or callbacks would get the
        // same play twice.
        OnSongComplete.Invoke(_achievementsProvider, (play, _previousPlayState));
        _previousPlayState = new PartialPlayState(play);
        // From here on only songs outside practice count; the play has already been remembered.
        if (play.TrackData is not { TrackType: TrackType.Song } track || play.IsInPracticeMode) return;
        if (play.Health >= 1 && track.Difficulty >= TrackData.DifficultyType.Easy && play.healthChanges.Count == 0)
            StatsHelper.Increment(ZelkApiStats.clean_complete_normalplus);
        // Reached by failed songs as well as completed ones.
        StatsHelper.Increment(ZelkApiStats.complete_or_fail_any);
    }

    /// <summary>A service has taken a score.</summary>
    public void ProcessLeaderboardSubmitted(LeaderboardSubmission? submission)
    {
        if (submission is ZelkLeaderboardSubmission own && HasProviders) OnLeaderboardSubmitted.Invoke(_achievementsProvider, own);
    }

    /// <summary>A table has come, or will not.</summary>
    public void ProcessLeaderboardReceived(LeaderboardResult? result)
    {
        if (result is ZelkLeaderboardResult own && HasProviders) OnLeaderboardReceived.Invoke(_achievementsProvider, own);
    }

    /// <summary>The player has made a song.</summary>
    public void ProcessCustomCreated()
    {
        if (HasProviders) OnCustomCreated.Invoke(_achievementsProvider, null);
    }

    /// <summary>The program ends. The services still take what is won by that.</summary>
    public void ProcessOnApplicationQuit()
    {
        if (HasProviders) OnApplicationQuit.Invoke(_achievementsProvider, _previousPlayState);
    }

    private static void CountNote(PlayState play, int noteIndex)
    {
        // Without notes or a score there is nothing to look up.
        if (play is not { NoteData: { } notes, ScoreState: { } score }) return;
        var state = score.GetNoteState(noteIndex);
        if (state.clearType != NoteClearType.Cleared) return;
        var note = notes.GetNote(noteIndex);
        // Counts for any cleared normal note, whatever its timing; the counts below need perfect
        // timing.
        if (note.IsNormalNote) StatsHelper.Increment(ZelkApiStats.match_notes);
        if (!state.timingAccuracy.IsPerfect()) return;
        // Drums are asked first, so a note that fits both kinds adds one beat and no tap.
        if (note.IsAnyDrumType) StatsHelper.Increment(ZelkApiStats.perfect_beats);
        else if (note.IsColoredNoteToHit) StatsHelper.Increment(ZelkApiStats.perfect_taps);
    }
}
