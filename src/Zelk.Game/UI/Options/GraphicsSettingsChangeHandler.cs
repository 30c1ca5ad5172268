namespace Zelk.UI;

/// <summary>The options of the screen: which choices there are, what they are called, and what becomes of them.</summary>
public partial class GraphicsSettingsChangeHandler : Behaviour
{
    public static readonly WindowMode[] ScreenModeLookup =
        [WindowMode.ExclusiveFullScreen, WindowMode.FullScreenWindow, WindowMode.Windowed];

    /// <summary>Frames a second; the last one is no limit.</summary>
    private static readonly int[] s_framerateLimitOptions = [30, 60, 75, 90, 100, 120, 144, 165, 240, 360, 500, 1000, 0];

    public static IntRange FramerateLimitRange => new(0, s_framerateLimitOptions.Length);

    public static string GetScreenModeText(int index) => ScreenModeLookup.GetElementOrDefault(index) switch
    {
        WindowMode.ExclusiveFullScreen => "ScreenWindowModeExclusiveFullscreen",
        WindowMode.FullScreenWindow => "ScreenWindowModeBorderlessWindow",
        WindowMode.Windowed => "ScreenWindowModeWindowed",
        _ => "",
    };

    public static string GetFramerateLimitText(int index) => index < s_framerateLimitOptions.Length - 1
        ? StringUtils.GetTextForNumberBelow1000(s_framerateLimitOptions.GetClampedElementOrDefault(index))
        : "Unlimited";

    public static void SetFramerateLimit(int index) => GraphicsSettingsDataStore.Instance?.TargetFrameRate.SetValue(
        s_framerateLimitOptions.GetClampedElementOrDefault(index));

    /// <summary>60 Hz are the same, whether they are told as 60/1 or as 120/2.</summary>
    public static bool ResolutionsEqual(Resolution a, Resolution b)
    {
        var (rate, other) = (a.RefreshRate, b.RefreshRate);
        return a.Width == b.Width && a.Height == b.Height && rate.Denominator == 0 == (other.Denominator == 0) &&
            (ulong)rate.Numerator * other.Denominator == (ulong)other.Numerator * rate.Denominator;
    }

    /// <summary>How the game fills the screen.</summary>
    public readonly record struct ScreenSettings(WindowMode screenMode, Resolution resolution)
    {
        public bool Equals(ScreenSettings other) =>
            screenMode == other.screenMode && ResolutionsEqual(resolution, other.resolution);

        public override int GetHashCode() => HashCode.Combine(screenMode, resolution.Width, resolution.Height);
    }
}
