/*
 * Registers one palette template per hue step, one per neutral colour, and a blender asset that
 * gathers them. Register only pairs ids with factories; Build then makes a palette and has
 * MakeModifiers turn the Slots table into an array with one modifier per colour slot. MakeBlender
 * finds the palettes again through the ids that GuidOf computes, so both sides must number them
 * alike: hues from 0 to 11, neutrals from 12 plus their enum value.
 */
using static Zelk.Rendering.GameplayColorType;

namespace Zelk.Scenes;

/// <summary>
/// From these every colour of play is mixed: a palette for each twelfth of the circle of hues, and three without a hue.
/// They all depart from their colour in the same way, slot by slot.
/// </summary>
internal static class NotePalettes
{
    public const string BlenderGuid = "6a1f0d2c9b7e4f3a8c5d1e2f3a4b5c6d";
    private const string Bundle = "notes";
    /// <summary>
    /// This is also the offset at which the neutral palettes are numbered, so changing it shifts
    /// their ids as well as the spacing of the hues. It should divide 360, because the step is
    /// worked out in whole degrees.
    /// </summary>
    private const int HueCount = 12;

    /// <param name="Light">Added to the lightness.</param>
    /// <param name="Clear">Taken from the opacity.</param>
    /// <param name="Glow">Doublings of the light, which then bloom.</param>
    private readonly record struct Slot(GameplayColorType First, GameplayColorType Last, float Light = 0f, float Clear = 0f,
        float Glow = 0f, float Saturation = 0f);

    /// <summary>
    /// A row covers all slots from First to Last, both included, in the numeric order of
    /// GameplayColorType; reordering that enum changes what a row reaches. Rows are applied from
    /// top to bottom and a later one replaces an earlier one where they overlap, so an exception
    /// has to stand below the range it is cut from.
    /// </summary>
    private static readonly Slot[] Slots =
    [
        new(ForcedWhite, ForcedWhite, Light: 1f),
        new(TutorialColor, TutorialColor, Light: 0.15f),
        new(SpinFillColor, SpinBackingColor, Clear: 0.55f),
        new(SpinUIColor, SpinUIColor, Light: 0.1f),
        new(SpinTopGlowColor, SpinTopGlowColor, Light: 0.1f, Glow: 0.5f),
        new(SpinArrowBackingColor, SpinArrowBackingColor, Light: -0.3f),

        // The wheel at rest is calm. What is pressed or held lights up.
        new(WheelIdleBeam, WheelIdleBeam, Clear: 0.7f),
        new(WheelIdleWedge, WheelIdleWedge, Light: -0.06f, Glow: -0.15f),
        new(WheelIdleWedgeBright, WheelIdleWedgeBright, Light: 0.05f),
        new(WheelTapBeam, WheelTapBeam, Light: 0.2f, Clear: 0.2f),
        new(WheelTapWedge, WheelTapWedgeBright, Light: 0.05f, Glow: 0.45f),
        new(WheelHoldBeam, WheelHoldBeam, Clear: 0.35f),
        new(WheelHoldWedge, WheelHoldWedgeBright, Light: 0.02f, Glow: 0.3f),
        new(WheelSpinBeam, WheelSpinBeam, Clear: 0.35f),
        new(WheelSpinWedge, WheelSpinWedgeBright, Light: 0.08f, Glow: 0.4f),
        new(WheelScratchABeam, WheelScratchBWedgeBright, Light: 0.06f, Glow: 0.4f),
        new(WheelScratchBWedge, WheelScratchBWedge, Light: -0.12f),

        new(ScratchIdleBacking, ScratchIdleZigZag, Light: -0.1f, Clear: 0.3f),
        new(ScratchActiveBacking, ScratchActiveFullZigZag, Light: 0.1f, Glow: 0.3f),
        new(ScratchFailedBacking, ScratchFailedZigZag, Light: -0.3f, Clear: 0.4f, Saturation: -0.6f),
        new(ScratchWheelHeat, ScratchWheelHeat, Light: 0.1f, Glow: 0.5f),

        new(BeatIdleEdge, BeatIdleEdge, Light: 0.05f, Clear: 0.1f),
        new(BeatIdleBackingGlow, BeatIdleBackingGlow, Light: -0.15f, Clear: 0.82f),
        new(BeatIdleBackingLines, BeatIdleBackingLines, Light: -0.1f, Clear: 0.75f),
        new(BeatIdleTop, BeatIdleTopArrows, Clear: 0.3f),
        new(BeatActiveEdge, BeatActiveEdge, Light: 0.2f, Glow: 0.6f),
        new(BeatActiveBackingGlow, BeatActiveBackingGlow, Clear: 0.6f, Glow: 0.2f),
        new(BeatActiveBackingLines, BeatActiveBackingLines, Light: 0.1f, Clear: 0.4f),
        new(BeatActiveTop, BeatActiveTopArrows, Light: 0.2f, Glow: 0.3f),
        new(BeatActivePulseEdge, BeatActivePulseEdge, Light: 0.45f, Glow: 1f),
        new(BeatActivePulseBackingGlow, BeatActivePulseTopArrows, Light: 0.3f, Clear: 0.2f, Glow: 0.6f),
        new(BeatFailedEdge, BeatFailedTopArrows, Light: -0.25f, Clear: 0.6f, Saturation: -0.7f),
        new(BeatMatcap, BeatMatcap, Light: 0.08f, Glow: 0.2f),
        new(BeatBeamGlow, BeatColGlow, Clear: 0.4f, Glow: 0.3f),
        new(BeatInvalid, BeatInvalid, Light: -0.25f, Clear: 0.4f, Saturation: -0.8f),

        new(NoteAssistBeam, NoteAssistLines, Light: 0.05f),
        new(NoteHoldMesh, NoteHoldMesh, Glow: 0.1f),
        new(NoteHoldIdle, NoteHoldIdle, Light: -0.1f, Clear: 0.88f),
        new(NoteHoldActive, NoteHoldActive, Clear: 0.72f),
        new(NoteMatcap, NoteMatcap, Light: 0.04f, Glow: 0.25f),
        new(NoteGlow, NoteBaseGlow, Clear: 0.35f, Glow: 0.2f),
        new(NoteInvalid, NoteInvalid, Light: -0.25f, Clear: 0.4f, Saturation: -0.8f),

        // A spark is white at first and cools down to its colour.
        new(ParticleGradientColor0, ParticleGradientColor0, Light: 0.45f, Glow: 1f),
        new(ParticleGradientColor1, ParticleGradientColor1, Light: 0.25f, Glow: 0.8f),
        new(ParticleGradientColor2, ParticleGradientColor2, Light: 0.1f, Glow: 0.5f),
        new(ParticleGradientColor3, ParticleGradientColor3, Glow: 0.2f),
        new(ParticleGradientColor4, ParticleGradientColor5, Light: -0.15f),
    ];

