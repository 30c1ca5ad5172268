/*
 * Supplies the colourings and the scenery of an underwater world. MakeObjects registers the weed
 * and the vents as templates, then rows that repeat them, together with the ground of columns,
 * sparks and drifting bubbles. MakeVents joins two kinds of movement on one root: clips from Open
 * that shape the flowers with the music, and a looping clip that drives the bubbles by the beat.
 * Weed and vents take their height from WorldShapes.GroundAt, so that they stand on the ground.
 */
namespace Zelk.Scenes;

/// <summary>Six-sided columns under water that the music lifts, with weed that glows and bubbles that rise.</summary>
internal static class ReefWorld
{
    /// <summary>
    /// Each is the step of a row and also the depth its template fills: weed is scattered over z
    /// from 0 to 5, and the second vent stands at 7.5, half of 15.
    /// </summary>
    private const float WeedDistance = 5f, VentDistance = 15f;

    /// <summary>
    /// The three share their hills, sharpness and clouds, and differ in colours and landmark.
    /// </summary>
    public static readonly WorldColouring[] Colourings =
    [
        new("Reef copper")
        {
            Landmark = Landmarks.Cogs,
            Above = new Color(0.04f, 0.14f, 0.15f), Horizon = new Color(0.11f, 0.34f, 0.31f),
            Light = new Color(1f, 0.66f, 0.36f), Ground = new Color(0.03f, 0.13f, 0.15f),
            Height = 3f, Hills = 6, Sharpness = 2f, Clouds = 0.12f,
        },
        new("Reef lanterns")
        {
            Landmark = Landmarks.Lanterns,
            Above = new Color(0.07f, 0.06f, 0.15f), Horizon = new Color(0.34f, 0.2f, 0.27f),
            Light = new Color(1f, 0.66f, 0.34f), Ground = new Color(0.07f, 0.06f, 0.17f),
            Height = 3f, Hills = 6, Sharpness = 2f, Clouds = 0.12f,
        },
        new("Reef ink")
        {
            Landmark = Landmarks.Wheel,
            Above = new Color(0.06f, 0.07f, 0.2f), Horizon = new Color(0.2f, 0.24f, 0.48f),
            Light = new Color(0.72f, 0.8f, 1f), Ground = new Color(0.05f, 0.06f, 0.19f),
            Height = 3f, Hills = 6, Sharpness = 2f, Clouds = 0.12f,
        },
    ];

    public static SceneObjectAssetReference[] MakeObjects()
    {
        // Weed and vents are registered before the rows that capture their references.
        var weed = WorldParts.Template("Reef weed", () => WorldParts.Shape("Weed", MakeWeed(5), WorldParts.Material(
            "world/object", ("_Color", Color.Gray(0.25f)), ("_GlowColor", Color.Gray(0.72f)),
            ("_Pulse", new Vector4(0.75f, 2f, 1f, 0.16f)))));
        var vents = WorldParts.Template("Reef vents", MakeVents);
        // Registered only; the reference is not used here and the lantern is not among the
        // returned objects.
        WorldParts.Template("Lantern", Landmarks.Lantern);
        return
        [
            WorldParts.Template("Reef columns", () => WorldParts.Ground(TessellationPatternType.Hexagon, 34, 120, 0.5f,
                static (ground, _) =>
                {
                    ground.shapeInset = 0.07f;
                    ground.shapeDefaultHeight = 0.1f;
                    ground.useSpectrumData = true;
                })),
            WorldParts.Template("Reef sparks", () => WorldParts.Sparks()),
            WorldParts.Template("Reef weed row", () => WorldParts.Row("Weed row", weed, WeedDistance)),
            WorldParts.Template("Reef vent row", () => WorldParts.Row("Vent row", vents, VentDistance, start: 3f)),
            WorldParts.Template("Reef bubbles", () => WorldParts.Motes("Bubbles", 0.6f, 40f,
                0.2f, 0.8f)),
        ];
    }

