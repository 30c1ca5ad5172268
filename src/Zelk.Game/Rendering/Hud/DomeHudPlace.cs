namespace Zelk.Rendering;

/// <summary>
/// In a headset a part of the display stands as far away as what the player looks at with it, and seems as large as before.
/// Were it nearer or further, one of them would always be seen double.
/// </summary>
public sealed class DomeHudPlace : Behaviour
{
    /// <summary>In metres from the eyes.</summary>
    public float headsetDistance;

    [NotStored] private (Vector3 Position, Vector3 Scale)? _inWindow;

    /// <summary>Of a unit of the display, wherever it stands now.</summary>
    public float SizeInWindow => (_inWindow?.Scale ?? Transform.LocalScale).X;

    protected override void OnUpdate()
    {
        var (place, scale) = _inWindow ??= (Transform.LocalPosition, Transform.LocalScale);
        if (XRSystem.ActiveXRPlayerRig?.currentHeadTransform.Alive() is { } head && Transform.Parent is { } parent)
        {
            var eyes = parent.PointToLocal(head.Position);
            var away = headsetDistance * head.WorldScale.X / parent.WorldScale.X / Vector3.Distance(eyes, place);
            (place, scale) = (Vector3.Lerp(eyes, place, away), scale * away);
        }
        if (Transform.LocalPosition == place) return;
        Transform.LocalPosition = place;
        Transform.LocalScale = scale;
    }
}
