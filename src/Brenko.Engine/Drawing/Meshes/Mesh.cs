/*
 * Keeps corner values in one MeshChannel per kind, and all indices in a single list that the parts
 * divide into ranges. Setters change only memory and set _changed; Bind does the upload. Build
 * starts a task, and FinishBuilding, which Bind and the counts and spans call, waits for it and
 * takes over its arrays. Once a built mesh is uploaded, LeaveToCard drops the corner arrays, and
 * Ready reads a channel back when it is asked for. Indices stay in memory throughout.
 */
using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Brenko.Engine;

/// <summary>
/// Corners and the triangles or lines between them, in one or more parts. Seen from the front, triangles run clockwise.
/// Changes reach the graphics card before the next draw.
/// </summary>
public class Mesh : EngineObject, ICardMemory
{
    private const int UvChannels = 4;

    /// <summary>
    /// The first number is the shader's attribute location, the second the floats per corner.
    /// Location 2 must agree with the constant colour that Bind sets.
    /// </summary>
    private readonly MeshChannel _positions = new(0, 3), _normals = new(1, 3), _colors = new(2, 4), _bones = new(7, 1);
    private readonly MeshChannel[] _uvs = [new(3, 4), new(4, 4), new(5, 4), new(6, 4)];
    private readonly List<Part> _parts = [];
    private int[] _indices = [];
    /// <summary>
    /// _indexCapacity counts the indices that the card's buffer has room for, not the length of
    /// _indices.
    /// </summary>
    private int _indexCount, _indexCapacity;
    private Task<MeshData>? _building;
    private GL? _gl;
    private uint _vertexArray, _indexBuffer;
    /// <summary>
    /// _isBuilt stays set after a build was taken over, so later uploads leave the corners to the
    /// card too. _isOnlyOnCard stays true while single channels are read back; only TakeBack for
    /// the whole mesh ends it.
    /// </summary>
    private bool _changed, _isBuilt, _isOnlyOnCard;

    private record struct Part(int First, int Count, MeshTopology Topology);

    public int VertexCount
    {
        get
        {
            FinishBuilding();
            return _positions.Length / 3;
        }
    }

    public int PartCount
    {
        get
        {
            FinishBuilding();
            return _parts.Count;
        }
    }

    /// <summary>What cameras test; set by hand where the shader moves the corners.</summary>
    public Bounds Bounds { get; set; }

    /// <summary>For each bone, from the mesh's space to the bone's, as both stood when they were joined.</summary>
    public Mat4[] BindPoses { get; set; } = [];

    public ReadOnlySpan<Vector3> Vertices => MemoryMarshal.Cast<float, Vector3>(Ready(_positions).Data);

    public ReadOnlySpan<Vector3> Normals => MemoryMarshal.Cast<float, Vector3>(Ready(_normals).Data);

    public ReadOnlySpan<Color> Colors => MemoryMarshal.Cast<float, Color>(Ready(_colors).Data);

    public ReadOnlySpan<int> Indices
    {
        get
        {
            FinishBuilding();
            return _indices.AsSpan(0, _indexCount);
        }
    }

    public ReadOnlySpan<Vector4> GetUvs(int channel) => MemoryMarshal.Cast<float, Vector4>(Ready(_uvs[channel]).Data);

    /// <summary>
    /// Indices is evaluated before _parts, so a pending build is finished before its part is looked
    /// up.
    /// </summary>
    public ReadOnlySpan<int> GetIndices(int part) => Indices.Slice(_parts[part].First, _parts[part].Count);

    public MeshTopology GetTopology(int part) => _parts[part].Topology;

    /// <summary>
    /// Replaces everything by what is built on another thread. Whoever needs the mesh before that is done waits for it. Once it
    /// was drawn, only the card has the corners.
    /// </summary>
    public Mesh Build(Func<MeshData> build)
    {
        _building = Task.Run(build);
        // This also runs after a failed build, but SendBuilt then does nothing; the exception
        // surfaces where FinishBuilding asks for the result.
        _building.ContinueWith(static (_, mesh) => MainThread.Run(((Mesh)mesh!).SendBuilt), this);
        return this;
    }

    public Mesh SetVertices(ReadOnlySpan<Vector3> positions) => Set(_positions, positions);

