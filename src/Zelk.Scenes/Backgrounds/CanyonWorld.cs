/*
 * Builds the canyon scene: its colourings, and the templates for ground, floating stones,
 * particles and shooting stars. MakeObjects first makes the templates of a single stone piece and
 * a single great stone piece, then returns the scene's list, in which rows repeat those pieces at
 * fixed distances. The great stones are moved by an animator whose trigger is picked by
 * FeelsMusic, while the shooting stars are emitted by events on a clip that follows the track.
 * Clips find the objects they move by name, so object names and clip paths have to change
 * together.
 */
namespace Zelk.Scenes;

/// <summary>Folded hills on both sides, a low sun ahead, and stones that float over the valley.</summary>
internal static class CanyonWorld
{
    /// <summary>
    /// Each is both the step of a row and the measure by which its piece is laid out, so changing
    /// one moves the stones within the piece as well. Great stones stand at a quarter of 21 before
    /// and behind the middle, 10.5 apart, which makes left and right alternate evenly along the
    /// row.
    /// </summary>
    private const float StoneDistance = 7f, GreatStoneDistance = 21f;

    /// <summary>In bars.</summary>
    private const int LongestSong = 400;

    public static readonly WorldColouring[] Colourings =
    [
        new("Canyon sunset")
        {
            Landmark = Landmarks.Sun,
            Above = new Color(0.17f, 0.1f, 0.3f), Horizon = new Color(0.66f, 0.3f, 0.27f),
            Light = new Color(1f, 0.7f, 0.42f), Ground = new Color(0.15f, 0.08f, 0.27f),
            Height = 6.5f, Sharpness = 1.25f, LightAngle = new Vector3(60f, 0f, 20f),
        },
        new("Canyon day")
        {
            Landmark = Landmarks.Kite,
            Above = new Color(0.06f, 0.22f, 0.55f), Horizon = new Color(0.36f, 0.5f, 0.68f),
            Light = new Color(1f, 0.84f, 0.56f), Ground = new Color(0.1f, 0.2f, 0.42f),
            Height = 6.5f, Sharpness = 1.25f, LightAngle = new Vector3(60f, 0f, 20f), Clouds = 0.5f,
        },
        new("Canyon moons")
        {
            Landmark = Landmarks.TwoMoons,
            Above = new Color(0.08f, 0.06f, 0.2f), Horizon = new Color(0.3f, 0.25f, 0.52f),
            Light = new Color(0.68f, 0.8f, 1f), Ground = new Color(0.07f, 0.08f, 0.2f),
            Height = 6.5f, Sharpness = 1.25f, LightAngle = new Vector3(60f, 0f, 20f),
        },
    ];

    public static SceneObjectAssetReference[] MakeObjects()
    {
        // This piece and the great one are not in the returned list themselves. They enter the
        // scene through the rows that refer to them, so they have to exist before the rows are
        // made.
        var stones = WorldParts.Template("Canyon stones",
            () => WorldParts.Shape("Stones", MakeStones(11), WorldParts.Material(
            "world/object", ("_Color", Color.Gray(0.34f)), ("_GlowColor", Color.Gray(0.8f)),
            ("_Pulse", new Vector4(0.8f, 2.5f, 0.5f, 0.1f)))));
        var greatStones = WorldParts.Template("Canyon great stones", MakeGreatStones);
        return
        [
            WorldParts.Template("Canyon hills", () => WorldParts.Ground(
                TessellationPatternType.TriangleSmooth, 70, 90, 0.5f,
                static (_, material) => material.SetVector(ShaderIds.Of("_Valley"), new Vector4(3.5f, 13f, 0f, 0f)))),
            WorldParts.Template("Canyon sparks", () => WorldParts.Sparks()),
            WorldParts.Template("Canyon stone row", () => WorldParts.Row("Stone row", stones, StoneDistance)),
            WorldParts.Template("Canyon great stone row", () => WorldParts.Row("Great stone row", greatStones,
                GreatStoneDistance)),
            WorldParts.Template("Canyon shooting stars", MakeShootingStars),
            WorldParts.Template("Canyon dust", () => WorldParts.Motes("Dust", 0.6f, 26f,
                0.15f, 0.35f)),
        ];
    }

