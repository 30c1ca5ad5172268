/*
 * Hands out painters: functions that take a point, with Y upwards, and return the colour there.
 * For finds one by song title, and Others holds those for menus. The painters are spread over this
 * partial class and share Blue and Red.
 */
using System.Numerics;
using static Composer.Art.Brush;

namespace Composer.Art;

/// <summary>One picture for each song, by its title.</summary>
public static partial class Covers
{
    private static readonly Vector3 Blue = Hex(0x2E9BFF);
    private static readonly Vector3 Red = Hex(0xFF3D6E);

    /// <summary>Pictures that menus show where there is no song, by the names of their files.</summary>
    public static readonly Dictionary<string, Func<Vector2, Vector3>> Others = new()
    {
        ["NoCover"] = NoCover,
        ["NothingFound"] = NothingFound,
        ["NewSong"] = NewSong,
    };

    /// <summary>
    /// The title must match to the letter, and the names in Others are not known here; a new song
    /// needs its own line or this throws.
    /// </summary>
    public static Func<Vector2, Vector3> For(string title) => title switch
    {
        "First Road" => FirstRoad,
        "Paper Lanterns" => PaperLanterns,
        "Velvet Static" => VelvetStatic,
        "Neon Harbour" => NeonHarbour,
        "Hold the Light" => HoldTheLight,
        "Glass Carousel" => GlassCarousel,
        "Iron Garden" => IronGarden,
        "Two Moons" => TwoMoons,
        "Skylark Engine" => SkylarkEngine,
        "Follow Me" => FollowMe,
        "Blank Page" => BlankPage,
        "Plumb Line" => PlumbLine,
        "Paint Box" => PaintBox,
        _ => throw new ArgumentException($"Nobody has painted '{title}' yet."),
    };

    /// <summary>A road in two colours that winds towards the rising sun.</summary>
    private static Vector3 FirstRoad(Vector2 p)
    {
        const float Horizon = -0.05f;
        var sky = Mix(Hex(0xFF9A6B), Hex(0x1B1145), Step(-0.1f, 1.0f, p.Y));
        sky = Mix(sky, Hex(0x0A0A24), Step(0.6f, 1.3f, p.Y));
        var sun = Vector2.Distance(p, new Vector2(0.12f, 0.16f)) - 0.34f;
        sky += Hex(0xFF6B5E) * 0.6f * Glow(sun, 0.22f);
        sky = Mix(sky, Mix(Hex(0xFFE2A0), Hex(0xFF7A5C), Step(0.4f, -0.15f, p.Y)), Fill(sun));
        for (var i = 0; i < 3; i++)
        {
            var hill = Horizon + 0.05f + (2 - i) * 0.07f + (Clouds(p.X * (1.4f + i) + i * 7, i, 3) - 0.5f) * 0.3f;
            sky = Mix(sky, Mix(Hex(0x5A2A6E), Hex(0x140C34), i / 2f), Fill(p.Y - hill));
        }
        if (p.Y > Horizon)
            return sky;

        // Turns height on the picture into distance along the ground: 5 at the horizon, where the
        // 0.02 prevents a division by zero, and about 0.1 at a Y of -1.
        var far = 0.1f / (Horizon - p.Y + 0.02f);
        var ground = Mix(Hex(0x0C0824), Hex(0x2A1450), Step(0.2f, 4, far));
        // The bend dies out as far nears 3.2, so the road ends at 0.12, under the middle of the
        // sun.
        var center = 0.12f + 0.34f * MathF.Sin(far * 1.9f + 0.5f) * Step(3.2f, 0, far)
            * (1 - Step(1.2f, 0, far) * 0.6f);
        // Measures in road units: the edge at 0.9 lies 0.018 from the centre at the horizon and
        // 0.87 at a Y of -1.
        var across = (p.X - center) * far / 0.1f;
        var edge = Abs(across) - 0.9f;
        ground = Mix(ground, Hex(0x07061A), Fill(edge, 0.03f));
        ground += (across < 0 ? Blue : Red) * (Line(edge, 0.1f, 0.03f) + 0.35f * Glow(Abs(edge), 0.16f));
        // A dash and its gap together take 1 / 3.2 of far, so they shrink on the picture towards
        // the horizon.
        var dash = Step(0.45f, 0.55f, Abs(far * 3.2f % 1 - 0.5f) * 2);
        return ground + Vector3.One * 0.8f * dash * Line(across, 0.07f, 0.02f) * Step(5, 2, far);
    }
}
