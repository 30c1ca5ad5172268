namespace Brenko.Utility;

/// <summary>What a desktop answers where phones differ.</summary>
public static class PlatformUtils
{
    public static bool IsTablet() => false;

    /// <summary>The part of the screen that nothing covers: all of it.</summary>
    public static Rect GetRelativeSafeArea() => new(0, 0, 1, 1);
}
