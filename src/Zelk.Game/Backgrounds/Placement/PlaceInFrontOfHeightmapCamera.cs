/*
 * Keeps its object where the active ground mesh of its layer reports the place before the camera,
 * and on the height map layer; without a ground it stays where it was.
 */
namespace Zelk.Backgrounds;

/// <summary>Is painted on the ground where the player is, and seen nowhere else.</summary>
public sealed class PlaceInFrontOfHeightmapCamera : BackgroundBehaviour
{
    protected override void OnFirstActivatingBackgroundAsset() =>
        SetLayer(Transform, BackgroundLayer.Alive()?.HeightMapLayer ?? Layers.HeightMap);

    protected override void OnUpdate()
    {
        if (FacetedGroundMesh.GetActiveInstanceForLayer(BackgroundLayer) is { } ground)
            Transform.Position = ground.GetPositionInFromOfCamera();
    }

    private static void SetLayer(Transform transform, int layer)
    {
        // A layer is not passed on to children, so each is set.
        transform.SceneObject.Layer = layer;
        for (var i = 0; i < transform.ChildCount; i++) SetLayer(transform.GetChild(i), layer);
    }
}