    public static void Register()
    {
        for (var i = 0; i < HueCount; i++)
        {
            // Multiplying before dividing keeps the step exact: 5 gives 1800 / 12 = 150, and 11
            // gives 330. As the variable is declared inside the loop, the factory keeps the hue of
            // its own pass.
            var hue = i * 360 / HueCount;
            ContentStore.AddTemplate(Bundle, $"Hue {hue}", GuidOf(i), () => Build(GameplayColorPaletteType.Hue, hue));
        }
        // Walks the enum by value, so black has to lie between grey and white, or MakeBlender
        // would ask for a palette that was not registered here.
        for (var type = GameplayColorPaletteType.Grey; type <= GameplayColorPaletteType.White; type++)
        {
            // The factory must capture a copy. The loop variable is shared by all passes, and a
            // factory that ran after the loop would see the value past White.
            var neutral = type;
            ContentStore.AddTemplate(Bundle, neutral.ToString(), GuidOf(HueCount + (int)neutral), () => Build(neutral));
        }
        ContentStore.AddAsset(Bundle, "Blender", BlenderGuid, MakeBlender);
    }

    /// <summary>
    /// Neutral palettes leave the hue at 0; the type tells them apart from the hue palette that is
    /// also at 0.
    /// </summary>
    private static SceneObject Build(GameplayColorPaletteType type, int hue = 0)
    {
        var template = new SceneObject(type.ToString());
        var palette = template.Add<GameplayColorPalette>();
        palette.paletteType = type;
        palette.pretendToBeHue = palette.actualHue = hue;
        palette.colorModifiers = MakeModifiers();
        return template;
    }

    /// <summary>
    /// The result is indexed by the numeric value of GameplayColorType, so SlotCount must be
    /// greater than the highest Last in the table; otherwise the write below throws.
    /// </summary>
    private static ColorModification?[] MakeModifiers()
    {
        var modifiers = new ColorModification?[GameplayColorBlend.SlotCount];
        var unchanged = DataAsset.Create<ColorModification>();
        // Slots that no row mentions share this one instance, which keeps the values it was
        // created with. No element stays null, but changing the instance would change all those
        // slots together.
        Array.Fill(modifiers, unchanged);
        foreach (var slot in Slots)
        {
            var modifier = DataAsset.Create<ColorModification>(slot.First.ToString());
            modifier.lightnessOffset = slot.Light;
            // The table states how much opacity is taken away, so the sign turns here: a Clear of
            // 0.55 becomes an offset of -0.55.
            modifier.alphaOffset = -slot.Clear;
            modifier.intensity = slot.Glow;
            modifier.saturationOffset = slot.Saturation;
            // The whole range points to one modifier, named after its first slot. A row whose Last
            // comes before its First writes nothing and raises no error.
            for (var i = (int)slot.First; i <= (int)slot.Last; i++) modifiers[i] = modifier;
        }
        return modifiers;
    }

    private static GameplayColorBlender MakeBlender()
    {
        var blender = DataAsset.Create<GameplayColorBlender>("Blender");
        // The position in the list is the hue number, so the palette at index i has the hue i * 30
        // degrees. The order must stay that of Register.
        blender.colorPalettes = [.. Enumerable.Range(0, HueCount).Select(i => Load(i))];
        blender.neutralSet.greyPalette = Load(HueCount + (int)GameplayColorPaletteType.Grey);
        blender.neutralSet.blackPalette = Load(HueCount + (int)GameplayColorPaletteType.Black);
        blender.neutralSet.whitePalette = Load(HueCount + (int)GameplayColorPaletteType.White);
        return blender;
    }

    private static GameplayColorPalette? Load(int number) => ContentStore.Load<GameplayColorPalette>(GuidOf(number));

    /// <summary>
    /// The number ends the id as two lowercase hex digits: hue 11 ends in 0b, the number 12 in 0c.
    /// Up to 255 the length stays the same.
    /// </summary>
    private static string GuidOf(int number) => $"c0105a1e77e5000000000000000000{number:x2}";
}
