namespace Zelk.Rendering;

/// <summary>
/// In a headset the display stands as far away as the notes at which the player looks, and seems as large as before. Were it
/// nearer, one of them would always be seen double.
/// </summary>
public sealed class DomeHudPlace : Behaviour
{
    /// <summary>In metres from the eyes.</summary>
    private const float HeadsetDistance = 2f;

    [NotStored] private (Vector3 Position, Vector3 Scale)? _inWindow;

    protected override void OnUpdate()
    {
        var (place, scale) = _inWindow ??= (Transform.LocalPosition, Transform.LocalScale);
        if (XRSystem.ActiveXRPlayerRig?.currentHeadTransform.Alive() is { } head && Transform.Parent is { } wheel)
        {
            var eyes = wheel.PointToLocal(head.Position);
            var away = HeadsetDistance * head.WorldScale.X / wheel.WorldScale.X / Vector3.Distance(eyes, place);
            (place, scale) = (Vector3.Lerp(eyes, place, away), scale * away);
        }
        if (Transform.LocalPosition == place) return;
        Transform.LocalPosition = place;
        Transform.LocalScale = scale;
    }
}
