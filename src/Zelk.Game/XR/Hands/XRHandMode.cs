namespace Zelk.XR;

/// <summary>What a hand is for.</summary>
public enum XRHandMode
{
    None = 0,
    UI = 1,
    WheelMove = 2,
    Beat = 3,

    /// <summary>Shares its number with <see cref="UI"/>: a hand that points at menus finds out the rest by itself.</summary>
    Auto = UI,
}
