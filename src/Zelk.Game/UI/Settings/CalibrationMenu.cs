namespace Zelk.UI;

/// <summary>
/// Measures how late the game reaches the player, and they the game. They take the preview and tap: first with notes that
/// come in silence, then with music that has no notes. By how much they are off on average, the game corrects itself.
/// </summary>
public sealed partial class CalibrationMenu : Behaviour
{
    private const int ByEye = 0, ByEar = 1;

    /// <summary>Ten seconds of them are enough for an average.</summary>
    private const int TapsOfRun = 16;

    /// <summary>By how many milliseconds people tap before the beat.</summary>
    private const int MostAnticipation = 100;

    /// <summary>Whoever taps on must not answer the question that follows.</summary>
    private const float SecondsToStopTapping = 1.2f;

    public ZuNavigableOptionMultiChoice_IntValue? audioLatencyPicker, inputOffsetPicker;
    public ZuNavigableOptionMultiChoice? trackSpeedOverride;
    public ZuNavigable? byEyeButton, byEarButton;

    /// <summary>Beside the preview while the player has it: what to do, and how far they are.</summary>
    public SceneObject? runDisplay;
    public TranslatedText? runText;
    public DotCollectionGraphic? runProgress;

    [NotStored] private State _state;
    [NotStored] private IGameController? _firstController;
    [NotStored] private int _knownInputOffset;
    [NotStored] private bool _isWaitingForPreview;

    static CalibrationMenu() => StaticState.OnReset(static () => Instance = null);

    private struct State
    {
        public int notesHit;

        /// <summary>In ticks.</summary>
        public long totalOffset;

        /// <summary>When the last tap was made.</summary>
        public double completeAt;

        public readonly decimal AverageMilliseconds => totalOffset / (notesHit * (decimal)Note.TicksPerMillisecond);
    }

    /// <summary>The first one stays.</summary>
    public static CalibrationMenu? Instance { get => field.Alive(); private set; }

    public static bool IsOpen => Instance is { IsActiveAndEnabled: true };

    public static PlayState? CalibrationPlayState =>
        TrackPreviewHelper.CurrentPreviewPlayState is { PreviewState: PreviewState.Calibration } preview ? preview : null;

    private static IIntValue? PracticeType => PlayerSettingsData.Instance?.CalibrationPracticeType;

    private static IIntValue? AudioLatency => TrackPlaybackSystem.Instance?.GetLatencyValue();

    public void MeasureByEye() => ActivatePractice(ByEye);

    public void MeasureByEar() => ActivatePractice(ByEar);

    protected override void OnCreated() => Instance ??= this;

    protected override void OnEnable()
    {
        FollowStoredValues();
        TrackSpeeds.SetupOption(trackSpeedOverride);
        if (ZuCustomiseMenu.Instance is { } menu) menu.onPreviewUserControlledChanged += OnPreviewUserControlledChanged;
    }

    protected override void OnDisable()
    {
        if (ZuCustomiseMenu.Instance is { } menu) menu.onPreviewUserControlledChanged -= OnPreviewUserControlledChanged;
        _isWaitingForPreview = false;
        ResetRun();
        runDisplay.SetActiveIfNeeded(false);
    }

    protected override void OnUpdate()
    {
        FollowStoredValues();
        TrackSpeeds.CheckForChanges();
        if (CalibrationPlayState is not { } preview || ZuCustomiseMenu.Instance is not { } menu) return;
        if (_isWaitingForPreview && menu.ActivePlayState == preview)
        {
            _isWaitingForPreview = false;
            menu.ActivatePreviewUserControl();
        }
        if (!menu.PreviewHasUserControl) return;
        if (_state.notesHit < TapsOfRun) CountTap(preview);
        else if (Clock.UnscaledNow > _state.completeAt + SecondsToStopTapping) menu.PreviewHasUserControl = false;
    }

