/*
 * Shows a track in the customise menu and hands its controls to the player and back. UpdatePreview
 * picks track and chart, UpdatePreviewControl decides when control ends, and
 * UpdatePracticeTimeline moves the timeline towards the present state. Whether the player has
 * control is kept in the play state of the preview, not here; the setter of PreviewHasUserControl
 * writes it. CheckPreviewControlChange compares it with the last known value and tells listeners.
 */
namespace Zelk.UI;

/// <summary>The track beside the settings, and who plays it.</summary>
public sealed partial class ZuCustomiseMenu
{
    private const float AutoPracticeSeconds = 0.5f;
    private const float TimelineFriction = 0.7f, LongestFrame = 1f / 30f, Near = 0.001f;

    private static readonly ZelkCommands[] LeavingCommands =
        [ZelkCommands.Pause, ZelkCommands.Context, ZelkCommands.Cancel, ZelkCommands.Exit, ZelkCommands.Up, ZelkCommands.Down];

    /// <summary>What is left of <see cref="PracticeModeState.Auto"/>, in seconds.</summary>
    [NotStored] public float previewPracticeModeTimer;

    [NotStored] private TrackPreviewCameraHandle? _trackPreviewHandle;
    [NotStored] private float? _currentPracticeInOutValue;
    /// <summary>
    /// Null until the first check, so that this one raises the event even when nobody has control.
    /// </summary>
    [NotStored] private bool? _wasPreviewUserControlled;

    public event Action<bool>? onPreviewUserControlledChanged;

    public enum PracticeModeState
    {
        Regular = 0,

        /// <summary>The player pressed the button with a finger.</summary>
        TouchButton = 1,

        /// <summary>The player touched the preview, and has it until they let go.</summary>
        Auto = 2,
    }

    [field: NotStored] public PracticeModeState CurrentPracticeMode { get; set; }

    /// <summary>The preview, while it is this menu's.</summary>
    public PlayState? ActivePlayState =>
        _trackPreviewHandle.Alive()?.PreviewHandle is { } wanted && TrackPreviewHelper.WantedPreviewHandle == wanted &&
        TrackPreviewHelper.CurrentPreviewPlayState is { } preview && preview.Handle == wanted ? preview : null;

    /// <summary>
    /// False while this menu has no active preview. Setting it then changes nothing, so read it
    /// again after setting instead of relying on the value given.
    /// </summary>
    public bool PreviewHasUserControl
    {
        get => ActivePlayState is { AllowUserControl: true };
        set
        {
            if (ActivePlayState is { } preview) preview.AllowUserControl = value;
            CheckPreviewControlChange();
        }
    }

    private static bool IsCalibrating => GameStates.ActiveGameStateMatchesName(StateNames.CustomiseCalibration) != null;

    /// <summary>
    /// Switches control on or off. The mode goes back to Regular after the switch, and only then
    /// may NoticeFinger make it TouchButton.
    /// </summary>
    public void ActivatePreviewUserControl()
    {
        UIUtils.SelectedObject = null;
        previewPracticeModeTimer = 0f;
        PreviewHasUserControl = !PreviewHasUserControl;
        CurrentPracticeMode = PracticeModeState.Regular;
        if (!IsCalibrating && PreviewHasUserControl) NoticeFinger();
    }

    /// <summary>
    /// Gives control for half a second; a further call starts the time anew. It runs down only in
    /// mode Auto, which is not set here.
    /// </summary>
    public void StartPracticeModeTimer()
    {
        previewPracticeModeTimer = AutoPracticeSeconds;
        PreviewHasUserControl = true;
    }

    private void UpdatePreview()
    {
        if (!previewRenderer.IsAlive()) return;
        var isCalibrating = IsCalibrating;
        // A closed menu asks for no track, and the handle is still told so below.
        var track = ShouldBeOpen
            ? TrackListSystem.UtilityTrackList.Alive()?.GetTrackById(isCalibrating ? TrackList.CALIBRATION_ID : TrackList.COLORPREVIEW_ID)
            : null;
        // Calibration, or no note type in use, takes the easy chart; otherwise the note type
        // decides, as Scratch leads to Expert.
        var difficulty = isCalibrating || OverrideTrackPreviewOnSelect.GetActiveNoteType() is not { } noteType
            ? TrackData.DifficultyType.Easy
            : GetDifficultyFor(noteType);
        _trackPreviewHandle ??= previewRenderer.SceneObject.GetOrAdd<TrackPreviewCameraHandle>();
        _trackPreviewHandle.SetFromMetadataAndDifficulty(new SetupParameters
        {
            previewState = isCalibrating ? PreviewState.Calibration : PreviewState.CustomisePreview,
            isXR = XRSystem.Connected,
        }, track, difficulty);
        // The preview may have changed without the setter, so the check is needed here too.
        CheckPreviewControlChange();
    }

