/*
 * Copies the point of the wheel or the tracker ship to its own transform, on activation and again
 * in each late update, so that it need not wait for the first one.
 */
namespace Zelk.Backgrounds;

/// <summary>Stays with the wheel, or with what flies ahead of it.</summary>
public sealed class PositionRelativeToWorldObject : BackgroundBehaviour
{
    public WorldObjectType worldObjectType;

    /// <summary>
    /// None, or a value not listed, gives the default point.
    /// </summary>
    public OrientedPoint GetWorldObjectPoint() => worldObjectType switch
    {
        WorldObjectType.Wheel => new OrientedPoint(PlayState?.WheelVisuals?.Transform),
        WorldObjectType.TrackerShip => new OrientedPoint(PlayState?.Container.Alive()?.trackerShipContainer),
        _ => default,
    };

    protected override void OnActivatingBackgroundAsset() => UpdateTransform();

    protected override void OnLateUpdate() => UpdateTransform();

    private void UpdateTransform() => Transform.SetWorldOrientedPoint(GetWorldObjectPoint());
}
