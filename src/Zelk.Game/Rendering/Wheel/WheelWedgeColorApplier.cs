/*
 * Colours one wedge from the weights its animator writes into the public float fields. OnAnimated
 * gets the play from a container among the ancestors and hands it to UpdateWedgeColors, which
 * mixes two states, shifts the result by the wheel's heat and writes tint and brightness to the
 * live renderers. GetColor turns a state into a note type and slot and looks these up in the
 * play's colour profile. SetWedgeIndex works apart from this and only picks the mesh.
 */
namespace Zelk.Rendering;

/// <summary>
/// Tints a wedge of the wheel. Its animator says how much of each state it shows; between the two strongest the colour
/// is mixed.
/// </summary>
public sealed class WheelWedgeColorApplier : Component
{
    /// <summary>
    /// The values double as indexes into the weights in UpdateWedgeColors, so the order there must
    /// match.
    /// </summary>
    public enum WheelWedgeState
    {
        Scratch = 0,
        Idle = 1,
        Hold = 2,
        Tap = 3,
        SpinLeft = 4,
        SpinRight = 5,
    }

    private const int StateCount = 6;
    private static readonly int TintColorId = ShaderIds.Of("_TintColor");
    private static readonly int ScreenBrightnessId = ShaderIds.Of("_ScreenBrightness");

    public NoteColorType wedgeColorType;

    // Written by the animator.
    public float Idle, Hold, Tap, SpinLeft, SpinRight;
    public float ScreenBrightness;

    public MeshRenderer?[] ColoredRenderers = [];

    /// <summary>A wheel can have a shape of its own for each slot.</summary>
    public MeshCollection? wedgeCollection;
    public MeshFilter? numberedWedgeMesh;

    [NotStored] private Animator? _animator;
    [NotStored] private PlayStateContainer? _parentContainer;
    [NotStored] private int? _wedgeIndex;

    public void SetWedgeIndex(int index)
    {
        if (_wedgeIndex == index) return;
        _wedgeIndex = index;
        // Without a live collection the filter is left with no mesh.
        if (numberedWedgeMesh.IsAlive())
            numberedWedgeMesh.SharedMesh = wedgeCollection.Alive()?.meshes.GetWrappedElementOrDefault(index);
    }

    /// <summary>The shapes may be others now.</summary>
    public void OnAssetsReplaced()
    {
        if (_wedgeIndex is not { } index) return;
        // Cleared first, or SetWedgeIndex would see the same index and keep the old mesh.
        _wedgeIndex = null;
        SetWedgeIndex(index);
    }

    public void UpdateWedgeColors(PlayState playState)
    {
        // Scratch enters as a fixed 0, because its colour comes in through heat further down.
        ReadOnlySpan<float> weights = [0f, Idle, Hold, Tap, SpinLeft, SpinRight];
        // If all weights are 0, second still moves on to Idle while largest stays at Scratch;
        // share is then 0 and the wedge takes the Idle colour.
        int largest = 0, second = 0;
        for (var i = 1; i < StateCount; i++)
        {
            // With Idle 0.25 and Hold 0.75, largest ends as Hold and second as Idle, so share is
            // 0.75, three quarters of the way to Hold.
            if (weights[i] > weights[largest]) (second, largest) = (largest, i);
            else if (second == largest || weights[i] > weights[second]) second = i;
        }
        // Negative weights count as 0, which keeps share from leaving the range 0 to 1.
        float a = MathF.Max(weights[second], 0f), b = MathF.Max(weights[largest], 0f);
        var share = a + b > 0f ? MathF.Min(b / (a + b), 1f) : 0f;
        var color = Color.Lerp(GetColor((WheelWedgeState)second), GetColor((WheelWedgeState)largest), share);

        var heat = playState.wheelState.visualHeatAmount;
        var brightness = ScreenBrightness;
        if (heat > 0f)
        {
            color = Color.Lerp(color, GetColor(WheelWedgeState.Scratch), heat.Clamp01());
            // Moves towards 1: a brightness of 0.2 at heat 0.5 becomes 0.6.
            brightness += (1f - brightness) * heat;
        }
        foreach (var renderer in ColoredRenderers)
        {
            if (!renderer.IsAlive()) continue;
            renderer.Material.SetColor(TintColorId, color);
            renderer.Material.SetFloat(ScreenBrightnessId, brightness);
        }
    }

    public (NoteColorType Type, GameplayColorType Slot) ColorBlendFromWedgeState(WheelWedgeState state) => state switch
    {
        WheelWedgeState.Scratch => (NoteColorType.Scratch,
            wedgeColorType == NoteColorType.NoteA
                ? GameplayColorType.WheelScratchAWedge
                : GameplayColorType.WheelScratchBWedge),
        WheelWedgeState.Idle => (wedgeColorType, GameplayColorType.WheelIdleWedge),
        WheelWedgeState.Hold => (wedgeColorType, GameplayColorType.WheelHoldWedge),
        WheelWedgeState.Tap => (wedgeColorType, GameplayColorType.WheelTapWedge),
        WheelWedgeState.SpinLeft => (NoteColorType.SpinLeft, GameplayColorType.WheelSpinWedge),
        WheelWedgeState.SpinRight => (NoteColorType.SpinRight, GameplayColorType.WheelSpinWedge),
        _ => (NoteColorType.Default, GameplayColorType.EditorColor),
    };

    protected override void OnCreated() => _animator = SceneObject.Get<Animator>();

    /// <summary>A press is seen in its own frame, not when the wheel is next looked at.</summary>
    protected override void OnAnimated()
    {
        if (FindContainer()?.PlayState is { } playState) UpdateWedgeColors(playState);
    }

    protected override void OnDisable()
    {
        _animator.Alive()?.WriteDefaultValues();
        // Forgotten, so that the next SetWedgeIndex assigns the mesh again even for the same
        // number.
        _wedgeIndex = null;
    }

    private Color GetColor(WheelWedgeState state)
    {
        var (type, slot) = ColorBlendFromWedgeState(state);
        // Without a play the colours come from profile 0.
        var profile = FindContainer()?.PlayState?.Settings.ColorProfile ?? 0;
        return GameplayColorBlend.ColorBlendForNoteColorType(type, profile)?.GetColor(slot) ?? Color.Clear;
    }

    /// <summary>
    /// Kept once found; until then each call searches the ancestors again.
    /// </summary>
    private PlayStateContainer? FindContainer() =>
        _parentContainer ??= SceneObject.FindInAncestors<PlayStateContainer>();
}
