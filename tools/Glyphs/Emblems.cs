/*
 * Describes each achievement picture as a name, a ground colour and coloured layers, grouped by
 * method and joined in All. EmblemPainter paints the layers in the order given, later ones over
 * earlier ones, so a mark has to stand after the shape it lies on; one shadow is made from all
 * layers together. Points run from -1 to 1 with y upwards, and a shape gives a negative distance
 * inside. Program names the picture file after the emblem. The helpers at the end build the more
 * involved shapes, from simple ones or from a formula.
 */
using static Glyphs.Shapes;

namespace Glyphs;

/// <summary>
/// The pictures of all achievements. White says what it is about; blue and red are the colours of the notes, gold is for what was won.
/// </summary>
internal static class Emblems
{
    private const float Pen = 0.13f;

    private static readonly Vector3 White = new(0.96f, 0.96f, 1f), Blue = new(0.3f, 0.66f, 1f), Red = new(1f, 0.33f, 0.45f), Gold = new(1f, 0.8f, 0.3f);

    // Grounds: playing on, daring, skill, secrets, journeys, and what adds up.
    private static readonly Vector3 Violet = new(0.36f, 0.25f, 0.78f), Crimson = new(0.62f, 0.12f, 0.3f), Teal = new(0.04f, 0.45f, 0.5f);
    private static readonly Vector3 Night = new(0.13f, 0.16f, 0.4f), Green = new(0.12f, 0.45f, 0.25f), Copper = new(0.6f, 0.32f, 0.1f);

    /// <summary>
    /// Points to the right and lies around zero, so that it can be turned in place; turn it before
    /// moving it.
    /// </summary>
    private static readonly Shape Head = Polygon(new(0.26f, 0f), new(-0.12f, 0.26f), new(-0.12f, -0.26f));

    public static IEnumerable<Emblem> All => [.. Plays(), .. Skills(), .. Secrets(), .. Oddities(), .. Journeys(), .. Sums(), .. Steps()];

    private static IEnumerable<Emblem> Plays()
    {
        var play = Polygon(new(0.46f, 0f), new(-0.3f, 0.46f), new(-0.3f, -0.46f)).Rounded(0.06f);
        // The arcs leave 40 degrees open on either side: blue ends at 160 and red begins at 200.
        yield return new("first-song", Violet, new(play, White), new(Arc(0.8f, 20f, 160f), Blue), new(Arc(0.8f, 200f, 340f), Red));
        // The arc covers 270 degrees and is open at the bottom, from 230 to 320, which is the same
        // direction as -40. The head sits near that end.
        yield return new("second-wind", Violet, new(Arc(0.56f, -40f, 230f), White),
            new(Head.Turned(-20f).Moved(0.36f, -0.5f), White), new(Disc(Vector2.Zero, 0.2f), Gold));
        var heart = Disc(new(-0.26f, 0.2f), 0.32f).And(Disc(new(0.26f, 0.2f), 0.32f))
            .And(Polygon(new(-0.52f, 0.04f), new(0f, -0.6f), new(0.52f, 0.04f), new(0f, 0.3f)));
        // The filling is the heart shrunk by 0.1 and kept below y = -0.7 + 0.52 = -0.18, so only
        // its lower part is red.
        yield return new("by-a-thread", Crimson, new(heart.Edge(0.1f), White), new(heart.Rounded(-0.1f).Within(Box(new(0f, -0.7f), new(1f, 0.52f), 0f)), Red));
        yield return new("so-close", Crimson, new(Line(new(0.42f, -0.62f), new(0.42f, 0.62f), Pen), White),
            new(Box(new(0.12f, 0.4f), new(0.26f, 0.2f), 0.03f), Gold),
            new(Line(new(-0.66f, -0.5f), new(0.12f, -0.5f), Pen), White), new(Disc(new(0.12f, -0.5f), 0.13f), Red));
        // Both boxes lie around zero and take the same turn, so the red one stays square to the
        // white one.
        yield return new("hard-knocks", Crimson, new(Box(Vector2.Zero, new(0.72f, 0.25f), 0.25f).Turned(40f), White),
            new(Box(Vector2.Zero, new(0.24f, 0.25f), 0.02f).Turned(40f), Red));
    }

