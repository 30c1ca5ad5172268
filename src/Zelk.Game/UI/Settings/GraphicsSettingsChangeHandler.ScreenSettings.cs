namespace Zelk.UI;

public sealed partial class GraphicsSettingsChangeHandler
{
    /// <summary>60 Hz are the same, whether they are told as 60/1 or as 120/2.</summary>
    public static bool ResolutionsEqual(Resolution a, Resolution b) =>
        a.Width == b.Width && a.Height == b.Height && RatesEqual(a.RefreshRate, b.RefreshRate);

    private static bool RatesEqual(RefreshRate a, RefreshRate b) =>
        a.Denominator == 0 == (b.Denominator == 0) && (ulong)a.Numerator * b.Denominator == (ulong)b.Numerator * a.Denominator;

    /// <summary>How the game fills the screen.</summary>
    public readonly record struct ScreenSettings(WindowMode screenMode, Resolution resolution)
    {
        /// <summary>What the window really does.</summary>
        public static ScreenSettings Current => new(
            Window.Mode == WindowMode.MaximisedWindow ? WindowMode.Windowed : Window.Mode,
            new Resolution(Window.Width, Window.Height, Display.Current.RefreshRate));

        public bool Equals(ScreenSettings other) =>
            screenMode == other.screenMode && ResolutionsEqual(resolution, other.resolution);

        public override int GetHashCode() => HashCode.Combine(screenMode, resolution.Width, resolution.Height);
    }
}
