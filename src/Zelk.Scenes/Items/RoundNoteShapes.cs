/*
 * Makes a second collection of note meshes under its own guid. Match, Tap and Release each draw a
 * shape from a rounded outline, and NoteShapes.Pair turns them into named meshes; what has no
 * round version is taken over from the collection of NoteShapes.
 */
using static Zelk.Scenes.ShapeBuilder;

namespace Zelk.Scenes;

/// <summary>A softer set of notes: round stones, and taps with round ends. Beats and spins stay as they are.</summary>
internal static class RoundNoteShapes
{
    public const string Guid = "5e1ec7ed5ba9e5000000000000000002";
    private const float Column = 3.75f * MathUtils.DegreesToRadians;

    public static void Register() => ContentStore.AddAsset("notes", "Round shapes", Guid, Make);

    private static MeshCollection Make()
    {
        var shapes = DataAsset.Create<MeshCollection>("Round shapes");
        Mesh[] own = [.. NoteShapes.Pair("Note", Match), .. NoteShapes.Pair("Note_Tap", Tap),
            .. NoteShapes.Pair("Note_Hold_Release", Release)];
        var others = ContentStore.Load<MeshCollection>(NoteShapes.Guid)!.meshes;
        // Names decide: a mesh made here takes the place of the one with the same name, so no name
        // is lost or doubled.
        shapes.meshes = [.. own, .. others.Where(mesh => !Array.Exists(own, o => o.Name == mesh.Name))];
        return shapes;
    }

    private static ShapeBuilder Match(ShapeBuilder b)
    {
        var stone = MakeRound(Column * 0.66f, 0.055f, 0f);
        return b.Gem(stone, 0.036f, 0.62f, Shade(0.8f), Shade(1.15f, 0.12f)).Ring(
            Scale(stone, 0.36f), 0.55f, 0.038f, Shade(1.2f, 0.7f));
    }

    private static ShapeBuilder Tap(ShapeBuilder b)
    {
        // The round end is taken off the offset again, so half the plate is about 0.075 wide
        // whatever the rounding.
        var plate = MakeRound(0.045f, 0.055f, Column * 1.15f - 0.045f);
        return b.Gem(plate, 0.035f, 0.9f, Shade(0.8f), Shade(0.5f)).Ring(plate, 0.84f, 0.037f, Shade(1f, 0.9f));
    }

    private static ShapeBuilder Release(ShapeBuilder b)
    {
        var plate = MakeRound(0.03f, 0.034f, Column * 1.15f - 0.03f);
        return b.Gem(plate, 0.02f, 0.9f, Shade(0.7f), Shade(0.5f)).Ring(plate, 0.72f, 0.022f, Shade(1f, 0.9f));
    }

    /// <summary>Clockwise, drawn out to both sides by half a width.</summary>
    private static Vector2[] MakeRound(float width, float depth, float apart)
    {
        const int Corners = 16;
        var outline = new Vector2[Corners];
        for (var i = 0; i < Corners; i++)
        {
            // The half step keeps corners off the middle line, where the sign could be 0 and a
            // corner would not move outwards. The first lies at 11.25 degrees, just right of the
            // top; eight go to each side.
            var (sin, cos) = MathF.SinCos(MathF.Tau * (i + 0.5f) / Corners);
            outline[i] = new Vector2(sin * width + MathF.Sign(sin) * apart, cos * depth);
        }
        return outline;
    }

    private static Vector2[] Scale(Vector2[] outline, float scale) => Array.ConvertAll(outline, o => o * scale);
}