    private static IEnumerable<Emblem> Skills()
    {
        var link = Disc(Vector2.Zero, 0.27f).Edge(0.12f);
        yield return new("three-hundred", Teal, new(link.Moved(-0.4f, -0.2f), White), new(link.Moved(0f, 0.16f), Gold), new(link.Moved(0.4f, -0.2f), White));
        // The dark ring lies under the arc with the same radius and width, so it shows just where
        // the arc is missing: 414 - 90 = 324 degrees are white, nine tenths of the circle, and 36
        // stay dark.
        yield return new("nearly-all", Teal, new(Disc(Vector2.Zero, 0.6f).Edge(0.2f), new(0.02f, 0.25f, 0.3f)),
            new(Arc(0.6f, 90f, 414f, 0.2f), White), new(Disc(Vector2.Zero, 0.2f), Gold));
        var gem = Polygon(new(-0.36f, 0.46f), new(0.36f, 0.46f), new(0.68f, 0.12f), new(0f, -0.64f), new(-0.68f, 0.12f));
        yield return new("not-a-scratch", Teal, new(gem, White), new(Polygon(new(-0.28f, 0.12f), new(0.28f, 0.12f), new(0f, -0.6f)), Blue),
            new(Line(new(-0.66f, 0.12f), new(0.66f, 0.12f), 0.05f), new(0.2f, 0.4f, 0.7f)));
        yield return new("one-way", Teal, new(Disc(Vector2.Zero, 0.66f), White),
            new(Line(new(-0.36f, 0f), new(0.1f, 0f), 0.2f).And(Head.Moved(0.18f, 0f)), Blue));
        var shield = Box(new(0f, 0.3f), new(0.5f, 0.3f), 0.04f)
            .And(Polygon(new(-0.5f, 0.1f), new(0.5f, 0.1f), new(0.3f, -0.4f), new(0f, -0.66f), new(-0.3f, -0.4f)));
        yield return new("spotless", Teal, new(shield, White), new(Tick(0.8f), Blue));
        yield return new("show-off", Teal, new(Star(0.72f, 0.32f), Gold), new(Disc(Vector2.Zero, 0.14f), White));
    }

    private static IEnumerable<Emblem> Secrets()
    {
        yield return new("already-leaving", Night, new(Box(new(-0.2f, 0f), new(0.4f, 0.62f), 0.04f).Edge(0.12f), White),
            new(Line(new(-0.2f, 0f), new(0.4f, 0f), Pen).And(Head.Moved(0.5f, 0f)), Gold));
        var speaker = Box(new(-0.46f, 0f), new(0.16f, 0.2f), 0.02f).And(Polygon(new(-0.4f, 0.14f), new(0f, 0.5f), new(0f, -0.5f), new(-0.4f, -0.14f)));
        yield return new("by-heart", Night, new(speaker, White),
            new(Line(new(0.22f, 0.2f), new(0.62f, -0.2f), Pen).And(Line(new(0.22f, -0.2f), new(0.62f, 0.2f), Pen)), Red));
        yield return new("evening-walk", Night, new(Disc(new(-0.04f, 0.1f), 0.52f).Without(Disc(new(0.22f, 0.26f), 0.46f)), Gold),
            new(Star(0.15f, 0.06f).Moved(0.42f, 0.4f), White), new(Line(new(-0.66f, -0.62f), new(0.66f, -0.62f), 0.1f), White));
        yield return new("shortcut", Night, new(Line(new(-0.5f, -0.5f), new(0.5f, 0.5f), 0.1f), White),
            new(Disc(new(-0.5f, -0.5f), 0.2f), Blue), new(Disc(new(0.5f, 0.5f), 0.2f), Red),
            new(Dots(), new Vector3(0.5f, 0.55f, 0.85f)));
    }

