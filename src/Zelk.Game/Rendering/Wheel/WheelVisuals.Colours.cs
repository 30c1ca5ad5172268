/*
 * Gives the wheel's effects the colours of the current profile and tells the wheel's materials
 * where to end. UpdateParticleColors stores the profile number first and then hands each effect to
 * Apply, which colours it and all systems below it. UpdateRendererClipPlanes turns two transforms
 * into plane vectors and writes them to the materials that support clipping. That list is gathered
 * on demand and emptied by OnAssetsReplaced, so it is gathered again after parts have changed.
 */
namespace Zelk.Rendering;

/// <summary>Effects have the player's own colours, and end where the coloured part of the wheel ends.</summary>
public sealed partial class WheelVisuals
{
    private const string ClipKeyword = "_CLIP_PLANE_TWO_PLANES";

    /// <summary>Distances behind the planes over which the wheel fades out.</summary>
    private const float Fade = -0.35f, FadeOfNeighbours = -0.05f;

    private static readonly int ClipPlaneMinId = ShaderIds.Of("_ClipPlaneMin");
    private static readonly int ClipPlaneMaxId = ShaderIds.Of("_ClipPlaneMax");
    private static readonly int ClipFadeRangeId = ShaderIds.Of("_ClipFadeRange");

    [NotStored] private readonly List<Material> _clippableMaterials = [];
    [NotStored] private ObjectNameCache _particleNameCache;
    /// <summary>
    /// Starts at -1, which no profile from 0 up equals, so the first comparison in
    /// UpdateSpinTargets leads to a recolouring.
    /// </summary>
    [NotStored] private int _colorProfileInUse = -1;

    public void UpdateRendererClipPlanes()
    {
        if (!minClipTransform.IsAlive() || !maxClipTransform.IsAlive()) return;
        // An empty list means not yet gathered. Where no renderer has the keyword it stays empty,
        // and the search runs again at the next call.
        if (_clippableMaterials.Count == 0)
            foreach (var renderer in _renderers)
                if (renderer.SharedMaterial.Alive() is { } shared && shared.IsKeywordEnabled(ClipKeyword))
                    _clippableMaterials.Add(renderer.Material);

        Vector4 min = PlaneOf(minClipTransform), max = PlaneOf(maxClipTransform);
        var hasNeighbours = ParentContainer?.PlayState is { IsLocalMultiplayer: true };
        // Without a container or a play state there are no neighbours, and the wider fade of -0.35
        // is used.
        var fade = new Vector4(hasNeighbours ? FadeOfNeighbours : Fade, 0f, 0f, 0f);
        foreach (var material in _clippableMaterials)
        {
            material.SetVector(ClipPlaneMinId, min);
            material.SetVector(ClipPlaneMaxId, max);
            material.SetVector(ClipFadeRangeId, fade);
        }

        static Vector4 PlaneOf(Transform at)
        {
            var normal = Rotation.Normalize(at.Forward);
            // The fourth number makes the dot product with a point plus w zero on the plane and
            // positive in front of it. A transform at x = 2 that faces along +X gives (1, 0, 0,
            // -2); a point at x = 3 then yields 1, on the forward side.
            return new Vector4(normal, -Vector3.Dot(normal, at.Position));
        }
    }

    /// <summary>Items have changed the parts of the wheel.</summary>
    public void OnAssetsReplaced()
    {
        // The materials gathered so far belong to the replaced parts; the next
        // UpdateRendererClipPlanes goes through the renderers again.
        _clippableMaterials.Clear();
        foreach (var wedge in WedgeMeshes) wedge.ColorApplier?.OnAssetsReplaced();
        // A wheel without wedges has no coloured part that could end.
        var first = WedgeMeshes.GetFirstElementOrDefault()?.ColorApplier.Alive()?.SceneObject;
        var hasWedges = first?.FindInDescendants<MeshFilter>(inactiveToo: true)?.SharedMesh.IsAlive() ?? false;
        minClipTransform.Alive()?.SceneObject.SetActive(hasWedges);
        maxClipTransform.Alive()?.SceneObject.SetActive(hasWedges);
    }

    /// <summary>
    /// Both arguments are ignored: a change to one colour recolours every effect, with the profile
    /// read from the settings again.
    /// </summary>
    private void HandleOnNoteColorChanged(NoteColorType type, int profile) => UpdateParticleColors();

    private void UpdateParticleColors()
    {
        // Must be set before the first Apply, which reads it for each replacement. Without a play
        // state, profile 0 is used.
        _colorProfileInUse = ParentContainer?.PlayState?.Settings.ColorProfile ?? 0;
        foreach (var effect in ColoredEffects)
        {
            Apply(effect.a, NoteColorType.NoteA);
            Apply(effect.b, NoteColorType.NoteB);
        }
        Apply(spinTapConfirmLeft, NoteColorType.SpinLeft);
        Apply(spinTapConfirmRight, NoteColorType.SpinRight);
        foreach (var system in spinLeftBurstSystems.systems) Apply(system, NoteColorType.SpinLeft);
        foreach (var system in spinLeftSustainSystems.systems) Apply(system, NoteColorType.SpinLeft);
        foreach (var system in spinRightBurstSystems.systems) Apply(system, NoteColorType.SpinRight);
        foreach (var system in spinRightSustainSystems.systems) Apply(system, NoteColorType.SpinRight);
        foreach (var system in (ReadOnlySpan<ParticleSystem?>)
            [scratchParticleSystemLeft, scratchParticleSystemRight, scratchParticleSystemMiddle, scratchConfirm])
            Apply(system, NoteColorType.Scratch);
        foreach (var system in beatTapSystems.systems) Apply(system, NoteColorType.Beat);
        Apply(drumHitSystem, NoteColorType.Beat);
        Apply(drumHitHoldErrorParticle, NoteColorType.Beat);
        Apply(drumHitHoldReleasedSuccessParticle, NoteColorType.Beat);
        foreach (var system in BeatHoldParticleEffectSystems) Apply(system, NoteColorType.Beat);
        // Index 1 is NoteA and 0 is NoteB, the same order in which ColoredParticle picks between a
        // and b.
        foreach (var system in HoldSustainParticles[1]) Apply(system, NoteColorType.NoteA);
        foreach (var system in HoldSustainParticles[0]) Apply(system, NoteColorType.NoteB);
        ParentContainer?.holdNoteEdgeStrips.Alive()?.UpdateColors(this, ref _particleNameCache, _colorProfileInUse);
    }

    private void Apply(ParticleSystem? system, NoteColorType type)
    {
        if (!system.IsAlive()) return;
        ColorSystem.ReplaceParticleColours(ref _particleNameCache, system, type, _colorProfileInUse);
        // Systems nested below get the same colour. They are reached only through a living parent
        // system, because a missing one has already returned.
        foreach (var below in system.Transform.AllChildrenTransformsRecursive())
            if (below!.Get<ParticleSystem>() is { } part)
                ColorSystem.ReplaceParticleColours(ref _particleNameCache, part, type, _colorProfileInUse);
    }
}