    /// <summary>The chart of the preview that has most notes of this kind.</summary>
    private static TrackData.DifficultyType GetDifficultyFor(NoteColorType colour) => colour switch
    {
        NoteColorType.Beat => TrackData.DifficultyType.Hard,
        NoteColorType.Scratch => TrackData.DifficultyType.Expert,
        NoteColorType.SpinLeft or NoteColorType.SpinRight or NoteColorType.Ancillary => TrackData.DifficultyType.Normal,
        _ => TrackData.DifficultyType.Easy,
    };

    private void UpdatePreviewControl()
    {
        // Kept for the whole method: if control ends below, navigation events still stay off and
        // the button still looks selected for this frame.
        var isPlaying = PreviewHasUserControl;
        if (isPlaying && CurrentPracticeMode == PracticeModeState.Regular) NoticeFinger();
        // The timer is lowered inside the condition, after the other two tests, so it stands still
        // outside Auto or without control.
        if (isPlaying && CurrentPracticeMode == PracticeModeState.Auto && (previewPracticeModeTimer -= Clock.UnscaledDelta) <= 0f)
            PreviewHasUserControl = false;
        // A drag noted in this frame or the one before takes control away: in frame 100, that is
        // 99 or 100.
        if (CustomScrollRect.LastUsedDragOnFrame >= Clock.Frame - 1 && isPlaying) PreviewHasUserControl = false;
        else if (isPlaying)
        {
            ZuInputModule.Instance?.DisableNavigationEventsThisFrame();
            // A press that has just served as a shortcut must not leave the preview as well.
            if (!ZuNavigable.HasUsedShortcutRecently && WantsToLeavePreview()) ExitButtonPressed();
        }
        if (activatePracticeButton.IsAlive()) activatePracticeButton.forceDisplayAsSelected = isPlaying;
    }

    /// <summary>
    /// The first direct touch is enough: it sets the mode and tells the wheel. Other kinds of touch
    /// are passed over.
    /// </summary>
    private void NoticeFinger()
    {
        foreach (var touch in InputMapping.GetTouches())
        {
            if (touch.type != TouchType.Direct) continue;
            CurrentPracticeMode = PracticeModeState.TouchButton;
            ActivePlayState?.wheelState.UsedTouch(true);
            return;
        }
    }

    /// <summary>A gamepad plays with the same buttons that drive menus.</summary>
    private static bool WantsToLeavePreview()
    {
        foreach (var command in LeavingCommands)
            foreach (var controller in InputMapping.AllControllers)
                if (controller.GetKeyDown(command)) return true;
        return false;
    }

    private void CheckPreviewControlChange()
    {
        var isControlled = PreviewHasUserControl;
        if (_wasPreviewUserControlled == isControlled) return;
        // Stored before the event, so a listener that causes another check does not get the same
        // change twice. The mode is reset only after it, so listeners still see the one that
        // ended.
        _wasPreviewUserControlled = isControlled;
        onPreviewUserControlledChanged?.Invoke(isControlled);
        if (!isControlled) CurrentPracticeMode = PracticeModeState.Regular;
    }

    private void UpdatePracticeTimeline()
    {
        if (!practiceModeTimeline.IsAlive()) return;
        var target = PreviewHasUserControl ? 1f : 0f;
        var friction = MathUtils.GetChangeAmountFromFriction(TimelineFriction, MathF.Min(Clock.UnscaledDelta, LongestFrame));
        // Friction is the share of the distance that stays: at 0.7, a way from 0 to 1 goes to 0.3,
        // then 0.51. Without an earlier value it starts at the target. The frame time is capped,
        // so that a long frame makes no big jump.
        var value = target + friction * ((_currentPracticeInOutValue ?? target) - target);
        // Settling exactly on the target lets the comparison below end the evaluations.
        if (MathF.Abs(value - target) <= Near) value = target;
        if (_currentPracticeInOutValue == value) return;
        _currentPracticeInOutValue = value;
        practiceModeTimeline.Time = value;
        practiceModeTimeline.Evaluate();
    }
}