    private static IEnumerable<Emblem> Oddities()
    {
        // One side only; a turn by 180 degrees gives the other. The gold bar is painted first, so
        // the weights cover its ends.
        var weight = Box(new(-0.42f, 0f), new(0.1f, 0.36f), 0.05f).And(Box(new(-0.64f, 0f), new(0.08f, 0.22f), 0.04f));
        yield return new("practice", Night, new(Line(new(-0.4f, 0f), new(0.4f, 0f), Pen), Gold), new(weight.And(weight.Turned(180f)), White));
        var die = Box(Vector2.Zero, new(0.5f, 0.5f), 0.12f).Turned(-14f);
        var eyes = Disc(Vector2.Zero, 0.1f);
        // The middle eye is there already, so these four make five. They are turned later as one
        // shape, by the same -14 degrees as the die, which keeps them in line with its corners.
        foreach (var eye in new Vector2[] { new(-0.26f, 0.26f), new(0.26f, 0.26f), new(-0.26f, -0.26f), new(0.26f, -0.26f) }) eyes = eyes.And(Disc(eye, 0.1f));
        yield return new("lucky-dip", Night, new(die, White), new(eyes.Turned(-14f), Red));
        yield return new("own-colours", Night, new(Disc(Vector2.Zero, 0.66f).Without(Disc(new(0.4f, -0.42f), 0.2f)), White),
            new(Disc(new(-0.32f, 0.22f), 0.14f), Blue), new(Disc(new(0.08f, 0.38f), 0.14f), Red), new(Disc(new(-0.26f, -0.24f), 0.14f), Gold));
        var paper = Squeezed(Disc(Vector2.Zero, 0.5f), 1.2f);
        yield return new("new-lanterns", Night, new(Line(new(0f, 0.76f), new(0f, -0.8f), 0.06f), Gold), new(paper, Blue),
            new(Squeezed(Disc(Vector2.Zero, 0.5f), 0.7f).Edge(0.05f).And(Line(new(0f, 0.48f), new(0f, -0.48f), 0.05f)), White),
            new(Box(new(0f, 0.5f), new(0.26f, 0.07f), 0.03f).And(Box(new(0f, -0.5f), new(0.26f, 0.07f), 0.03f)), Gold));
        // The lines of the last layer have the colour of the ground, so they look cut out of the
        // white.
        yield return new("old-school", Night, new(Line(new(0f, 0.44f), new(0f, 0.8f), 0.07f), Gold),
            new(Box(new(0f, -0.1f), new(0.38f, 0.56f), 0.36f), White), new(Line(new(0f, 0.42f), new(0f, 0.08f), 0.06f).And(Line(new(-0.38f, 0.06f), new(0.38f, 0.06f), 0.06f)), Night));
        yield return new("slow-lane", Night, new(Line(new(-0.66f, -0.5f), new(0.42f, -0.5f), 0.2f).And(Line(new(0.42f, -0.5f), new(0.6f, -0.1f), 0.18f))
            .And(Line(new(0.6f, -0.1f), new(0.48f, 0.26f), 0.05f)).And(Line(new(0.6f, -0.1f), new(0.74f, 0.24f), 0.05f)), White),
            new(Disc(new(-0.14f, -0.02f), 0.44f), Red), new(Disc(new(-0.1f, -0.06f), 0.26f).Edge(0.07f), White));
        var (pearls, pearl) = (Disc(new(0f, 0.56f), 0.14f), Disc(new(0f, 0.56f), 0.14f));
        // Starts at 2 because place 0 is already in pearls and place 1 is left for the red one:
        // seven white and one red.
        for (var i = 2; i < 8; i++) pearls = pearls.And(pearl.Turned(i * 45f));
        yield return new("nobodys-perfect", Night, new(pearls, White), new(pearl.Turned(45f), Red));
        yield return new("on-the-dot", Night, new(Disc(Vector2.Zero, 0.54f).Edge(0.1f).And(Line(new(-0.74f, 0f), new(-0.3f, 0f), 0.08f))
            .And(Line(new(0.3f, 0f), new(0.74f, 0f), 0.08f)).And(Line(new(0f, -0.74f), new(0f, -0.3f), 0.08f)).And(Line(new(0f, 0.3f), new(0f, 0.74f), 0.08f)), White),
            new(Disc(Vector2.Zero, 0.14f), Red));
        var moon = Disc(Vector2.Zero, 0.38f).Without(Disc(new(0.18f, 0.1f), 0.34f));
        yield return new("double-bill", Night, new(moon.Moved(-0.26f, 0.2f), Gold), new(moon.Moved(0.3f, -0.22f), Blue));
    }

