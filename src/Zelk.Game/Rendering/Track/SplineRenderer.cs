/*
 * Draws the track by setting the bones of ready-made strips along the path, every frame anew.
 * OnCreated sets up the main strip, a darkening renderer that shares its mesh and bones, and a
 * second strip that covers hidden parts. UpdateSpline then rebuilds the meshes if needed, turns
 * the visible distance into a span of seconds, places both strips within it, fills the property
 * block and shows the renderers. The points of the main strip are also kept in a GPU buffer for
 * shaders. Pattern scrolling depends on the tick remembered from the last call.
 */
using Zelk.Gameplay;

namespace Zelk.Rendering;

/// <summary>
/// One player's track: a strip along the path from the wheel to the horizon, on which the track texture lies. It is part
/// of the track's skin.
/// </summary>
public sealed partial class SplineRenderer : Component
{
    /// <summary>How much of the path is seen ahead.</summary>
    public const float Length = 3f;

    /// <summary>
    /// Rows of both strips, which makes 16 segments between them.
    /// </summary>
    private const int Bones = 17;
    private const int BehindTrack = -1;

    public Material? tickMaterial;
    public Mesh? strongTickMesh;
    public Mesh? weakTickMesh;

    /// <summary>The track's profile: what lies at z = 0 is repeated along the track.</summary>
    public Mesh? trackCrossSectionMesh;
    public Material? trackObstructerMaterial;
    /// <summary>
    /// Must be at least 1, because the arc divides by it.
    /// </summary>
    public int faceSubdivisions = 10;
    public Material? splineMaterial;
    public Material? splineBackingDarkener;

    /// <summary>Along the edges; it flashes when little health is left.</summary>
    public MeshRenderer? edgeSpectrumStrip;

    /// <summary>The equipped skin. It only lends its pattern.</summary>
    [NotStored] public Material? splineMaterialOverride;
    [NotStored] public BonedMeshStrip? bonedMesheStrip;
    [NotStored] public SkinnedMeshRenderer? splineBackingDarkenerRenderer;
    [NotStored] public BonedMeshStrip? trackObstructerMeshStrip;
    [NotStored] private ComputeArray<OrientedPoint>? _splinePoints;
    [NotStored] private readonly PropertyBlock _splinePropertyBlock = new();
    [NotStored] private readonly PropertyBlock _spectrumPropertyBlock = new();
    [NotStored] private float _currentPatternMapY;
    [NotStored] private TrackTick _tickWas;

    private static readonly int TrackTextureId = ShaderIds.Of("_TrackTexture");
    private static readonly int TrackMaskTextureId = ShaderIds.Of("_TrackMaskTexture");
    private static readonly int TrackTextureStId = ShaderIds.Of("_TrackTexture_ST");
    /// <summary>
    /// Gets the same column as the track texture, so that the mask stays aligned with it.
    /// </summary>
    private static readonly int TrackMaskTextureStId = ShaderIds.Of("_TrackMaskTexture_ST");
    private static readonly int TrackRenderRangeId = ShaderIds.Of("_TrackRenderRange");
    private static readonly int PatternMapId = ShaderIds.Of("_PatternMap");
    private static readonly int PatternMapStId = ShaderIds.Of("_PatternMap_ST");
    private static readonly int PatternParamsId = ShaderIds.Of("_PatternParams");
    private static readonly int PatternOpacityId = ShaderIds.Of("_PatternOpacity");
    private static readonly int EdgeColorId = ShaderIds.Of("_EdgeColor");
    private static readonly int AlphaId = ShaderIds.Of("_Alpha");
    private static readonly int FlashAmountId = ShaderIds.Of("_FlashAmount");

    /// <summary>The path's points under the strip, for shaders that bend things along it.</summary>
    public GpuBuffer? SplinePointsBuffer => _splinePoints?.buffer;

    /// <summary>Once a frame for each play that is drawn.</summary>
    public void UpdateSpline(PlayState playState)
    {
        // Comes before anything is shown, since a rebuild disables the renderers and replaces the
        // bones; the calls to Show below enable them again in the same frame.
        UpdateMeshBuffers();
        if (bonedMesheStrip is not { } strip) return;
        var spline = playState.TrackData?.Spline;
        var time = playState.CurrentTrackTick.ToSeconds();
        // Seconds from now until the path has covered Length more distance. The faster the track
        // moves, the shorter this span is.
        var span = spline.GetTimeForTraveledDistance(spline.GetTraveledDistanceForTime(time) + Length) - time;
        PlaceStrip(strip, spline, playState, time, span);
        PlaceObstructer(spline, playState, time, span);
        FillBlock(playState);
        Show(strip.skinnedMeshRenderer, splineMaterial, _splinePropertyBlock);
        Show(splineBackingDarkenerRenderer, splineBackingDarkener, null);
        if (edgeSpectrumStrip.Alive() is not { } edge) return;
        var flash = playState.GetHurtFlashAmount();
        _spectrumPropertyBlock.SetFloat(FlashAmountId, flash);
        edge.SetBlock(_spectrumPropertyBlock);
        // Without a flash the edge is not drawn at all.
        edge.Enabled = flash > 0f;
    }

