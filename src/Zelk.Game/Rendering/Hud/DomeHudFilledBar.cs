namespace Zelk.Rendering;

/// <summary>A bar of segments. It eases up to what it should show, and drops to it at once.</summary>
public sealed class DomeHudFilledBar : Component, IDomeHudInit
{
    private const float WayLeftAfterFrame = 0.8f;
    private const float Arrived = 0.001f;
    private static readonly int Values = ShaderIds.Of("_Values");

    /// <summary>Between two segments, as a part of one.</summary>
    public float inset;

    private DomeHud? _parent;
    private SpriteMesh? _spriteMesh;
    private BarState? currentBarState;

    /// <param name="count">Of segments.</param>
    /// <param name="amount">How many of them are full.</param>
    public readonly record struct BarState(float count, float amount);

    [field: NotStored] public Func<BarState>? BarResultCallback { get; set; }

    public void Init(DomeHud domeHud)
    {
        _parent = domeHud;
        currentBarState = null;
    }

    protected override void OnStart() => _spriteMesh = Get<SpriteMesh>();

    protected override void OnLateUpdate()
    {
        var target = BarResultCallback?.Invoke() ?? new BarState(3f, 3f);
        var current = currentBarState ?? target;
        var seconds = _parent?.PlayState is { } playState ? playState.DeltaTime : Clock.UnscaledDelta;
        var left = target.amount < current.amount ? 0f : MathF.Pow(WayLeftAfterFrame, seconds * 60f).Clamp01();
        current = new BarState(Ease(current.count, target.count, left), Ease(current.amount, target.amount, left));
        var shown = new Vector4(current.amount, MathF.Max(current.count, 1f), inset, 0f);
        _spriteMesh.Alive()?.SetMaterialVector(Values, shown);
        currentBarState = current;
    }

    private static float Ease(float value, float target, float left)
    {
        value = target + (value - target) * left;
        return MathF.Abs(value - target) < Arrived ? target : value;
    }
}