    /// <summary>They bubble with every beat. The flowers on them open as the music fills.</summary>
    private static SceneObject MakeVents()
    {
        const float Aside = 3.9f;
        var root = new SceneObject("Vents");
        var stone = new ShapeBuilder();
        var material = WorldParts.Material("world/object", ("_Color", Color.Gray(0.25f)),
            ("_GlowColor", Color.Gray(0.55f)),
            ("_Pulse", new Vector4(0.6f, 2f, 1f, 0.1f)));
        var petals = MakePetals();
        var bubbling = root.Add<EmitParticlesWithAnimatedTime>();
        // The length must match the loop below, which fills one entry for each vent.
        bubbling.systems = new EmitParticlesWithAnimatedTime.SystemToEmit[2];
        for (var i = 0; i < 2; i++)
        {
            // Gives x = -3.9 at z = 0 and x = 3.9 at z = 7.5. The flower and the source of the
            // bubbles both sit 1.1 above this point, the height given to the cone, so the three
            // numbers must change together.
            var foot = new Vector3((i * 2f - 1f) * Aside, WorldShapes.GroundAt(Aside), i * VentDistance / 2f);
            stone.Cone(foot, 0.75f, 0.3f, 1.1f, WorldShapes.Body);
            WorldParts.Shape($"Flower {i}", petals, material, root.Transform).Transform.LocalPosition =
                foot + new Vector3(0f, 1.1f, 0f);
            var bubbles = new SceneObject("Bubbles", root.Transform).Add<ParticleSystem>();
            bubbles.MaxParticles = 40;
            bubbles.StartLifetime = new MinMax(1.2f, 2.2f);
            bubbles.StartSpeed = new MinMax(1.6f, 3f);
            bubbles.StartSize = new MinMax(0.05f, 0.14f);
            // The rotation of -90 degrees about x turns the z axis upward, so the bubbles leave
            // the vent toward the surface.
            bubbles.Shape = new ParticleShape
            {
                radius = 0.15f, angle = 9f, position = foot + new Vector3(0f, 1.1f, 0f),
                rotation = new Vector3(-90f, 0f, 0f),
            };
            bubbles.SharedMaterial = WorldParts.Material("world/spark", ("_Softness", new Vector4(0.25f)));
            bubbling.systems[i] = new() { system = bubbles, rate = 6f };
        }
        // Built after the loop, because both cones go into this one mesh. The flowers are separate
        // objects, as they have to be scaled.
        WorldParts.Shape("Stone", stone.Build("Stone"), material, root.Transform);
        WorldParts.FollowMusic(root, 0.8f, Open(0.3f, 1.7f), Open(0.6f, 1.3f), Open(1.1f, 0.8f));

        var beat = root.Add<TrackAnimation>();
        beat.timeScaleType = TrackAnimationTimeScale.Beat;
        beat.wrapMode = ClipWrap.Loop;
        // The time climbs from 0 to 1 in the first 0.3 of a beat and then stands still, so the
        // bubbles come in a burst at its start and pause until the next one.
        beat.clip = new Clip("Bubble", loop: true).Curve<EmitParticlesWithAnimatedTime>(
            static (vent, time) => vent.time = time, new Curve(new(0f, 0f), new(0.3f, 1f), new(1f, 1f)));
        return root;
    }

    /// <summary>
    /// Six four-cornered petals, 60 degrees apart. For i = 0 the corners are (0, 0, 0.25), (-0.25,
    /// 0.4, 0.8), (0, 0.65, 1.3) and (0.25, 0.4, 0.8): narrow at the base, widest at 0.8 and rising
    /// to the tip. The origin lies at the base, so scaling leaves the flower on its stone.
    /// </summary>
    private static Mesh MakePetals()
    {
        var petals = new ShapeBuilder();
        for (var i = 0; i < 6; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 6f);
            petals.Face(i % 2 == 0 ? WorldShapes.Glow : WorldShapes.Dim, new Vector3(sin * 0.25f, 0f, cos * 0.25f),
                new Vector3(sin * 0.8f - cos * 0.25f, 0.4f, cos * 0.8f + sin * 0.25f),
                new Vector3(sin * 1.3f, 0.65f, cos * 1.3f),
                new Vector3(sin * 0.8f + cos * 0.25f, 0.4f, cos * 0.8f - sin * 0.25f));
        }
        return petals.Build("Petals");
    }

    /// <summary>Closed they are tall and narrow.</summary>
    private static Clip Open(float width, float height)
    {
        // Width goes to x and z, height to y. At 0.3 and 1.7 the tips reach 0.39 outward and 1.1
        // up; at 1.1 and 0.8 they reach 1.43 outward and 0.52 up.
        Curve[] scale = [Curve.Constant(width), Curve.Constant(height), Curve.Constant(width)];
        // The names must match those that MakeVents gives its flowers.
        return new Clip("Petals").Curve("Flower 0", Channels.Scale, scale).Curve("Flower 1", Channels.Scale, scale);
    }

    /// <summary>Stalks with a light at the end.</summary>
    private static Mesh MakeWeed(int seed)
    {
        // The fixed seed gives the same weed on each build. The order of the draws is part of the
        // result.
        var (random, shape) = (new Random(seed), new ShapeBuilder());
        for (var side = -1; side <= 1; side += 2)
            for (var i = 0; i < 7; i++)
            {
                // Keeps x at least 3.6 from the middle on either side, so no stalk stands on the
                // track.
                var x = side * (3.6f + random.NextSingle() * 6f);
                var (z, height) = (random.NextSingle() * WeedDistance, 0.5f + random.NextSingle() * 1.9f);
                // Starts half a unit below the ground so that no stalk floats. With height 1 the
                // box runs from 0.75 below the ground to 0.75 above it, and the light sits at 0.8,
                // just over its end.
                var foot = WorldShapes.GroundAt(x) - 0.5f;
                shape.Box(new Vector3(x, foot + height / 2f, z), new Vector3(0.04f, height + 0.5f, 0.04f),
                    WorldShapes.Dim, WorldShapes.Dim)
                    .Crystal(new Vector3(x, foot + height + 0.3f, z), 0.09f, 0.2f, random.NextSingle() * 6f,
                        WorldShapes.Glow, WorldShapes.Dim);
            }
        return shape.Build("Weed");
    }
}
