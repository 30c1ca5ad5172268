/*
 * Works out which asset takes the place of a template, by key and through the track data handle.
 * The version without arguments looks it up for the section where the layer's background starts,
 * or section 0 without a layer; GetDependantAssets uses the other one to name what has to be
 * loaded.
 */
namespace Zelk.Backgrounds;

/// <summary>Places copies of a template, which a song may replace by its key.</summary>
public abstract class BackgroundBehaviourWithTemplate : BackgroundBehaviour
{
    public SceneObjectAssetReference? template;

    /// <summary>Without one, the object's name stands in.</summary>
    public string replacementKey = "";

    /// <summary>
    /// Kept from the first reading on: later changes to the key or the name have no effect.
    /// </summary>
    private string? _resolvedReplacementKey;

    public string ResolvedReplacementKey => _resolvedReplacementKey ??= replacementKey != "" ? replacementKey : Name;

    public SceneObjectAssetReference? GetResolvedTemplate() => PlayableTrackDataHandle.GetResolvedTemplate(
        template, ResolvedReplacementKey, BackgroundLayer.Alive()?.LoadedBackground.startSection ?? 0);

    public SceneObjectAssetReference? GetResolvedTemplate(PlayableTrackDataHandle? handle) =>
        handle.GetResolvedTemplate(template, ResolvedReplacementKey);

    public override ListPool<AssetReference>.OnDemandBlock GetDependantAssets(PlayableTrackDataHandle handle)
    {
        var needed = ListPool<AssetReference>.OnDemand;
        if (GetResolvedTemplate(handle) is { } resolved && resolved.HasAsset()) needed.Add(resolved);
        return needed;
    }
}