    private static IEnumerable<Emblem> Journeys()
    {
        yield return new("moving-up", Green, new(Line(new(0f, -0.6f), new(0f, 0.3f), 0.2f).And(Head.Turned(90f).Moved(0f, 0.4f)), White),
            new(Line(new(-0.46f, -0.6f), new(-0.46f, -0.1f), 0.14f), Blue), new(Line(new(0.46f, -0.6f), new(0.46f, -0.1f), 0.14f), Red));
        // The gates of a gear lever, which stands where it belongs.
        var gates = Line(new(-0.5f, 0f), new(0.5f, 0f), 0.1f);
        // The knobs below sit on the ends of these lines, such as (-0.5, -0.5) for second-gear, so
        // the numbers have to change together.
        foreach (var x in new[] { -0.5f, 0f, 0.5f }) gates = gates.And(Line(new(x, 0.5f), new(x, -0.5f), 0.1f));
        yield return new("second-gear", Green, new(gates, White), new(Disc(new(-0.5f, -0.5f), 0.18f), Gold));
        yield return new("third-gear", Green, new(gates, White), new(Disc(new(0f, 0.5f), 0.18f), Gold));
        yield return new("fourth-gear", Green, new(gates, White), new(Disc(new(0f, -0.5f), 0.18f), Gold));
        var guest = Disc(new(0f, 0.12f), 0.12f).And(Box(new(0f, -0.12f), new(0.15f, 0.1f), 0.08f));
        // The rows hold one, two and three guests. The shift of 0.21 is half the step of 0.42, so
        // those in the middle row stand between those in front.
        var back = guest.Moved(-0.21f, 0.1f).And(guest.Moved(0.21f, 0.1f));
        var front = guest.Moved(-0.42f, -0.4f).And(guest.Moved(0f, -0.4f)).And(guest.Moved(0.42f, -0.4f));
        yield return new("full-house", Green, new(guest.Moved(0f, 0.6f), Gold), new(back, Blue), new(front, White));
        yield return new("deep-end", Green, new(Line(new(0f, 0.66f), new(0f, 0.1f), 0.16f).And(Head.Turned(-90f).Moved(0f, 0.04f)), Gold),
            new(Wave(-0.36f), White), new(Wave(-0.64f), Blue));
        yield return new("heavy-duty", Green, new(Gear(), White), new(Disc(Vector2.Zero, 0.24f), Red));
        var globe = Disc(Vector2.Zero, 0.64f);
        // Edge comes after Squeezed, so the line keeps its 0.08 where the oval crosses the middle,
        // at x = 0.64 * 0.5 = 0.32 on either side.
        yield return new("grand-tour", Green, new(globe, Blue),
            new(globe.Edge(0.1f).And(Line(new(-0.6f, 0f), new(0.6f, 0f), 0.08f)).And(Line(new(0f, -0.6f), new(0f, 0.6f), 0.08f))
            .And(Squeezed(globe, 0.5f).Edge(0.08f)), White));
        yield return new("hard-graft", Green, new(Polygon(new(-0.74f, -0.56f), new(0.02f, 0.4f), new(0.74f, -0.56f)), White),
            new(Line(new(0.02f, 0.36f), new(0.02f, 0.78f), 0.07f).And(Polygon(new(0.04f, 0.78f), new(0.36f, 0.66f), new(0.04f, 0.54f))), Red),
            new(Polygon(new(-0.3f, -0.56f), new(0.02f, -0.14f), new(0.3f, -0.56f)), new(0.1f, 0.36f, 0.22f)));
        yield return new("songwriter", Green, new(Disc(new(-0.34f, -0.44f), 0.2f).And(Disc(new(0.3f, -0.3f), 0.2f)), White),
            new(Line(new(-0.19f, -0.44f), new(-0.19f, 0.44f), 0.09f).And(Line(new(0.45f, -0.3f), new(0.45f, 0.58f), 0.09f))
                .And(Line(new(-0.19f, 0.44f), new(0.45f, 0.58f), 0.2f)), White),
            new(Star(0.24f, 0.1f).Moved(-0.5f, 0.5f), Gold));
        yield return new("home-game", Green, new(Polygon(new(-0.74f, 0.02f), new(0f, 0.7f), new(0.74f, 0.02f)), Red),
            new(Box(new(0f, -0.3f), new(0.48f, 0.34f), 0.03f), White), new(Polygon(new(0.24f, -0.28f), new(-0.16f, -0.04f), new(-0.16f, -0.52f)), Blue));
        // The steps share a floor at y = -0.62, which is centre minus half height: -0.44 - 0.18,
        // -0.28 - 0.34 and, for the gold one, -0.1 - 0.52. To make a step higher, raise both
        // numbers by the same amount.
        var stairs = Box(new(-0.48f, -0.44f), new(0.2f, 0.18f), 0.02f).And(Box(new(0f, -0.28f), new(0.2f, 0.34f), 0.02f));
        yield return new("level-ten", Green, new(stairs, White), new(Box(new(0.48f, -0.1f), new(0.2f, 0.52f), 0.02f), Gold));
    }

