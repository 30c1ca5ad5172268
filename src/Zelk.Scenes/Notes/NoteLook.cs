/*
 * Makes the asset that tells how notes are drawn, once for valid and once for invalid ones.
 * Register stores Make under a fixed Guid; Make calls MakeLook twice, and that fills every kind of
 * note through Note or ColoredNotes. Both looks load the same materials: they differ in the colour
 * types and in the overall alphas.
 */
using static Zelk.Rendering.NoteTypeRenderingProperties;

namespace Zelk.Scenes;

/// <summary>Which material and which of the player's colours each kind of note has.</summary>
internal static class NoteLook
{
    public const string Guid = "10010fa11ab1e5000000000000000001";

    /// <summary>What is narrower than the track grows in the distance to all sides.</summary>
    private const string Small = "notes/Small";

    public static void Register() => ContentStore.AddAsset("notes", "Look", Guid, Make);

    private static NoteRenderingPropertiesConfig Make()
    {
        var look = DataAsset.Create<NoteRenderingPropertiesConfig>("Look");
        // Both have to be set, as the asset holds a separate look for each case.
        look.valid = MakeLook(isValid: true);
        look.invalid = MakeLook(isValid: false);
        return look;
    }

    private static NoteRenderingProperties MakeLook(bool isValid)
    {
        // Notes and beats have separate colour types, so four are in use here, two for each look.
        var color = isValid ? GameplayColorType.NoteMatcap : GameplayColorType.NoteInvalid;
        var beat = isValid ? GameplayColorType.BeatMatcap : GameplayColorType.BeatInvalid;
        // Invalid notes are dimmed here and not in Note, which gives each kind an alpha of 1. The
        // quads on the track go down further, to 0.25 against 0.6. The hold segment passes null
        // and so has no glow, while its release has one.
        return new NoteRenderingProperties
        {
            overallAlpha = isValid ? 1f : 0.6f,
            overallQuadAlpha = isValid ? 1f : 0.25f,
            coloredNotes = [ColoredNotes(NoteColorType.NoteB, color), ColoredNotes(NoteColorType.NoteA, color)],
            drumNote = Note(NoteColorType.Beat, beat, new Vector2(0f, 16f)),
            drumHoldSegment = Note(NoteColorType.Beat, beat, null, "notes/HoldBody"),
            drumHoldRelease = Note(NoteColorType.Beat, beat, new Vector2(0f, 12f)),
            spinLeft = Note(NoteColorType.SpinLeft, color, new Vector2(0f, 20f)),
            spinRight = Note(NoteColorType.SpinRight, color, new Vector2(0f, 20f)),
        };
    }

    /// <summary>
    /// These three share the Small material and differ only in how far they glow: tap notes
    /// furthest with 20 by 40, releases least with 12 by 24.
    /// </summary>
    private static NoteRenderingProperties.ColoredNotes ColoredNotes(NoteColorType type, GameplayColorType color) => new()
    {
        normal = Note(type, color, new Vector2(16f, 34f), Small),
        tapNote = Note(type, color, new Vector2(20f, 40f), Small),
        freestyleSectionRelease = Note(type, color, new Vector2(12f, 24f), Small),
    };

    /// <param name="glow">How far its light reaches on the track, beyond its own width; null for none.</param>
    private static NoteTypeRenderingProperties Note(
        NoteColorType type, GameplayColorType color, Vector2? glow, string material = "notes/Wide") => new()
        {
            alpha = 1f,
            quadAlpha = 1f,
            noteColorType = type,
            meshMaterials = [ContentStore.Load<Material>("materials", material)],
            materialColoring = [new MaterialColoring { colorTypeString = color.ToString(), colorPropertyName = "_Color" }],
            quadSettings = glow is not { } size ? default : new QuadSettings
            {
                material = ContentStore.Load<Material>("materials", "track/Mark"),
                size = size,
                color = GameplayColorType.NoteBaseGlow,
            },
        };
}
