using Silk.NET.OpenGL;

namespace Brenko.Engine;

/// <summary>Keeps the graphics card from falling too many pictures behind.</summary>
internal sealed class FrameQueue(GL gl)
{
    /// <summary>In nanoseconds: a card that hangs must not hang the game for good.</summary>
    private const ulong LongestWait = 500_000_000;

    private readonly Queue<nint> _fences = [];

    /// <summary>After each picture: waits until no more than these are still to be drawn.</summary>
    /// <param name="most">0 for any number.</param>
    public void Limit(int most)
    {
        if (most > 0) _fences.Enqueue(gl.FenceSync(SyncCondition.SyncGpuCommandsComplete, SyncBehaviorFlags.None));
        while (_fences.Count > Math.Max(most, 0))
        {
            var fence = _fences.Dequeue();
            if (most > 0) gl.ClientWaitSync(fence, SyncObjectMask.Bit, LongestWait);
            gl.DeleteSync(fence);
        }
    }
}