    private static IEnumerable<Emblem> Sums()
    {
        yield return new("regular", Copper, new(Box(new(0f, -0.04f), new(0.58f, 0.54f), 0.08f), White), new(Box(new(0f, 0.42f), new(0.58f, 0.14f), 0.06f), Red),
            new(Tick(0.8f).Moved(0f, -0.12f), Copper));
        // Each colour takes two opposite quarters: blue at 0 and 180 degrees, red at 90 and 270.
        var (blue, red) = (Wedge(0f), Wedge(90f));
        yield return new("round-and-round", Copper, new(blue.And(blue.Turned(180f)), Blue),
            new(red.And(red.Turned(180f)), Red), new(Disc(Vector2.Zero, 0.2f).Edge(0.1f), White));
        yield return new("night-shift", Copper, new(Disc(Vector2.Zero, 0.62f).Edge(Pen), White),
            new(Line(Vector2.Zero, new(0f, 0.4f), Pen).And(Line(Vector2.Zero, new(0.26f, -0.14f), Pen)), Gold));
        var note = Box(Vector2.Zero, new(0.3f, 0.5f), 0.16f);
        yield return new("true-colours", Copper, new(note.Turned(-14f).Moved(-0.34f, 0f), Blue), new(note.Turned(14f).Moved(0.34f, 0f), Red));
        // The disc is flattened to a half height of 0.56 * 0.34 = 0.19 and centred on y = 0.02,
        // the top of the red box. It has to come after the box to cover that edge.
        yield return new("drummer", Copper, new(Box(new(0f, -0.3f), new(0.56f, 0.32f), 0.1f), Red),
            new(Squeezed(Disc(Vector2.Zero, 0.56f), 1f, 0.34f).Moved(0f, 0.02f), White),
            new(Line(new(-0.66f, 0.7f), new(-0.12f, 0.08f), 0.1f).And(Line(new(0.66f, 0.7f), new(0.12f, 0.08f), 0.1f)), Gold));
        var bolt = Polygon(new(0.16f, 0.74f), new(-0.42f, -0.1f), new(-0.04f, -0.1f), new(-0.16f, -0.74f), new(0.42f, 0.14f), new(0.04f, 0.14f));
        // The type is written out because there is only one layer: a bare new would be taken for
        // the whole params array, which cannot be made that way.
        yield return new("quick-fingers", Copper, new Layer(bolt, Gold));
        var chevron = Line(new(-0.18f, 0.4f), new(0.18f, 0f), 0.17f).And(Line(new(-0.18f, -0.4f), new(0.18f, 0f), 0.17f));
        yield return new("go-along", Copper, new(chevron.Moved(-0.42f, 0f), Blue), new(chevron, White), new(chevron.Moved(0.42f, 0f), Red));
    }

