/*
 * Supplies the two colourings and the scenery of a world in space. MakeObjects registers a gate, a
 * piece of rubble and a pair of satellites as templates, then registers rows that repeat them at
 * fixed distances, along with sparks and dust. The Make methods run as the builders of those
 * templates. The distance constants tie the two halves together: a row uses them as its step, and
 * the rubble and satellites spread themselves over the same depth.
 */
namespace Zelk.Scenes;

/// <summary>No ground at all: the track runs through gates between stars, past what is left of a moon.</summary>
internal static class OrbitWorld
{
    /// <summary>
    /// RubbleDistance and SailDistance are also used inside the templates, so a changed step moves
    /// their contents along with it: rubble is scattered over z from 0 to 8, and the second
    /// satellite stands at z = 8, half of 16.
    /// </summary>
    private const float GateDistance = 4f, RubbleDistance = 8f, SailDistance = 16f;

    public static readonly WorldColouring[] Colourings =
    [
        new("Orbit velvet")
        {
            Landmark = Landmarks.MirrorBall,
            Above = new Color(0.08f, 0.02f, 0.1f), Horizon = new Color(0.42f, 0.1f, 0.36f),
            Light = new Color(0.78f, 0.94f, 1f), Ground = new Color(0.07f, 0.02f, 0.1f),
            IsInSpace = true, Clouds = 0.5f,
        },
        new("Orbit glass")
        {
            Landmark = Landmarks.Carousel,
            Above = new Color(0.05f, 0.08f, 0.18f), Horizon = new Color(0.3f, 0.4f, 0.62f),
            Light = new Color(1f, 0.84f, 0.5f), Ground = new Color(0.05f, 0.07f, 0.14f),
            IsInSpace = true, Clouds = 0.5f,
        },
    ];

    public static SceneObjectAssetReference[] MakeObjects()
    {
        // These three are registered first because the rows below capture their references. They
        // are left out of the returned array, since the rows bring them in.
        var gate = WorldParts.Template("Orbit gate", MakeGate);
        var rubble = WorldParts.Template("Orbit rubble",
            MakeRubble);
        var sails = WorldParts.Template("Orbit sails", MakeSails);
        return
        [
            WorldParts.Template("Orbit sail row", () => WorldParts.Row("Sail row", sails, SailDistance, start: 5f)),
            WorldParts.Template("Orbit gates", () => WorldParts.RowOnTrack("Gates", gate, GateDistance)),
            WorldParts.Template("Orbit sparks", () => WorldParts.Sparks()),
            WorldParts.Template("Orbit rubble row", () => WorldParts.Row("Rubble row", rubble, RubbleDistance)),
            WorldParts.Template("Orbit dust", () => WorldParts.Motes("Dust", 0.6f, 36f,
                0.1f, 0.1f)),
        ];
    }

    private static Material MakeMaterial() => WorldParts.Material("world/object",
        ("_Color", Color.Gray(0.26f)), ("_GlowColor", Color.Gray(0.68f)),
        ("_Pulse", new Vector4(0.85f, 3f, 1f, 0.12f)));

    /// <summary>Three arcs that turn once in two bars.</summary>
    private static SceneObject MakeGate()
    {
        var gate = new SceneObject("Gate");
        var shape = new ShapeBuilder();
        // Each arc gives up 0.03 of a turn at both ends. The first runs from 0.03 to about 0.30
        // and the second from about 0.36 to 0.64, so the gaps are 0.06 of a turn, also where the
        // third meets the first.
        for (var i = 0; i < 3; i++) shape.Gate(2.6f, 0.09f, 10, i / 3f + 0.03f, (i + 1) / 3f - 0.03f);
        var arcs = WorldParts.Shape("Arcs", shape.Build("Gate"), MakeMaterial(), gate.Transform);
        var turning = arcs.Add<TrackAnimation>();
        // 0 and 360 degrees are the same position, so the loop shows no jump. Only the arcs turn;
        // the gate's root keeps its own rotation.
        turning.clip = new Clip("Turn", loop: true)
            .Curve<Transform>(static (t, degrees) => t.LocalEuler = new Vector3(0f, 0f, degrees),
                Curve.Linear(0f, 0f, 2f, 360f));
        turning.wrapMode = ClipWrap.Loop;
        return gate;
    }