    public Mesh SetNormals(ReadOnlySpan<Vector3> normals) => Set(_normals, normals);

    public Mesh SetColors(ReadOnlySpan<Color> colors) => Set(_colors, colors);

    public Mesh SetUvs(int channel, ReadOnlySpan<Vector4> uvs) => Set(_uvs[channel], uvs);

    public Mesh SetUvs(int channel, ReadOnlySpan<Vector2> uvs)
    {
        var wide = new Vector4[uvs.Length];
        for (var i = 0; i < uvs.Length; i++) wide[i] = new Vector4(uvs[i], 0f, 0f);
        return Set(_uvs[channel], wide.AsSpan());
    }

    /// <summary>The one bone that each corner follows.</summary>
    public Mesh SetBones(ReadOnlySpan<float> bones) => Set(_bones, bones);

    /// <summary>One part with all of them.</summary>
    public Mesh SetIndices(ReadOnlySpan<int> indices, MeshTopology topology = MeshTopology.Triangles)
    {
        _parts.Clear();
        _indexCount = 0;
        return AddPart(indices, topology);
    }

    public Mesh AddPart(ReadOnlySpan<int> indices, MeshTopology topology = MeshTopology.Triangles)
    {
        // Indices count from the mesh's first corner, not the part's. With an array of 6 that is
        // full, adding 30 makes a part with First 6 and Count 30, and the array grows to 36, since
        // doubling gives only 12.
        _parts.Add(new Part(_indexCount, indices.Length, topology));
        if (_indices.Length < _indexCount + indices.Length)
            Array.Resize(ref _indices, Math.Max(_indexCount + indices.Length, _indices.Length * 2));
        indices.CopyTo(_indices.AsSpan(_indexCount));
        _indexCount += indices.Length;
        _changed = true;
        return this;
    }

    public void Clear()
    {
        Set(_positions, ReadOnlySpan<Vector3>.Empty);
        Set(_normals, ReadOnlySpan<Vector3>.Empty);
        Set(_colors, ReadOnlySpan<Color>.Empty);
        foreach (var channel in _uvs) Set(channel, ReadOnlySpan<Vector4>.Empty);
        // Leaves one empty part rather than none, which FinishBuilding relies on when it writes
        // _parts[0].
        SetIndices([]);
    }

    public Mesh RecalculateBounds()
    {
        if (VertexCount == 0)
        {
            Bounds = default;
            return this;
        }
        Vector3 min = Vertices[0], max = min;
        foreach (var v in Vertices) (min, max) = (Vector3.Min(min, v), Vector3.Max(max, v));
        Bounds = Bounds.MinMax(min, max);
        return this;
    }

    public Mesh RecalculateNormals()
    {
        // VertexCount finishes a pending build, which must happen before _indices and _indexCount
        // are read directly below.
        var normals = new Vector3[VertexCount];
        var corners = Vertices;
        for (var i = 0; i + 2 < _indexCount; i += 3)
        {
            int a = _indices[i], b = _indices[i + 1], c = _indices[i + 2];
            // Kept at full length, which is twice the triangle's area, so larger triangles weigh
            // more at corners that several share.
            var normal = Vector3.Cross(corners[b] - corners[a], corners[c] - corners[a]);
            normals[a] += normal;
            normals[b] += normal;
            normals[c] += normal;
        }
        for (var i = 0; i < normals.Length; i++) normals[i] = Rotation.Normalize(normals[i]);
        return SetNormals(normals);
    }

    internal (PrimitiveType Type, int First, int Count) GetPart(int part)
    {
        FinishBuilding();
        // The unsigned comparison turns away negative numbers too, as -1 becomes 4294967295. The
        // default result has a count of zero.
        if ((uint)part >= (uint)_parts.Count) return default;
        var p = _parts[part];
        return (p.Topology == MeshTopology.Lines ? PrimitiveType.Lines : PrimitiveType.Triangles, p.First, p.Count);
    }