    protected override void OnCreated()
    {
        // A strip that is already there means the setup was done, and a second run would add the
        // side objects again.
        if (bonedMesheStrip.IsAlive()) return;
        var main = SceneObject.GetOrAdd<BonedMeshStrip>();
        // Set before the strip is built, because the number of points decides how many bones and
        // rows it gets.
        main.points = Bones;
        var parent = main.Transform.Parent ?? main.Transform;
        splineBackingDarkenerRenderer = AddBeside(parent, "SplineBackingDarkenerRenderer").GetOrAdd<SkinnedMeshRenderer>();
        // Both stand at the same place: without an order, rounding would say which of them covers the other.
        splineBackingDarkenerRenderer.SortingOrder = BehindTrack;
        // Has to be known before the build, as CreatePoints is what hands over the mesh and bones.
        main.copyToSkinnedMeshRenderer = splineBackingDarkenerRenderer;
        trackObstructerMeshStrip = AddBeside(parent, "Track Obstructer").GetOrAdd<BonedMeshStrip>();
        trackObstructerMeshStrip.points = Bones;
        // Stays off until PlaceObstructer finds a range to hide.
        trackObstructerMeshStrip.SceneObject.SetActive(false);
        bonedMesheStrip = main;
        // The side objects may be siblings, which this loop does not reach; AddBeside gives them
        // the layer itself.
        foreach (var below in Transform.AllChildrenTransformsRecursive()) below!.SceneObject.Layer = Layers.Track;
        SceneObject.Layer = Layers.Track;
    }

    /// <summary>
    /// Builds the strip with the track's profile before the first UpdateSpline.
    /// </summary>
    protected override void OnStart() => UpdateMeshBuffers();

    /// <summary>
    /// The GPU buffer behind the points belongs to this component and must be released with it.
    /// </summary>
    protected override void OnDestroy() => _splinePoints?.Dispose();

    private static SceneObject AddBeside(Transform parent, string name)
    {
        var added = new SceneObject(name) { Layer = Layers.Track };
        added.Transform.SetParent(parent, keepWorld: false);
        return added;
    }

    private static void Show(SkinnedMeshRenderer? renderer, Material? material, PropertyBlock? block)
    {
        if (!renderer.IsAlive()) return;
        renderer.SharedMaterial = material;
        renderer.SetBlock(block);
        // With no living material the renderer is switched off.
        renderer.Enabled = material.IsAlive();
    }

    private void PlaceStrip(BonedMeshStrip strip, SplineTrackData? spline, PlayState playState, double time, double span)
    {
        var bones = strip.TransformPoints;
        // Made once with the size of the first bone array; the number of bones is constant, so it
        // fits later frames too.
        _splinePoints ??= new ComputeArray<OrientedPoint>(bones.Length);
        // The first bone stands at the current time and the last at the end of the span: 1.6
        // seconds over 17 bones gives steps of 0.1.
        var step = span / (bones.Length - 1);
        for (var i = 0; i < bones.Length; i++)
        {
            var point = spline.GetPoint(time + step * i, playState);
            bones[i].SetPose(point.position, point.rotation);
            _splinePoints[i] = point;
        }
        // Sends the points to the GPU once all of them are set.
        _splinePoints.UpdateChangedData();
    }

    /// <summary>Some kinds of play hide a part of the track.</summary>
    private void PlaceObstructer(SplineTrackData? spline, PlayState playState, double time, double span)
    {
        if (!trackObstructerMeshStrip.IsAlive()) return;
        // The range is in fractions of the visible span. Without modifiers it is empty, and the
        // strip is turned off.
        var hidden = playState.modifiers?.TrackObstructorRange(playState) ?? default;
        var (min, max) = (hidden.min, hidden.max);
        trackObstructerMeshStrip.SceneObject.SetActive(max > min);
        if (max <= min) return;
        var bones = trackObstructerMeshStrip.TransformPoints;
        for (var i = 0; i < bones.Length; i++)
        {
            // All bones are spread over the hidden part alone: from 0.5 to 1 of a span of 1.6
            // seconds, the first stands 0.8 seconds ahead, the middle one 1.2 and the last 1.6.
            var point = spline.GetPoint(time + (min + (max - min) * i / (bones.Length - 1)) * span, playState);
            bones[i].SetPose(point.position, point.rotation);
        }
    }