    /// <summary>Satellites that spread their sails as the music fills.</summary>
    private static SceneObject MakeSails()
    {
        const float Aside = 6f, Size = 1.9f;
        var root = new SceneObject("Sails");
        var body = new ShapeBuilder().Crystal(Vector3.Zero, 0.35f, 0.7f, 0f, WorldShapes.Pale, WorldShapes.Body).Build("Body");
        var sail = new ShapeBuilder();
        // Four flat panels with gaps of 0.04 between them: the first covers x from 0.4 to 0.835
        // and the second begins at 0.875. The last ends at 2.26. All x are measured from the
        // centre of the body, which matters when Spread scales them.
        for (var i = 0; i < 4; i++)
            sail.Face(i % 2 == 0 ? WorldShapes.Glow : WorldShapes.Dim, new Vector3(0.4f + i * Size / 4f, -0.5f, 0f),
                new Vector3(0.4f + i * Size / 4f, 0.5f, 0f), new Vector3(0.36f + (i + 1) * Size / 4f, 0.5f, 0f),
                new Vector3(0.36f + (i + 1) * Size / 4f, -0.5f, 0f));
        var (mesh, material) = (sail.Build("Sail"), MakeMaterial());
        for (var i = 0; i < 2; i++)
        {
            var satellite = WorldParts.Shape($"Satellite {i}", body, material, root.Transform);
            // Gives (-6, 2.2, 0) tilted by -20 degrees and (6, 0.7, 8) tilted by 20, so the two
            // stand on opposite sides, at different heights and half a step apart.
            satellite.Transform.LocalPosition = new Vector3((i * 2f - 1f) * Aside, 2.2f - i * 1.5f, i * SailDistance / 2f);
            satellite.Transform.LocalEuler = new Vector3(0f, 0f, i * 40f - 20f);
            WorldParts.Shape("Right", mesh, material, satellite.Transform);
            // The same mesh after half a turn about z, so it reaches toward negative x.
            WorldParts.Shape("Left", mesh, material, satellite.Transform).Transform.LocalEuler = new Vector3(0f, 0f, 180f);
        }
        WorldParts.FollowMusic(root, 1f, Spread(0.08f), Spread(0.5f), Spread(1.2f));
        return root;

        static Clip Spread(float wide)
        {
            // Only x changes. The sail's origin is the body's centre, so at 0.08 its far edge is
            // drawn in to about 0.18 from there, at 0.5 it lies at 1.13 and at 1.2 at about 2.7.
            Curve[] scale = [Curve.Constant(wide), Curve.Constant(1f), Curve.Constant(1f)];
            var clip = new Clip("Spread");
            // Paths from the root, which must match the names given to the satellites and sails
            // above.
            foreach (var sail in (string[])["Satellite 0/Right", "Satellite 0/Left", "Satellite 1/Right", "Satellite 1/Left"])
                clip.Curve(sail, Channels.Scale, scale);
            return clip;
        }
    }

    /// <summary>The large pieces turn slowly. Between them glitters ice.</summary>
    private static SceneObject MakeRubble()
    {
        const int Pieces = 14, Large = 3, Specks = 12;
        // A fixed seed gives the same rubble on each build. Pieces, rocks and ice draw from this
        // one sequence, so an added or removed draw changes everything placed after it.
        var random = new Random(21);
        var root = new SceneObject("Rubble");
        var (shape, material) = (new ShapeBuilder(), MakeMaterial());
        for (var i = 0; i < Pieces; i++)
        {
            // The product of two random numbers favours small pieces: sizes run from 0.15 to just
            // under 0.85, with a mean of about 0.33.
            var (place, size) = (Scatter(i), 0.15f + random.NextSingle() * random.NextSingle() * 0.7f);
            shape.Crystal(place, size, size * 0.9f, random.NextSingle() * 6f, WorldShapes.Body,
                i % 5 == 0 ? WorldShapes.Dim : WorldShapes.Body);
        }
        WorldParts.Shape("Small", shape.Build("Rubble"), material, root.Transform);
        for (var i = 0; i < Large; i++)
        {
            // Built around its own origin and placed through its transform, so that it spins on
            // the spot. The small pieces have their places baked into one shared mesh and cannot
            // turn singly.
            var rock = new ShapeBuilder().Crystal(Vector3.Zero, 0.9f + i * 0.25f, 0.9f, i, WorldShapes.Body,
                WorldShapes.Pale);
            var large = WorldParts.Shape("Large", rock.Build("Rock"), material, root.Transform);
            large.Transform.LocalPosition = Scatter(i) * new Vector3(1.3f, 1f, 1f);
            var turning = large.Add<RotateObject>();
            turning.rotationPerSecond = 9f + i * 5f;
            turning.rotationAxis = Rotation.Normalize(new Vector3(1f, i - 1f, 0.4f));
        }

        var ice = new SceneObject("Ice", root.Transform);
        // Empty objects that only mark positions for SpawnParticlesAtChildPositions below.
        for (var i = 0; i < Specks; i++) new SceneObject("Speck", ice.Transform).Transform.LocalPosition = Scatter(i);
        var specks = new SceneObject("Specks", ice.Transform).Add<ParticleSystem>();
        // The system emits nothing by itself. Its particles get no speed and the longest possible
        // lifetime, so they stay where they are put.
        specks.EmissionEnabled = false;
        specks.MaxParticles = Specks;
        specks.StartLifetime = float.MaxValue;
        specks.StartSpeed = 0f;
        specks.StartSize = new MinMax(0.08f, 0.22f);
        specks.SharedMaterial = WorldParts.Material("world/spark");
        ice.Add<SpawnParticlesAtChildPositions>().spawnOnSystem = specks;
        return root;

        // Even i goes to the left and odd i to the right, with x 4 to 13 from the middle, which
        // keeps all centres off the track. Height runs from -4 to 5.
        Vector3 Scatter(int i) => new((i % 2 * 2 - 1) * (4f + random.NextSingle() * 9f), random.NextSingle() * 9f - 4f,
            random.NextSingle() * RubbleDistance);
    }
}