    /// <summary>Those of which there are several have a light for each one so far.</summary>
    private static IEnumerable<Emblem> Steps()
    {
        var again = Line(new(0.04f, 0.6f), new(0.04f, -0.24f), 0.08f).And(Line(new(0.3f, 0.6f), new(0.3f, -0.24f), 0.2f));
        var dots = Disc(new(-0.24f, 0.34f), 0.1f).And(Disc(new(-0.24f, 0.02f), 0.1f));
        // The place in the list gives the number of lights: 40 is at index 3, so encore-40 has
        // four. A number put in between adds a light to each one after it.
        var plays = new[] { 10, 20, 30, 40, 60, 80, 100 };
        for (var i = 0; i < plays.Length; i++) yield return new($"encore-{plays[i]}", Copper, new(again, White), new(dots, Red), new(Lights(i + 1), Gold));

        // The eye is what two discs have in common: the lower one ends at -0.34 + 0.76 = 0.42, the
        // upper one at 0.62 - 0.76 = -0.14. The middle is 0.14, and the move by 0.04 brings it to
        // 0.18, where the iris is.
        var eye = Disc(new(0f, -0.34f), 0.76f).Within(Disc(new(0f, 0.62f), 0.76f)).Moved(0f, 0.04f);
        var iris = Disc(new(0f, 0.18f), 0.24f);
        var notes = new[] { 750, 2000, 10000 };
        // The box begins at x = 0, so red covers just the right half of the blue iris.
        for (var i = 0; i < notes.Length; i++)
            yield return new($"colour-sense-{notes[i]}", Copper, new(eye, White), new(iris, Blue),
                new(iris.Within(Box(new(0.5f, 0.18f), new(0.5f, 0.5f), 0f)), Red), new(Lights(i + 1), Gold));

        var roof = Polygon(new(0f, 0.74f), new(0.66f, 0.3f), new(-0.66f, 0.3f));
        var poles = Line(new(-0.46f, 0.3f), new(-0.46f, -0.3f), 0.08f).And(Line(new(0f, 0.3f), new(0f, -0.3f), 0.08f)).And(Line(new(0.46f, 0.3f), new(0.46f, -0.3f), 0.08f));
        var turns = new[] { 40, 90 };
        for (var i = 0; i < turns.Length; i++)
            yield return new($"carousel-{turns[i]}", Copper, new(poles.And(Box(new(0f, -0.34f), new(0.64f, 0.07f), 0.03f)), White), new(roof, Red),
                new(Polygon(new(0f, 0.74f), new(0.22f, 0.3f), new(-0.22f, 0.3f)), White), new(Lights(i + 1), Gold));
    }

    /// <summary>
    /// A row of lights centred on x = 0: for three, the first is at -0.2 and the others at 0 and
    /// 0.2. Seven reach to 0.67 on either side. The count must be at least 1, since the first light
    /// is there in any case.
    /// </summary>
    private static Shape Lights(int count)
    {
        const float distance = 0.2f;
        var first = Disc(new(-(count - 1) * distance / 2f, -0.62f), 0.07f);
        var lights = first;
        for (var i = 1; i < count; i++) lights = lights.And(first.Moved(i * distance, 0f));
        return lights;
    }

    /// <summary>From one angle to another, against the clock, from the right.</summary>
    private static Shape Arc(float radius, float from, float to, float width = Pen) => p =>
    {
        // Angles are measured from the middle of the arc, so that one clamp to half its span finds
        // the nearest angle on it. The span must not be negative, or Math.Clamp throws.
        var middle = (from + to) / 2f;
        var angle = Atan2(p.Y, p.X) * 180f / PI - middle;
        // Whole turns are taken off first, which allows ends beyond 360. For an arc from 90 to 414
        // the middle is 252: a point at 60 degrees gives -192, becomes 168, is held at 162 and
        // ends as 414, the direction of 54.
        angle = Math.Clamp(angle - 360f * Round(angle / 360f), (from - to) / 2f, (to - from) / 2f) + middle;
        // The distance to one nearest point, less half the width, makes the ends of the arc round.
        return Vector2.Distance(p, new Vector2(Cos(angle * PI / 180f), Sin(angle * PI / 180f)) * radius) - width / 2f;
    };

