namespace Zelk.Rendering;

/// <summary>Moves poses between values and the scene. A missing transform gives the default pose and takes none.</summary>
public static class OrientedPointExtensions
{
    private const float NoScale = 0.00001f;

    public static OrientedPoint GetWorldOrientedPointNoScale(this Transform? trans) => new(trans);

    public static OrientedScaledPoint GetWorldOrientedPoint(this Transform? trans) => trans.IsAlive()
        ? new(new(trans.Position, trans.Rotation), trans.LocalToWorld.GetScale())
        : OrientedScaledPoint.Default;

    public static OrientedScaledPoint GetLocalOrientedPoint(this Transform? trans) => trans.IsAlive()
        ? new(new(trans.LocalPosition, trans.LocalRotation), trans.LocalScale)
        : OrientedScaledPoint.Default;

    public static void SetLocalOrientedPoint(this Transform? trans, OrientedPoint point) =>
        trans.Alive()?.SetLocalPose(point.position, point.rotation);

    public static void SetLocalOrientedPoint(this Transform? trans, OrientedScaledPoint point)
    {
        if (!trans.IsAlive()) return;
        trans.SetLocalPose(point.Position, point.Rotation);
        trans.LocalScale = point.scale;
    }

    public static void SetWorldOrientedPoint(this Transform? trans, OrientedPoint point) =>
        trans.Alive()?.SetPose(point.position, point.rotation);

    /// <summary>The scale becomes the local one as it is; it only collapses where it or the parent's has an empty axis.</summary>
    public static void SetWorldOrientedPoint(this Transform? trans, OrientedScaledPoint point)
    {
        if (!trans.IsAlive()) return;
        trans.SetPose(point.Position, point.Rotation);
        var collapsed = trans.Parent is { } parent && (IsEmpty(parent.WorldScale) || IsEmpty(point.scale));
        trans.LocalScale = collapsed ? Vector3.Zero : point.scale;

        static bool IsEmpty(Vector3 scale) => scale.SmallestAxis().IsAbout(0, NoScale);
    }

    /// <summary>
    /// The transforms strictly between the two, from the child's side upward; none when they are not related. The caller
    /// disposes the block.
    /// </summary>
    public static ListPool<Transform>.OnDemandBlock GetTransformsBetweenParentAndChild(Transform? parent, Transform? child)
    {
        var between = ListPool<Transform>.OnDemand;
        if (!parent.IsAlive() || !child.IsAlive() || parent == child) return between;
        if (!child.IsChildOf(parent))
        {
            if (!parent.IsChildOf(child)) return between;
            (parent, child) = (child, parent);
        }
        for (var at = child.Parent; at is not null && at != parent; at = at.Parent) between.Add(at);
        return between;
    }

    /// <summary>The child's pose as its ancestor sees it.</summary>
    public static OrientedScaledPoint GetLocalPointOfChild(Transform? parent, Transform? child)
    {
        if (parent == child) return OrientedScaledPoint.Default;
        var local = child.GetLocalOrientedPoint();
        using var between = GetTransformsBetweenParentAndChild(parent, child);
        if (between.Count == 0) return local;

        var outer = OrientedScaledPoint.Default;
        foreach (var transform in between.GetEnumerator().Reversed)
            outer = outer.TransformPoint(transform.GetLocalOrientedPoint());
        return outer.TransformPoint(local);
    }
}
