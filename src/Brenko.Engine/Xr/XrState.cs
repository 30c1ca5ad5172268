namespace Brenko.Engine;

public enum XrState
{
    Off,

    /// <summary>The programs of the headset may take many seconds to start.</summary>
    Starting,
    Running,

    /// <summary>It wants no pictures for a while, mostly because it was taken off, and goes on by itself.</summary>
    Resting,
}
