namespace Zelk.Backgrounds;

/// <summary>The colouring of ground and sky.</summary>
[StoredType("FacetedGroundSettings")]
public partial class FacetedGroundSettings : LoadingHandleDataAsset
{
    public Color editorColor = new(1f, 0f, 1f);
    public float heightScale = 1f;
    public float heightScale2 = 1f;
    public float heightOffset = -1f;

    /// <summary>
    /// How far the ground sinks or rises beside the track: by how much, from which distance, to which.
    /// </summary>
    public Vector3 heightOffsetForDistanceRange;
    public Vector2 heightMapSpeed;
    public Vector2 AmplitudeMapSpeed;
    public Texture? heightMap;
    public Texture? matCap;
    public Texture? matCap2;
    public Texture? spectrumColouring;
    public Texture? skyboxTexture;
    public Color skyboxColor = Color.White;
    public Clip? lightingAnimation;
    public LightingSettings lighting;

    /// <summary>What stands in the world may follow it.</summary>
    public MusicFullness fullness = MusicFullness.Calm;

    internal IEnumerable<Texture> Pictures =>
        new[] { heightMap, matCap, matCap2, spectrumColouring, skyboxTexture }.OfType<Texture>().Distinct();

    public static Vector3 DefaultHeightOffsetForDistanceRange =>
        BackgroundSystem.Settings.Alive()?.DefaultHeightOffsetForDistanceRange ??
            BackgroundSystemSettings.UsualHeightOffset;
}
