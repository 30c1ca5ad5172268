/*
 * Handles the life of one GPU buffer for a derived class: CreateComputeBuffer makes it, publishes
 * it under the global name if there is one, and lists its owner in ActiveBuffers;
 * DestroyCommandBuffer undoes all three.
 */
namespace Zelk.Rendering;

/// <summary>Owns a buffer that shaders read, which may be there for all of them under a name.</summary>
public abstract class ComputeBufferReference : IDisposable
{
    private static readonly List<ComputeBufferReference> ActiveBuffers = [];

    /// <summary>
    /// 0 means that there is no global name.
    /// </summary>
    private readonly int _globalBufferNameId;
    private GpuBuffer? _buffer;

    static ComputeBufferReference() => StaticState.OnReset(DisposeAllBuffers);

    protected ComputeBufferReference(string? propertyName) => _globalBufferNameId = ShaderIds.Of(propertyName);

    protected GpuBuffer? CurrentBuffer => _buffer;

    /// <summary>When the game ends, in reverse order of creation.</summary>
    public static void DisposeAllBuffers()
    {
        // Ends because DestroyCommandBuffer takes its owner off the list.
        while (ActiveBuffers.Count > 0)
            ActiveBuffers[^1].DestroyCommandBuffer();
    }

    public void Dispose()
    {
        DestroyCommandBuffer();
        GC.SuppressFinalize(this);
    }

    /// <summary>
    /// Call it only while CurrentBuffer is null: it overwrites the field without destroying what
    /// was there.
    /// </summary>
    protected GpuBuffer CreateComputeBuffer(int stride)
    {
        _buffer = new GpuBuffer(stride);
        if (_globalBufferNameId != 0)
            ShaderGlobals.SetBuffer(_globalBufferNameId, _buffer);
        ActiveBuffers.Add(this);
        return _buffer;
    }

    protected void DestroyCommandBuffer()
    {
        if (_buffer is null)
            return;
        // The name is released first, so that it doesn't point to a destroyed buffer.
        if (_globalBufferNameId != 0)
            ShaderGlobals.SetBuffer(_globalBufferNameId, null);
        EngineObject.DestroyNow(_buffer);
        _buffer = null;
        ActiveBuffers.Remove(this);
    }
}