    private void FillBlock(PlayState playState)
    {
        var block = _splinePropertyBlock;
        var settings = playState.Settings;
        var texture = playState.ShouldRenderWheelOnly() ? null : playState.Container.Alive()?.TrackRenderingState;
        block.SetTexture(TrackTextureId, texture?.TrackTexture ?? Texture.Black);
        block.SetTexture(TrackMaskTextureId, texture?.TrackTextureBlur ?? Texture.Black);
        // At least one, as the column is found by dividing by it; without a shared texture there
        // is a single column.
        var players = Math.Max(texture?.PlayerCount ?? 1, 1);
        // Scale in x and y, then offset. The players share one texture side by side: of 4, the one
        // with index 2 gets a width of 0.25 starting at 0.5.
        var column = new Vector4(1f / players, 1f, (float)playState.playerIndex / players, 0f);
        block.SetVector(TrackTextureStId, column);
        block.SetVector(TrackMaskTextureStId, column);
        if (playState.WheelVisuals is { } wheel) block.SetVector(TrackRenderRangeId, new Vector4(wheel.TrackRenderRange, 0f, 0f));

        var skin = splineMaterialOverride.Alive() ?? splineMaterial;
        // The edge colour comes from the tick material, which a skin can replace through
        // ReplaceAsset, and is set only if that material has one.
        if (tickMaterial.Alive() is { } edges && edges.Has(EdgeColorId)) block.SetVector(EdgeColorId, edges.GetVector(EdgeColorId));
        // Tiling and x offset are those of the skin; the y offset is replaced by the scrolled one.
        block.SetVector(PatternMapStId, ScrollPattern(playState, skin?.GetVector(PatternMapStId) ?? new Vector4(1f, 1f, 0f, 0f)));
        block.SetTexture(PatternMapId, skin?.GetTexture(PatternMapId) ?? Texture.Black);
        block.SetFloat(PatternOpacityId, skin?.GetFloat(PatternOpacityId) ?? 0f);
        // The shadow setting is turned round: 30 percent is passed on as 0.7.
        block.SetVector(PatternParamsId, new Vector4(1f - Percent(settings.TrackSkinNoteShadow),
            GetHueCycle(settings.TrackSkinHueCycleStyle), Percent(settings.TrackSkinSaturation), Percent(settings.TrackSkinOpacity)));
        block.SetFloat(AlphaId, Percent(settings.TrackOpacity));
    }

    private Vector4 ScrollPattern(PlayState playState, Vector4 tiling)
    {
        var passed = (playState.CurrentTrackTick - _tickWas).ToSecondsFloat();
        // Remembered even when there is no lead-in, so that the pattern does not catch up on the
        // missed time in one jump later.
        _tickWas = playState.CurrentTrackTick;
        // As fast as the notes, which are on their way for so long.
        var leadIn = playState.LeadInTicks.ToSecondsFloat();
        // With a tiling of 4 and a lead-in of 2 seconds, 0.1 seconds move the pattern by 0.2. When
        // the track goes back, so does the pattern, and the wrap keeps the offset within one
        // repeat.
        if (leadIn > 0f) _currentPatternMapY = (_currentPatternMapY + passed * tiling.Y / leadIn).Repeat(1f);
        return tiling with { W = _currentPatternMapY };
    }

    private static float GetHueCycle(int style)
    {
        const float Width = 0.25f, Still = 0.5f;
        var time = TimeReactiveObjectSystem.Payload;
        // Style 1 takes four bars for a cycle, 2 takes one bar and 3 one beat; other styles rest
        // at the middle, which gives a shift of 0.
        var phase = style switch
        {
            1 => (time.Bar * 0.25f).Repeat(1f),
            2 => time.Bar.Repeat(1f),
            3 => time.Beat.Repeat(1f),
            _ => Still,
        };
        // Falls and rises evenly, so there is no jump where the phase wraps: 0.125 at phase 0,
        // 0.0625 at 0.25, 0 at 0.5 and back up to 0.125.
        return MathF.Abs(phase - Still) * Width;
    }

    /// <summary>
    /// Settings outside 0 to 100 are held at the ends, so 150 gives 1.
    /// </summary>
    private static float Percent(int value) => (value / 100f).Clamp01();
}
