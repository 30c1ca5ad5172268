namespace Zelk.UI;

/// <summary>Words that tell some objects apart.</summary>
public static class Tags
{
    /// <summary>Catches pointers behind a menu and shows nothing.</summary>
    public const string InvisibleBacking = nameof(InvisibleBacking);

    /// <summary>Only wanted in a headset.</summary>
    public const string XRBacking = nameof(XRBacking);

    public static bool Compare(string tag, SceneObject? o) => o.IsAlive() && o.Tag == tag;
}
