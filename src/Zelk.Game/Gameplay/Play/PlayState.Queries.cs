/*
 * Answers questions about the play by following two chains: from the loaded track to its setup,
 * and from currentTrackDataSection to the score state and its notes. TrackData keeps the track
 * once it is found; the others follow the chains again on each read, so they change as soon as the
 * section does. Where a link is missing, the figures fall back to 0, null or a default, which lets
 * them be read while the track loads.
 */
namespace Zelk.Gameplay;

/// <summary>What follows from the track, its setup and the notes of the current section.</summary>
public sealed partial class PlayState
{
    /// <summary>The track with this player's notes; null while it loads.</summary>
    public PlayableTrackData? TrackData =>
        _trackData ??= _handle.IsLoaded() ? _handle.GetDataForPlayerIndex(playerIndex) : null;

    public PlayableTrackDataSetup? TrackDataSetup => TrackData?.Setup;

    /// <summary>
    /// A default value until the track is there, so what is read from it before then says nothing
    /// about the real setup.
    /// </summary>
    public SetupParameters SetupParameters => TrackDataSetup?.SetupParameters ?? default;

    public PreviewState PreviewState => SetupParameters.previewState;

    /// <summary>
    /// Calibration counts as a preview here, though HusIsVisible hides nothing for it.
    /// </summary>
    public bool IsPreview => PreviewState != PreviewState.NotPreview;

    public bool IsInPracticeMode => SetupParameters.playType == PlayType.Practice;

    public bool HusIsVisible => PreviewState != PreviewState.Preview;

    /// <summary>The track stands still under a player in a headset.</summary>
    public bool KeepConstantSplinePosition => IsPreview && SetupParameters.isXR;

    public bool IsLocalMultiplayer => (TrackDataSetup?.PlayerOverrides).GetLengthOrZero() > 1;

    /// <summary>What this player's settings say of play.</summary>
    public PlaySettings Settings => PlaySettings.OfPlayer(playerIndex);

    /// <summary>Who plays here; none for somebody who plays alone.</summary>
    public ActivePlayer? ActivePlayer =>
        IsLocalMultiplayer ? (LocalMultiplayerSystem.Instance?.ActivePlayers).GetElementOrDefault(playerIndex) : null;

    /// <summary>Whose controllers turn the wheel; -1 for everybody's.</summary>
    public int ControllerPlayerId => ActivePlayer?.controllerId ?? -1;

    public bool AllowSplineRealignment => modifiers?.AllowSplineRealignment() ?? false;

    public TrackInfoAssetReference? TrackInfoRef => TrackData.GetInfoRefForFirstSegment();

    /// <summary>
    /// An index without a section gives a default one, whose missing track data makes
    /// CurrentDifficulty Unknown.
    /// </summary>
    public PlayableTrackDataSection CurrentTrackDataSection =>
        (TrackData?.TrackDataSections).GetElementOrDefault(currentTrackDataSection);

    public Chart.TrackData.DifficultyType CurrentDifficulty =>
        CurrentTrackDataSection.trackData.Alive()?.difficultyType ?? Chart.TrackData.DifficultyType.Unknown;

    /// <summary>
    /// Null until EnsureBuffersAreSizedCorrectly has run for this section.
    /// </summary>
    public ScoreState? ScoreState => _scoreStates.GetElementOrDefault(currentTrackDataSection);

    /// <summary>
    /// Taken from the score state, not from the track, so that notes and score always belong
    /// together.
    /// </summary>
    public PlayableNoteData? NoteData => ScoreState?.noteData;

    public int Combo => ScoreState?.Combo ?? 0;

    public int MaxCombo => ScoreState?.MaxCombo ?? 0;

    public int TotalScore => ScoreState?.TotalScore ?? 0;

    public int TotalBaseScore => ScoreState?.TotalBaseScore ?? 0;

    public FullComboState FullComboState => ScoreState?.FullComboState ?? FullComboState.None;

    public int Multiplier => ScoreState?.ExtrapolatedScoreLookup.Multiplier ?? 0;

    public bool DiedInOnlineMode => ScoreState?.DiedInOnlineMode ?? false;

    public PlayableNoteData.DerivedTotals MaxPossibleScoreState => IsEndless ? GetMostOfPieces() : NoteData?.maxScoreState ?? default;

    public bool Completed => playStateStatus is PlayStateStatus.Success or PlayStateStatus.Failure;

    /// <summary>
    /// Relies on the order of the enum: every status after Preparing counts as started.
    /// </summary>
    public bool HasStartedPlaying => playStateStatus > PlayStateStatus.Preparing;

    /// <summary>
    /// Health is asked too, because a play that cannot fail may reach its end with none left.
    /// </summary>
    public bool CompletedWithoutFailing => playStateStatus == PlayStateStatus.Success && Health > 0;

    /// <summary>
    /// A score equal to the old best is not new. The old best is the one handed to Start.
    /// </summary>
    public bool IsNewBest => !IsEndless && TotalScore > topScoreWas;

    public bool ShouldCountToStats => !IsInPracticeMode && !IsPreview && !SetupParameters.editMode;

    /// <summary>The health may run out without ending the play.</summary>
    public bool NoFailMode =>
        !IsEndless && (IsLocalMultiplayer || Settings.NoFailMode);

    /// <summary>
    /// False while the track loads, as no type equals Song then. NoFailMode is not part of it, so
    /// callers have to ask for that as well.
    /// </summary>
    public bool GetAllowFailureForPlayState() =>
        GameplayVariables.Instance.allowFailure && DebugOptions.AllowFailure && !SetupParameters.editMode &&
        !IsInPracticeMode && !IsPreview && TrackData?.TrackType == TrackType.Song;
}