    private void ActivatePractice(int type)
    {
        PracticeType.SetValue(type);
        // Whoever is quick presses before the track is loaded.
        _isWaitingForPreview = true;
    }

    /// <summary>What is edited here for one device holds for all.</summary>
    private void FollowStoredValues()
    {
        if (audioLatencyPicker.IsAlive()) audioLatencyPicker.ValueName = AudioLatency?.Key ?? "AudioLatency";
        if (InputMapping.AllControllers.GetFirstElementOrDefault() is not { } first) return;
        var offset = first.GetTimeOffsetInTicks();
        if (Utils.SetIfDifferent(ref _firstController, first))
        {
            _knownInputOffset = offset;
            if (inputOffsetPicker.IsAlive()) inputOffsetPicker.ValueName = first.GetTimeOffsetInTicksPlayerValue()?.Key;
        }
        else if (Utils.UpdateValue(ref _knownInputOffset, offset)) GameControllerCalibrationExtensions.ShareTimeOffsetInTicks(offset);
    }

    private void CountTap(PlayState preview)
    {
        ref var taps = ref preview.wheelState.inputState.wheelTap;
        if (!taps.usedTapThisFrame || taps.usedTapWithOffset == null || taps.usedTapForNoteIndex < 0 ||
            preview.ScoreState.GetNoteState(taps.usedTapForNoteIndex).tickOffset is not { } offset) return;
        _state.notesHit++;
        _state.totalOffset += PracticeType.GetValue() == ByEar ? FindHeardNote(preview.NoteData!, taps.usedTapForNoteIndex, offset) : offset;
        _state.completeAt = Clock.UnscaledNow;
        ShowRun();
        if (_state.notesHit == TapsOfRun && runText.IsAlive()) runText.Translation = "Calibration_Done";
    }

    /// <summary>
    /// The knocks sound alike, and headphones may be later than half the way to the next one. But no sound is heard before
    /// it is made: that tells which knock the player means.
    /// </summary>
    private static int FindHeardNote(PlayableNoteData notes, int note, int offset)
    {
        var next = Math.Min(note + 1, notes.noteCount - 1);
        var distance = (int)(long)(notes.GetNote(next).tick - notes.GetNote(next - 1).tick);
        var earliest = -(AudioLatency.GetValue() + MostAnticipation) * Note.TicksPerMillisecond;
        return earliest + (offset - earliest).Repeat(distance);
    }

    private void OnPreviewUserControlledChanged(bool isUserControlled)
    {
        var isByEar = PracticeType.GetValue() == ByEar;
        runDisplay.SetActiveIfNeeded(isUserControlled);
        if (!isUserControlled)
        {
            (isByEar ? byEarButton : byEyeButton).Alive()?.BecomeSelected();
            if (_state.notesHit >= 2 && CalibrationPlayState != null) Propose(isByEar);
            // Nobody wants to hear the knocking any longer.
            PracticeType.SetValue(ByEye);
            return;
        }
        ResetRun();
        if (runText.IsAlive()) runText.Translation = isByEar ? "Calibration_ByEarExplain" : "Calibration_ByEyeExplain";
        if (CalibrationPlayState is not { } preview) return;
        preview.SetMusicPlaybackTime(0);
        preview.ClearNoteStates();
    }

    private void ResetRun()
    {
        _state = default;
        ShowRun();
    }

    private void ShowRun()
    {
        if (runProgress.IsAlive()) (runProgress.NumDots, runProgress.SelectedDot) = (TapsOfRun + 1, _state.notesHit);
        if (ZuCustomiseMenu.Instance is not { } menu) return;
        menu.averageAccuracyContainer.SetActiveIfNeeded(_state.notesHit > 0);
        if (_state.notesHit > 0 && menu.averageAccuracyText.IsAlive())
            menu.averageAccuracyText.StringParam1 = _state.AverageMilliseconds.ToString("0.0", App.PlayerCulture);
    }
}
