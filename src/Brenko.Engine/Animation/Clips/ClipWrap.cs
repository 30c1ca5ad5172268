namespace Brenko.Engine;

/// <summary>What a clip shows past its end.</summary>
public enum ClipWrap
{
    /// <summary>As the clip itself says.</summary>
    Default,
    Hold,
    Loop,
    PingPong,
}
