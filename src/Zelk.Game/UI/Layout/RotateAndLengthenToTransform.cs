/*
 * Turns its x axis towards the target and sets its width to the distance, both measured in the
 * parent's space and without depth, and repeats this in update and late update to keep up when
 * either end moves.
 */
namespace Zelk.UI;

/// <summary>Makes its rectangle a line that reaches from its own place to another element.</summary>
public sealed class RotateAndLengthenToTransform : UIBehaviour
{
    private const float Nearby = 0.001f;

    [Stored] private RectTransform? m_targetTransform;

    public RectTransform? targetTransform
    {
        get => m_targetTransform;
        set
        {
            if (Utils.SetIfDifferent(ref m_targetTransform, value)) PointAtTarget();
        }
    }

    protected override void OnEnable() => PointAtTarget();

    protected override void OnParentChanged() => PointAtTarget();

    protected override void OnUpdate() => PointAtTarget();

    protected override void OnLateUpdate() => PointAtTarget();

    private void PointAtTarget()
    {
        if (!IsActiveAndEnabled || !m_targetTransform.IsAlive() || Transform.Parent is not { } parent) return;
        var target = parent.WorldToLocal.MultiplyPoint(m_targetTransform.Position);
        var way = new Vector2(target.X - Transform.LocalPosition.X, target.Y - Transform.LocalPosition.Y);
        // So close, the angle has no useful meaning, and the last rotation and width stay.
        if (MathF.Abs(way.X) <= Nearby && MathF.Abs(way.Y) <= Nearby) return;
        // A way of (3, 4) gives an angle of about 53 degrees and a width of 5.
        var rotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, MathF.Atan2(way.Y, way.X));
        if (Transform.LocalRotation != rotation) Transform.LocalRotation = rotation;
        RectTransform.SetSizeIfNeeded(0, way.Length());
    }
}
