/*
 * Turns hue, saturation and lightness into a filled GameplayColorBlend and announces the change.
 * The setters lead through SetHSL to GenerateBlend, which picks two neighbouring palettes with
 * GetBlend, fills colorBlend and calls NoteColorChanged. Nothing is mixed until
 * ApplyAllModifications has worked out the palettes. Listeners learn of a change from the event or
 * by comparing the static counters, which all blenders share.
 */
namespace Zelk.Rendering;

/// <summary>
/// Mixes the colours of one kind of note from the player's hue, saturation and lightness. The colour system makes a copy
/// of one asset for each kind and profile.
/// </summary>
[StoredType("GameplayColorBlender")]
public sealed class GameplayColorBlender : DataAsset
{
    public const int NoteColorTypeCount = 8;

    /// <summary>Ordered by <see cref="GameplayColorPalette.pretendToBeHue"/>.</summary>
    public GameplayColorPalette?[] colorPalettes = [];
    public NeutralSet neutralSet = new();
    public float hue;
    public float saturation = 1f;
    public float lightness = 0.5f;
    [NotStored] public int colorProfileIndex;
    [NotStored] public readonly GameplayColorBlend colorBlend = new();
    [NotStored] private bool _canGenerateBlend;

    /// <summary>
    /// Starts at 1, so a holder whose own count is 0 sees a change at its first check.
    /// </summary>
    private static readonly int[] ChangeCounts = new int[NoteColorTypeCount];

    static GameplayColorBlender()
    {
        Array.Fill(ChangeCounts, 1);
        StaticState.OnReset(static () =>
        {
            OnNoteColorChanged = null;
            Array.Fill(ChangeCounts, 1);
            AnyChangeCount = 1;
        });
    }

    /// <summary>With the number of the colour profile.</summary>
    public static event Action<NoteColorType, int>? OnNoteColorChanged;

    public static int AnyChangeCount { get; private set; } = 1;

    /// <summary>
    /// Counted by type alone, so a change in one profile marks the type for the other profiles too.
    /// </summary>
    public static IReadOnlyList<int> ChangeCountsForNoteColorType => ChangeCounts;

    [field: NotStored] public NoteColorType NoteColorType { get; set; }

    public float Hue { get => hue; set => SetHSL(value.Clamp01(), saturation, lightness); }

    public float Saturation { get => saturation; set => SetHSL(hue, value.Clamp01(), lightness); }

    public float Lightness { get => lightness; set => SetHSL(hue, saturation, value.Clamp01()); }

    /// <summary>
    /// Takes the values unclamped, unlike the properties, and sets all three with a single mix and
    /// notice.
    /// </summary>
    public void SetHSL(float newHue, float newSaturation, float newLightness)
    {
        (hue, saturation, lightness) = (newHue, newSaturation, newLightness);
        GenerateBlend();
    }

    /// <summary>Works out all palettes; from then on there are colours.</summary>
    public void ApplyAllModifications()
    {
        foreach (var palette in colorPalettes) palette.Alive()?.ApplyModifications(true);
        neutralSet.blackPalette.Alive()?.ApplyModifications(true);
        neutralSet.whitePalette.Alive()?.ApplyModifications(true);
        neutralSet.greyPalette.Alive()?.ApplyModifications(true);
        // Must be set before the call below, which does nothing without it.
        _canGenerateBlend = true;
        GenerateBlend();
    }

    public void GenerateBlend()
    {
        if (!_canGenerateBlend) return;
        var mix = GetBlend((hue - MathF.Floor(hue)).Clamp01(), out var a, out var b);
        if (a.IsAlive() && b.IsAlive()) colorBlend.FillFromTargets(a, b, mix, saturation, lightness, neutralSet);
        NoteColorChanged(NoteColorType, colorProfileIndex);
    }

    /// <summary>The nearest palette, its neighbour on the other side of the hue, and how far the hue lies towards that.</summary>
    public float GetBlend(float forHue, out GameplayColorPalette? targetA, out GameplayColorPalette? targetB)
    {
        targetA = targetB = null;
        if (colorPalettes.Length < 2) return 0f;

        var degrees = (forHue * 360f).RoundToInt();
        var best = -1;
        var distance = 0;
        for (var i = 0; i < colorPalettes.Length; i++)
        {
            if (colorPalettes[i] is not { } palette) continue;
            var d = degrees - palette.pretendToBeHue;
            // On a tie the earlier palette stays: hue 0.25 is 90 degrees, and between 60 and 120
            // it keeps 60 with distance 30, which gives a mix of 30 / 60 = 0.5.
            if (best >= 0 && Math.Abs(d) >= Math.Abs(distance)) continue;
            (best, distance) = (i, d);
        }
        if (best < 0) return 0f;

        targetA = colorPalettes[best];
        targetB = distance == 0 ? targetA : colorPalettes.GetWrappedElementOrDefault(best + Math.Sign(distance));
        if (targetA is null || targetB is null) return 0f;

        // Makes the span point the same way as the distance, even across 0 degrees. With palettes
        // at 0, 120 and 300, 350 degrees picks 300 with distance 50; the neighbour at 0 gives a
        // span of -300, then 60, and a mix of 0.83.
        var span = targetB.pretendToBeHue - targetA.pretendToBeHue;
        while (distance >= 0 && span < 0) span += 360;
        while (distance < 0 && span > 0) span -= 360;
        return span == 0 ? 0f : (float)distance / span;
    }

    /// <summary>Whether a colour has changed since somebody last looked.</summary>
    public static bool CheckColorChangeCount(ref int changeCount, NoteColorType type)
    {
        if (changeCount == ChangeCounts[(int)type]) return false;
        changeCount = ChangeCounts[(int)type];
        return true;
    }

    protected override void OnEnable()
    {
        // GetBlend takes neighbours by index, so it needs this order; empty entries go last.
        Array.Sort(colorPalettes, ComparePalettes);
        GenerateBlend();
    }

    private static int ComparePalettes(GameplayColorPalette? a, GameplayColorPalette? b) => (a, b) switch
    {
        (null, null) => 0,
        (_, null) => -1,
        (null, _) => 1,
        _ => a.pretendToBeHue - b.pretendToBeHue,
    };

    public static void NoteColorChanged(NoteColorType type, int profile)
    {
        // The counters go up before the event, so a listener that checks them already sees the
        // change.
        AnyChangeCount++;
        ChangeCounts[(int)type]++;
        OnNoteColorChanged?.Invoke(type, profile);
    }
}
