namespace Brenko.Engine;

/// <summary>A node's place in the output.</summary>
public interface IAudioAttachment
{
    bool IsLive { get; }

    /// <summary>When this returns, the node's mix is not running and never will again.</summary>
    void End();
}
