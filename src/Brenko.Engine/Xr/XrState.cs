namespace Brenko.Engine;

public enum XrState
{
    Off,

    /// <summary>The programs of the headset may take many seconds to start.</summary>
    Starting,
    Running,
}