    /// <summary>
    /// Stays in the upper right quarter, at least 0.06 from both axes before rounding, so that four
    /// of them, turned by 90 degrees each, do not touch.
    /// </summary>
    private static Shape Wedge(float turn) =>
        Polygon(new(0.06f, 0.24f), new(0.06f, 0.72f), new(0.46f, 0.56f), new(0.62f, 0.36f), new(0.72f, 0.06f), new(0.24f, 0.06f)).Rounded(0.02f).Turned(turn);

    /// <summary>
    /// Size scales the points but not the line, which stays 0.15 wide. Both lines share the lower
    /// point, so the corner is closed.
    /// </summary>
    private static Shape Tick(float size) =>
        Line(new Vector2(-0.3f, 0f) * size, new Vector2(-0.08f, -0.26f) * size, 0.15f)
            .And(Line(new Vector2(-0.08f, -0.26f) * size, new Vector2(0.34f, 0.28f) * size, 0.15f));

    /// <summary>
    /// Ten points, 36 degrees apart, take turns between outer and inner. Sine stands for x and
    /// cosine for y, so point 0 is (0, outer) and a tip points straight up.
    /// </summary>
    private static Shape Star(float outer, float inner) => Polygon([.. Enumerable.Range(0, 10).Select(i =>
        new Vector2(Sin(i * PI / 5f), Cos(i * PI / 5f)) * (i % 2 == 0 ? outer : inner))]);

    /// <summary>
    /// A band 0.06 to either side of a sine curve. The height above the curve overstates the
    /// distance where it slopes: the steepest slope is 0.08 * 9 = 0.72, and 1 / sqrt(1 + 0.72 *
    /// 0.72) is about 0.81, hence the factor 0.8. The last term ends the band a little beyond x =
    /// 0.72 on either side.
    /// </summary>
    private static Shape Wave(float y) => p => (Abs(p.Y - y - 0.08f * Sin(p.X * 9f)) - 0.06f) * 0.8f + Max(Abs(p.X) - 0.72f, 0f);

    /// <summary>
    /// The teeth begin at 0.54 - 0.14 = 0.4 from the middle, inside the disc of 0.48, so no gap
    /// opens between them. Eight turns of 45 degrees close the circle.
    /// </summary>
    private static Shape Gear()
    {
        var gear = Disc(Vector2.Zero, 0.48f);
        for (var i = 0; i < 8; i++) gear = gear.And(Box(new(0f, 0.54f), new(0.12f, 0.14f), 0.03f).Turned(i * 45f));
        return gear;
    }

    /// <summary>
    /// Leads up from (-0.5, -0.1) to the corner at (-0.5, 0.5) and on to the right, the long way
    /// round beside the straight line of shortcut.
    /// </summary>
    private static Shape Dots()
    {
        var dots = Disc(new(-0.5f, -0.1f), 0.06f);
        foreach (var place in new Vector2[] { new(-0.5f, 0.2f), new(-0.5f, 0.5f), new(-0.2f, 0.5f), new(0.1f, 0.5f) }) dots = dots.And(Disc(place, 0.06f));
        return dots;
    }

    /// <summary>
    /// Dividing the point stretches the shape by the factors, which must be above zero: a disc of
    /// 0.5 with x = 1.2 reaches to 0.6. The result is multiplied by the smaller factor so that it
    /// does not overstate the distance, which the painter needs for its edges and shadow.
    /// </summary>
    private static Shape Squeezed(Shape shape, float x, float y = 1f) => p => shape(new Vector2(p.X / x, p.Y / y)) * Min(x, y);
}