    /// <summary>Sends what has changed and leaves the mesh bound.</summary>
    internal void Bind(GpuDevice device)
    {
        // Must come before _changed is read, since taking over a build sets it.
        FinishBuilding();
        var gl = device.Gl;
        // Names of vertex arrays and buffers are made per context. Zero capacity makes Upload
        // allocate again; the channels notice a new context themselves.
        if (_gl != gl)
        {
            _gl = gl;
            _vertexArray = gl.GenVertexArray();
            _indexBuffer = gl.GenBuffer();
            _indexCapacity = 0;
            _changed = true;
        }
        // Bound before Upload, because the vertex array records the attribute pointers and the
        // index buffer. The constant colour is not recorded there, so it is set on each Bind that
        // needs it.
        device.BindVertexArray(_vertexArray);
        if (_changed)
        {
            Upload(gl);
            if (_isBuilt) LeaveToCard();
        }
        // White, where the mesh has no colours of its own.
        if (!_colors.IsUsed) gl.VertexAttrib4(2, 1f, 1f, 1f, 1f);
    }

    /// <summary>
    /// Needs the context that holds the buffers to be usable still. Afterwards a new context can be
    /// filled from memory.
    /// </summary>
    void ICardMemory.TakeBack()
    {
        _isOnlyOnCard = false;
        foreach (var channel in Channels) channel.TakeBack();
    }

    protected internal override void OnDestroy()
    {
        if (_isOnlyOnCard) CardMemory.Remove(this);
        if (_gl is null || !Window.CanDraw || Window.Gl != _gl) return;
        var device = GpuDevice.Current;
        device.DeleteVertexArray(_vertexArray);
        device.Gl.DeleteBuffer(_indexBuffer);
        foreach (var channel in Channels) channel.Release(device.Gl);
    }

    private MeshChannel[] Channels => [_positions, _normals, _colors, _bones, .. _uvs];

    /// <summary>With its values, wherever they are.</summary>
    private MeshChannel Ready(MeshChannel channel)
    {
        FinishBuilding();
        if (_isOnlyOnCard && Window.CanDraw) channel.TakeBack();
        return channel;
    }

    /// <summary>Large ones take the card some time: best before they are drawn with much else.</summary>
    private void SendBuilt()
    {
        // If Build was called again, the earlier task's continuation finds the newer one here and
        // leaves unless that is done. If a reader has already taken the build over, _building is
        // null.
        if (!IsDestroyed && Window.CanDraw && _building is { IsCompletedSuccessfully: true }) Bind(GpuDevice.Current);
    }

    private void LeaveToCard()
    {
        foreach (var channel in Channels) channel.Forget();
        if (!_isOnlyOnCard) CardMemory.Add(this);
        _isOnlyOnCard = true;
    }

    private void FinishBuilding()
    {
        if (_building is not { } building) return;
        // Cleared before waiting, so a failed build throws once and later calls go on with the
        // previous content.
        _building = null;
        var data = building.GetAwaiter().GetResult();
        Clear();
        _positions.Take(data.Positions);
        _normals.Take(data.NormalValues);
        _colors.Take(data.ColorValues);
        for (var i = 0; i < data.UvValues.Length; i++) _uvs[i].Take(data.UvValues[i]);
        _indices = data.Indices;
        _indexCount = data.Indices.Length;
        _parts[0] = new Part(0, _indexCount, MeshTopology.Triangles);
        _isBuilt = _changed = true;
    }

    private Mesh Set<T>(MeshChannel channel, ReadOnlySpan<T> values) where T : unmanaged
    {
        channel.Set(values);
        _changed = true;
        return this;
    }

    private unsafe void Upload(GL gl)
    {
        _changed = false;
        _positions.Upload(gl);
        _normals.Upload(gl);
        _colors.Upload(gl);
        _bones.Upload(gl);
        for (var i = 0; i < UvChannels; i++) _uvs[i].Upload(gl);
        gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, _indexBuffer);
        fixed (int* first = _indices)
        {
            // The buffer only grows. After 300 indices, 240 overwrite its first 960 bytes, while
            // 360 allocate 1440 anew.
            if (_indexCapacity < _indexCount)
            {
                _indexCapacity = _indexCount;
                gl.BufferData(BufferTargetARB.ElementArrayBuffer, (nuint)(_indexCount * 4), first, BufferUsageARB.DynamicDraw);
            }
            else if (_indexCount > 0) gl.BufferSubData(BufferTargetARB.ElementArrayBuffer, 0, (nuint)(_indexCount * 4), first);
        }
    }
}
