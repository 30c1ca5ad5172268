/*
 * Dresses one player's wheel and track in the equipped items and undresses them when the play
 * ends. CreateVisuals gathers the ids of what is worn, and LoadVisuals goes on only if they differ
 * from _loadedConfig. It then fetches the ship, builds wheel and track if no wheel is alive, and
 * lays the items' replacements over them. UnloadVisuals puts the originals back and forgets the
 * config, while wheel and track stay for the next play.
 */
namespace Zelk.Rendering;

/// <summary>The wheel and the track that the player has equipped.</summary>
public partial class PlayStateContainer
{
    /// <summary>What is worn.</summary>
    private readonly record struct VisualsConfig(WheelVisualConfigId Wheel, TrackSkinConfigId TrackSkin,
        TrackEdgeConfigId TrackEdge, TrackEdgeMaterialConfigId TrackEdgeMaterial, AltSettings Alt);

    /// <summary>
    /// Null while nothing is worn: before the first load and after UnloadVisuals.
    /// </summary>
    [NotStored] private VisualsConfig? _loadedConfig;
    /// <summary>
    /// The template is kept beside the ship made from it, because the pool takes both when the ship
    /// goes back.
    /// </summary>
    [NotStored] private SceneObject? _trackerShipTemplate, _trackerShipInstance;

    /// <summary>Which variants of the items a player has chosen.</summary>
    public readonly record struct AltSettings(int WheelAlt, int Wedge0Alt, int Wedge1Alt, string Constraint)
    {
        public static readonly AltSettings Default = new(0, 0, 0, "");

        public static AltSettings GetCurrent(PlayerProfileStore? profile)
        {
            if (profile is null) return Default;
            // Each wedge has one bit, the lowest for Wedge0Alt and the next for Wedge1Alt. A
            // stored 2 gives 0 and 1, a stored 3 gives 1 and 1; higher bits are ignored.
            var wedges = (uint)profile.WedgeVisualAlt.GetValue();
            // Any value above zero counts as 1.
            var wheel = profile.WheelVisualAlt.GetValue() > 0 ? 1 : 0;
            return new AltSettings(wheel, (int)(wedges & 1), (int)(wedges >> 1 & 1),
                profile.WheelMaterialAlt?.Value ?? "");
        }
    }

    /// <summary>
    /// Every frame: shows what the player wears when it has changed, or has come only now. Previews in menus show the
    /// bare wheel.
    /// </summary>
    public void CreateVisuals()
    {
        // While the play, the item system or its settings are missing, nothing is recorded, so a
        // later frame tries again.
        if (PlayState is not { } playState || ItemSystem.Instance is not { } items ||
            ItemSystem.Settings is not { } settings) return;
        var profile = playState.playerIndex;
        LoadVisuals(playState.PreviewState == PreviewState.Preview
            ? new VisualsConfig(settings.emptyWheel.GetConfigId(), items.TrackSkins.Default.GetConfigId(),
                items.TrackEdges.Default.GetConfigId(), default, AltSettings.Default)
            : new VisualsConfig(GetWorn(items.Wheels, profile).GetConfigId(), GetWorn(items.TrackSkins, profile).GetConfigId(),
                GetWorn(items.TrackEdges, profile).GetConfigId(), GetWorn(items.TrackEdgeMaterials, profile).GetConfigId(),
                AltSettings.GetCurrent(PlayerProfileStore.GetProfile(profile))));
    }

    /// <summary>
    /// Until the equipped item is loaded this gives the default one. Once it has loaded, its id
    /// takes the default's place in the config, which then differs from _loadedConfig and makes
    /// LoadVisuals run again.
    /// </summary>
    private static T? GetWorn<T>(ItemSystem.Configs<T> items, int profile) where T : IdentifiableConfigBase =>
        items.GetConfigOrDefaultIfNotLoaded(items.GetEquippedOrDefault(profile, null).GetIdOrDefault());

    private void LoadVisuals(in VisualsConfig config)
    {
        // Records compare field by field, so a frame in which no item and no variant has changed
        // ends here.
        if (_loadedConfig == config || ItemSystem.Instance is not { } items || ItemSystem.Settings is not { } settings)
            return;
        _loadedConfig = config;
        LoadTrackerShip();
        // The wheel may be there already, from an earlier play or from BuildPart, which builds it
        // ahead of time.
        if (!WheelVisuals.IsAlive()) BuildVisuals();
        Hide(beatTouchesVisualQuad);
        Hide(wheelTouchesVisualQuad);
        Hide(pauseButtonVisualQuad);

        if (SplineRenderer.IsAlive())
            SplineRenderer.splineMaterialOverride =
                items.TrackSkins.GetConfigOrDefaultIfNotLoaded(config.TrackSkin.id)?.material.GetLoadedAsset();
        // Needs the wheel built above, as the replacements are laid on its parts.
        WearItems(items, config);
        if (Hud.IsAlive()) Hud.WheelOffset = items.Wheels.GetConfigOrDefaultIfNotLoaded(config.Wheel.id)?.hudOffset ?? 0f;
        // Comes after building and wearing, so that objects made just now below this container get
        // the player's mask too.
        AssignRenderLayer(Transform, RenderingLayerMask);
        WheelVisuals.Alive()?.OnAssetsReplaced();

        static void Hide(MeshRenderer? guide)
        {
            if (guide.IsAlive()) guide.Enabled = false;
        }
    }

