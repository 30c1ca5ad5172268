namespace Zelk.Rendering;

/// <summary>
/// The picture that lies on the track: one column a player, the wheel at its lower edge and the horizon at its upper
/// one. Plays that share a picture share one of these.
/// </summary>
public sealed partial class TrackRenderingState
{
    public const int TrackTextureHeight = 1024;

    /// <summary>Of one player's column, in units of the picture.</summary>
    public const int TrackTextureWidth = 256;

    private const int UsualScreenHeight = 1080;

    private static readonly ObjectPool<TrackRenderingState> Pool = new(
        static () => new TrackRenderingState(), onRelease: static state => state.ClearTrackTexture());

    private readonly Dictionary<Material, InstanceBuffer> _buffersForMaterials = [];

    public Mat4 View { get; private set; }

    public Mat4 Projection { get; private set; }

    public RenderTexture? TrackTexture { get; private set; }

    /// <summary>Half the size, soft: what glows round the marks.</summary>
    public RenderTexture? TrackTextureBlur { get; private set; }

    public RenderTexture? TrackTextureBlurDoubleBuffer { get; private set; }

    /// <summary>In pixels; 0 while there is none.</summary>
    public int FinalTrackTextureWidth { get; private set; }

    public int FinalTrackTextureHeight { get; private set; }

    public int PlayerCount { get; private set; } = 1;

    public InstanceBuffer ColoredInstances { get; } = new();

    public bool HasTrackTexture => TrackTexture != null;

    /// <summary>Of quads that fade towards the horizon.</summary>
    public InstanceBuffer WheelLineInstances { get; } = new();

    public Dictionary<Material, InstanceBuffer> BuffersForMaterials => _buffersForMaterials;

    public static TrackRenderingState Get() => Pool.Get();

    public static void Release(ref TrackRenderingState? state)
    {
        if (state != null) Pool.Release(state);
        state = null;
    }

    public void EnsureTrackTexture(PlayState playState) =>
        EnsureTrackTexture(Math.Max((playState.TrackDataSetup?.PlayerOverrides).GetLengthOrZero(), 1));

    /// <summary>Makes the textures when the screen or the number of players asks for others.</summary>
    public void EnsureTrackTexture(int playerCount)
    {
        PlayerCount = playerCount;
        var height = GetHeightFor(Window.Height);
        var width = height * PlayerCount * TrackTextureWidth / TrackTextureHeight;
        // Four full columns would be too much for a small card.
        if (PlayerCount == 4) (width, height) = (width / 2, height / 2);
        if (width == FinalTrackTextureWidth && height == FinalTrackTextureHeight) return;

        ClearTrackTexture();
        (FinalTrackTextureWidth, FinalTrackTextureHeight) = (width, height);
        TrackTexture = new RenderTexture(width, height);
        TrackTextureBlur = new RenderTexture(width / 2, height / 2);
        TrackTextureBlurDoubleBuffer = new RenderTexture(width / 2, height / 2);
        foreach (var texture in new[] { TrackTexture, TrackTextureBlur, TrackTextureBlurDoubleBuffer }) texture.MakeReady();
        const float Half = TrackTextureHeight / 2f, HalfColumn = TrackTextureWidth / 2f;
        View = Mat4.TRS(new Vector3(0f, -Half, -100f), Quaternion.Identity, Vector3.One);
        Projection = Mat4.Ortho(-HalfColumn, (PlayerCount - 0.5f) * TrackTextureWidth, -Half, Half, 0f, 200f);
    }

    public void ClearTrackTexture()
    {
        FinalTrackTextureWidth = FinalTrackTextureHeight = 0;
        EngineObject.DestroyNow(TrackTexture);
        EngineObject.DestroyNow(TrackTextureBlur);
        EngineObject.DestroyNow(TrackTextureBlurDoubleBuffer);
        TrackTexture = TrackTextureBlur = TrackTextureBlurDoubleBuffer = null;
    }

    public InstanceBuffer GetBufferForMaterial(Material material)
    {
        if (!_buffersForMaterials.TryGetValue(material, out var buffer))
            _buffersForMaterials[material] = buffer = new InstanceBuffer();
        return buffer;
    }

    /// <summary>When the range of a section begins and ends, and how long it is, in seconds.</summary>
    public static Vector4 GetTimeRegionParams(TrackTickRange range)
    {
        var (start, end) = (range.min.ToSecondsFloat(), range.max.ToSecondsFloat());
        return new Vector4(start, end, end - start, 0f);
    }

    /// <summary>The power of two that lies nearest to the screen's height, and the higher one when both are as near.</summary>
    private static int GetHeightFor(int screenHeight)
    {
        var wanted = Math.Max(((float)screenHeight * TrackTextureHeight / UsualScreenHeight).RoundToInt(), TrackTextureHeight);
        var above = (int)BitOperations.RoundUpToPowerOf2((uint)wanted);
        return wanted - above / 2 < above - wanted ? above / 2 : above;
    }
}
