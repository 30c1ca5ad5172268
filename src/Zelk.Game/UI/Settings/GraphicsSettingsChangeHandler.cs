/*
 * Shows the stored frame rate limit and the window's present state, and passes changed settings on
 * to GraphicsSystem. OnEnable fills the options; from then on OnUpdate compares the window with
 * what was last shown and fills the screen options again when they differ. The limit is written to
 * the settings store as it is chosen, and OnUpdate picks it up there.
 */
namespace Zelk.UI;

/// <summary>
/// The options of the screen. Mode, size and rate are chosen together and applied with a button; the others take effect
/// as soon as they are chosen.
/// </summary>
public sealed partial class GraphicsSettingsChangeHandler : Behaviour
{
    /// <summary>
    /// The position here is the index of the mode option, so texts and choices both depend on this
    /// order.
    /// </summary>
    public static readonly WindowMode[] ScreenModeLookup =
        [WindowMode.ExclusiveFullScreen, WindowMode.FullScreenWindow, WindowMode.Windowed];

    /// <summary>Frames a second; the last one is no limit.</summary>
    private static readonly int[] s_framerateLimitOptions = [30, 60, 75, 90, 100, 120, 144, 165, 240, 360, 500, 1000, 0];

    public ZuNavigableOptionMultiChoice? screenModeOption, screenSizeOption, refreshRateOption, frameRateLimitOption;
    public ZuNavigableButton? applyResolutionButton;

    [NotStored] private ChangeChecker<int> _vsyncValue, _targetFramerate, _bufferingFrameCount;

    public static IntRange FramerateLimitRange => new(0, s_framerateLimitOptions.Length);

    private static GraphicsSettingsDataStore? Settings => GraphicsSettingsDataStore.Instance;

    public static string GetScreenModeText(int index) => ScreenModeLookup.GetElementOrDefault(index) switch
    {
        WindowMode.ExclusiveFullScreen => "ScreenWindowModeExclusiveFullscreen",
        WindowMode.FullScreenWindow => "ScreenWindowModeBorderlessWindow",
        WindowMode.Windowed => "ScreenWindowModeWindowed",
        _ => "",
    };

    /// <summary>
    /// The last index is told by word, because its stored value is 0.
    /// </summary>
    public static string GetFramerateLimitText(int index) => index < s_framerateLimitOptions.Length - 1
        ? StringUtils.GetTextForNumberBelow1000(s_framerateLimitOptions.GetClampedElementOrDefault(index))
        : "Unlimited";

    public static void SetFramerateLimit(int index) =>
        Settings?.TargetFrameRate.SetValue(s_framerateLimitOptions.GetClampedElementOrDefault(index));

    protected override void OnCreated()
    {
        applyResolutionButton.RegisterOnClick(ApplyResolutionPressed);
        if (!frameRateLimitOption.IsAlive()) return;
        var resetter = frameRateLimitOption.SceneObject.Add<ZuOptionValueResetter>();
        resetter.valueName = nameof(GraphicsSettingsDataStore.TargetFrameRate);
        // A reset changes the stored value behind the option's back, so the option has to be
        // filled again.
        resetter.onSetToDefaults += ShowFramerateLimit;
    }

    protected override void OnEnable()
    {
        ShowFramerateLimit();
        ShowScreen(ScreenSettings.Current);
    }

    protected override void OnUpdate()
    {
        // The player may also drag the window.
        if (_shownScreen != ScreenSettings.Current) ShowScreen(ScreenSettings.Current);
        // These three watch the store rather than the options, so a value changed by a reset takes
        // effect too.
        if (_vsyncValue.CheckChanged((Settings?.Vsync).GetValue())) GraphicsSystem.UpdateVsyncCount();
        if (_targetFramerate.CheckChanged((Settings?.TargetFrameRate).GetValue())) GraphicsSystem.UpdateTargetFramerate();
        if (_bufferingFrameCount.CheckChanged((Settings?.BufferingFrameCount).GetValue())) GraphicsSystem.UpdateBufferingFrameCount();
    }

    private void ShowFramerateLimit()
    {
        if (!frameRateLimitOption.IsAlive()) return;
        var stored = (Settings?.TargetFrameRate).GetValue();
        // A stored limit that is not in the list shows as its nearest: 70 gives 75. On a tie the
        // earlier one stays, so 95 gives 90. A stored 0 matches the last entry exactly.
        var closest = 0;
        for (var i = 1; i < s_framerateLimitOptions.Length; i++)
            if (Math.Abs(s_framerateLimitOptions[i] - stored) < Math.Abs(s_framerateLimitOptions[closest] - stored)) closest = i;
        frameRateLimitOption.SetCallbacksAndValue(closest, new(static () => FramerateLimitRange, GetFramerateLimitText, null, SetFramerateLimit));
    }
}