    /// <summary>
    /// Runs from LoadVisuals during a play, or from BuildPart while the container has none. Without
    /// settings or a wheel center it builds nothing.
    /// </summary>
    private void BuildVisuals()
    {
        if (ItemSystem.Settings is not { } settings || wheelCenter.Alive() is not { } center) return;
        // With the center switched off, what is made below it stays inactive until Initialise has
        // run; the center comes back on as the last step.
        center.SceneObject.SetActive(false);
        var skin = settings.trackSkinTemplate.TryGetLoadedAsset(out var skinTemplate)
            ? SceneObject.Instantiate(skinTemplate, center)
            : null;
        // Inactive objects must be searched too, since everything below the center is switched off
        // at this point.
        SplineRenderer = skin?.FindInDescendants<SplineRenderer>(inactiveToo: true);
        var wheel = settings.wheelVisualsTemplate.TryGetLoadedAsset(out var wheelTemplate)
            ? SceneObject.Instantiate(wheelTemplate, center)
            : null;
        WheelVisuals = wheel?.FindInDescendants<WheelVisuals>(inactiveToo: true);
        if (WheelVisuals is { } visuals)
        {
            // Wedges are made only if the template brought none, and before Initialise.
            if (visuals.WedgeMeshes.Count == 0) visuals.CreateWedges(settings.wheelWedgeTemplate.GetLoadedAsset());
            holdNoteEdgeStrips.Alive()?.Initialise();
            visuals.Initialise(this);
            // GetContainer set the strips up before this Initialise when the wheel is built during
            // a play, so it is done again here. Built ahead, there is no play yet, and
            // GetContainer does it later.
            if (PlayState is { } playState) holdNoteEdgeStrips.Alive()?.SetupForPlayState(playState);
        }
        skin?.SetActive(true);
        wheel?.SetActive(true);
        center.SceneObject.SetActive(true);
    }

    /// <summary>The material of the edges goes before their shape, and that before the wheel.</summary>
    private void WearItems(ItemSystem items, in VisualsConfig config)
    {
        using var borrowed = ListPool<AssetReplacement>.GetBorrowBlock();
        var replacements = borrowed.List;
        var edge = items.TrackEdges.GetConfigOrDefaultIfNotLoaded(config.TrackEdge.id);
        // What an edge material replaces depends on the edge it is worn with, so the edge's id
        // goes in as well.
        AssetReplacementSet.AddAssetReplacements(items.TrackEdgeMaterials.GetConfig(config.TrackEdgeMaterial.id).Alive()
            ?.GetReplacement(config.TrackEdge), replacements, null);
        AssetReplacementSet.AddAssetReplacements(edge?.replacementsSet, replacements, config.Alt.Constraint);
        AssetReplacementSet.AddAssetReplacements(
            items.Wheels.GetConfigOrDefaultIfNotLoaded(config.Wheel.id)?.replacementsSet, replacements,
            config.Alt.Constraint);
        // Packs add their wheel materials last, and only those whose awardsVisualAlternate equals
        // the constraint the player has chosen.
        foreach (var pack in AssetBundleSystem.LoadedPacks)
            if (pack.Config!.awardsVisualAlternate == config.Alt.Constraint)
                foreach (var replacement in pack.Config.WheelMaterials) AssetReplacementSet.Add(replacement, replacements, isChosen: true);

        foreach (var parts in WheelVisuals.Alive()?.AllReplaceableObjects ?? [])
        {
            // A part outside any wedge follows the wheel's variant; one inside follows its
            // wedge's. With a wheel at 1 and wedges at 0 and 1, a part in a NoteA wedge gets 0,
            // one in a wedge of another type 1, and the rest 1.
            parts.activeAlt = parts.SceneObject.FindInAncestors<WheelWedgeColorApplier>() is not { } wedge
                ? config.Alt.WheelAlt
                : wedge.wedgeColorType == NoteColorType.NoteA ? config.Alt.Wedge0Alt : config.Alt.Wedge1Alt;
            parts.ApplyReplacements(replacements);
        }
    }

    /// <summary>What was built stays for the next play; only the items are taken off.</summary>
    private void UnloadVisuals()
    {
        // The originals return below, so the next play has to dress the wheel again even if it
        // wears the same items.
        _loadedConfig = null;
        if (WheelVisuals.Alive() is { } visuals)
        {
            foreach (var parts in visuals.AllReplaceableObjects) parts.ApplyOriginals();
            visuals.OnAssetsReplaced();
        }
        if (ZelkPrePooler.Instance is { } pooler && _trackerShipInstance.IsAlive())
            pooler.ReturnToPool(_trackerShipTemplate, _trackerShipInstance);
        else Destroy(_trackerShipInstance);
        _trackerShipTemplate = _trackerShipInstance = null;
    }

    /// <summary>
    /// Called on every change of items, but a ship that is alive is kept. Unlike the wheel it is
    /// given back after each play, so the next one fetches it anew.
    /// </summary>
    private void LoadTrackerShip()
    {
        if (_trackerShipInstance.IsAlive() || !trackerShipContainer.IsAlive()) return;
        _trackerShipTemplate = BuildSettingsAsset.Instance.Alive()?.trackerShipTemplate.Alive();
        if (_trackerShipTemplate is not { } template) return;
        _trackerShipInstance = ZelkPrePooler.Instance is { } pooler
            ? pooler.GetPooledInstance(template, trackerShipContainer)
            : SceneObject.Instantiate(template, trackerShipContainer);
        _trackerShipInstance?.SetActive(true);
    }
}
