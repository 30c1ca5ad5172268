namespace Zelk.Rendering;

/// <summary>
/// A handle on the wheel's side. It closes round the wheel and rides with it while a cursor holds it, and opens when
/// that lets go. It moves on while the game is paused.
/// </summary>
public sealed class WheelGripObject : Component
{
    private const float FastEasing = 0.25f, SlowEasing = 0.75f, SmallestStep = 0.001f;
    private static readonly int AngleOffsetId = ShaderIds.Of("_AngleOffset");
    private static readonly int TintColorId = ShaderIds.Of("_TintColor");

    /// <summary>Turn with the cursor.</summary>
    public List<MeshRenderer?> cursorRenderers = [];

    /// <summary>Turn with the wheel.</summary>
    public List<MeshRenderer?> wheelRenderers = [];
    public List<MeshRenderer?> renderersToAffectAlpha = [];
    public Transform? topTransform, bottomTransform;
    public float engagedAlpha = 1f, disengagedAlpha = 0.5f;
    public float topDisengageScale = 1.025f, bottomDisengageScale = 0.975f;
    public bool isMinSide;
    [NotStored] public float engageAmount, brightenAmount;

    /// <summary>Brings the cursor onto the wheel's notches.</summary>
    [NotStored] public float angleFixOffset;

    public void UpdateGripObject(WheelState wheelState)
    {
        var isShown = wheelState.ShouldShowCursor;
        var isEngaged = wheelState.IsAnyCursorEngaged;
        Ease(ref engageAmount, (!isShown || isEngaged) && !wheelState.IsSpinning);
        Ease(ref brightenAmount, isEngaged && isShown);
        if (engageAmount > 0f)
            angleFixOffset += ToNotch(wheelState.visualAngle - (wheelState.cursorAngle + angleFixOffset)) *
                engageAmount;

        Turn(cursorRenderers, FixAngle(wheelState.cursorAngle + angleFixOffset));
        Turn(wheelRenderers, FixAngle(wheelState.visualAngle));
        var alpha = MathUtils.LerpClamped(disengagedAlpha, engagedAlpha, brightenAmount);
        foreach (var renderer in renderersToAffectAlpha)
            if (renderer.IsAlive() && renderer.Material.HasColor(TintColorId))
                renderer.Material.SetVector(TintColorId, renderer.Material.GetVector(TintColorId) with { W = alpha });
        if (topTransform.IsAlive())
            topTransform.LocalScale = new Vector3(MathUtils.LerpClamped(topDisengageScale, 1f, engageAmount));
        if (bottomTransform.IsAlive())
            bottomTransform.LocalScale = new Vector3(MathUtils.LerpClamped(bottomDisengageScale, 1f, engageAmount));
    }

    /// <summary>The place of the handle's pattern on the wheel's side, in radians.</summary>
    public float FixAngle(float angle)
    {
        const float Min = -60f, Max = 30f;
        return (ToNotch(-angle) + (isMinSide ? Min : Max)) * MathUtils.DegreesToRadians;
    }

    /// <summary>The distance from the nearest border between two slots.</summary>
    private static float ToNotch(float angle)
    {
        var wrapped = angle.Repeat(Wheel.ColorAngle);
        return wrapped > Wheel.ColorAngle / 2f ? wrapped - Wheel.ColorAngle : wrapped;
    }

    private static void Ease(ref float amount, bool isOn)
    {
        var target = isOn ? 1f : 0f;
        amount = target + (amount - target) *
            MathF.Pow(isOn ? FastEasing : SlowEasing, Clock.UnscaledDelta * 60f).Clamp01();
        if (MathF.Abs(amount - target) <= SmallestStep) amount = target;
    }

    private static void Turn(List<MeshRenderer?> renderers, float radians)
    {
        foreach (var renderer in renderers)
            if (renderer.IsAlive()) renderer.Material.SetFloat(AngleOffsetId, radians);
    }
}