    /// <summary>They lift off the ground when the music is full, and sink when that is over.</summary>
    private static SceneObject MakeGreatStones()
    {
        var root = new SceneObject("Great stones");
        var shape = new ShapeBuilder();
        foreach (var side in (float[])[-1f, 1f])
            shape.Crystal(new Vector3(side * 5.2f, 0f, side * GreatStoneDistance / 4f), 0.8f, 2.1f, side,
                WorldShapes.Pale, WorldShapes.Body);
        // So large that they would flash too often with every beat of a fast song.
        WorldParts.Shape("Lifted", shape.Build("Great stones"),
            WorldParts.Material("world/object", ("_Color", Color.Gray(0.4f)),
            ("_GlowColor", Color.Gray(0.9f)), ("_Pulse", new Vector4(0.9f, 2.5f, 0.5f, 0.05f))), root.Transform);

        // The triggers only choose between two heights of the child "Lifted". That name is the
        // path in both clips, and must stay the name given to the shape above.
        var lifting = new AnimatorController("Great stones").Trigger("Sink").Trigger("Rise");
        var layer = lifting.Layer("Height");
        var low = layer.State("Low", new Clip("Low").Curve("Lifted", Channels.Y, Curve.Constant(-0.9f)));
        // It hovers between 2.2 and 2.6, and ends where it began so that the loop has no jump.
        var high = layer.State("High", new Clip("High", loop: true).Curve("Lifted", Channels.Y,
            new Curve(new(0f, 2.2f), new(1.5f, 2.6f), new(3f, 2.2f))));
        layer.Any.To(low, fade: 2.5f).When("Sink");
        layer.Any.To(high, fade: 1.2f).When("Rise");
        var animator = root.Add<Animator>();
        animator.Controller = lifting;
        var triggers = root.Add<AnimateAnimatorTriggers>();
        triggers.animator = animator;
        // FeelsMusic writes the fullness as an index into this array: 0 and 1 sink the stones, and
        // 2 lifts them. The order must therefore match the numbers of MusicFullness.
        triggers.triggers = ["Sink", "Sink", "Rise"];
        // It looks up the triggers beside it once, when it is created, so they must be on this
        // object by then.
        root.Add<FeelsMusic>();
        return root;
    }

    /// <summary>One every four bars.</summary>
    private static SceneObject MakeShootingStars()
    {
        var root = new SceneObject("Shooting stars");
        var place = new SceneObject("Above the player", root.Transform);
        place.Add<PlaceOnWorldOffsetFromTransform>();
        var stars = new SceneObject("Stars", place.Transform).Add<ParticleSystem>();
        // They start far to the left and are turned a quarter round, to fly across the view. In
        // 1.1 seconds, at a speed of 55 to 75, a star covers 60.5 to 82.5 units.
        stars.Transform.LocalPosition = new Vector3(-40f, 14f, 90f);
        stars.Transform.LocalEuler = new Vector3(12f, 90f, 0f);
        // With the steady emission off, a star appears only when the clip's event calls Emit.
        stars.EmissionEnabled = false;
        stars.MaxParticles = 4;
        stars.StartLifetime = 1.1f;
        stars.StartSpeed = new MinMax(55f, 75f);
        stars.StartSize = 1f;
        stars.PointsAlongVelocity = true;
        stars.Shape = new ParticleShape { kind = ParticleShape.Kind.Box, size = new Vector3(1f, 12f, 1f) };
        // White at the head and black nine units behind it, where both far corners meet in one
        // point. The tail lies along negative z, so it trails only while the particle points along
        // its velocity.
        stars.ParticleMesh = new ShapeBuilder().Fade(Color.White, Color.Black, new Vector3(0f, 0.12f, 0f),
            new Vector3(0f, -0.12f, 0f), new Vector3(0f, 0f, -9f), new Vector3(0f, 0f, -9f)).Build("Trail");
        stars.SharedMaterial = WorldParts.Material("world/spark", ("_Softness", new Vector4(-1f)));
        stars.SceneObject.Add<EmitParticleEvent>().particle = stars;
        var calls = stars.SceneObject.Add<TrackAnimation>();
        calls.triggerAnimationEvents = true;
        calls.clip = new Clip("Every four bars");
        // Events fall on bars 2, 6, 10 and so on up to 398. A song that outlasts the limit gets no
        // more stars after that.
        for (var bar = 2; bar < LongestSong; bar += 4)
            calls.clip.Event<EmitParticleEvent>(bar, static star => star.Emit());
        return root;
    }

    private static Mesh MakeStones(int seed)
    {
        // The fixed seed gives the same four stones at each build. The draws are taken in order,
        // so one more or one less in the loop changes all the stones that follow.
        var (random, shape) = (new Random(seed), new ShapeBuilder());
        for (var side = -1; side <= 1; side += 2)
            for (var i = 0; i < 2; i++)
            {
                // The inner stone lands 4.2 to 5.6 from the middle and the outer one 7.6 to 9, so
                // the two of a side never share a place. The height below is counted from the
                // ground at this very x.
                var x = side * (4.2f + i * 3.4f + random.NextSingle() * 1.4f);
                var center = new Vector3(x, WorldShapes.GroundAt(x) + 1.4f + random.NextSingle() * 2.4f,
                    random.NextSingle() * StoneDistance);
                var size = 0.28f + random.NextSingle() * 0.35f;
                shape.Crystal(center, size, size * 1.9f, random.NextSingle() * 6f, WorldShapes.Body, WorldShapes.Dim);
            }
        return shape.Build("Stones");
    }
}
