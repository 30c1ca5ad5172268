namespace Zelk.Backgrounds;

/// <summary>Something in a background that moves with the track.</summary>
public class BackgroundBehaviour : Behaviour
{
    /// <summary>What has to be loaded before it can run. The caller disposes the block.</summary>
    public virtual ListPool<AssetReference>.OnDemandBlock GetDependantAssets(PlayableTrackDataHandle handle) => default;
}
