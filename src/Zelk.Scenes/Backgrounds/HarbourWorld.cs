/*
 * Builds the harbour scene: two colourings, and templates for water, town blocks, lamps, cranes,
 * searchlights, screens and the ferry. MakeObjects makes one piece of each repeated thing and then
 * the rows that set it along the track. Pieces are laid out within the length of their row's step,
 * so the distances tie meshes and rows together. Motion comes from clips that follow the bars or
 * the music, and these find their targets by object name.
 */
namespace Zelk.Scenes;

/// <summary>A town at night, on black water. Lamps line the way, and their light beats.</summary>
internal static class HarbourWorld
{
    /// <summary>
    /// Cranes and searchlights share a step of 18, and their rows start at 4 and 13. That is 9
    /// apart, so each stands half way between two of the other.
    /// </summary>
    private const float BlockLength = 9f, CraneDistance = 18f, LampDistance = 3f, ScreenDistance = 27f;

    public static readonly WorldColouring[] Colourings =
    [
        new("Harbour neon")
        {
            Landmark = Landmarks.StripedSun,
            Above = new Color(0.13f, 0.05f, 0.27f), Horizon = new Color(0.62f, 0.15f, 0.45f),
            Light = new Color(1f, 0.72f, 0.4f), Ground = new Color(0.06f, 0.05f, 0.2f),
            Height = 0.25f, Drift = new Vector2(0.01f, 0.015f), GroundLevel = -0.5f,
        },
        new("Harbour lamp")
        {
            Landmark = Landmarks.Lighthouse,
            Above = new Color(0.08f, 0.12f, 0.23f), Horizon = new Color(0.22f, 0.32f, 0.5f),
            Light = new Color(1f, 0.86f, 0.58f), Ground = new Color(0.04f, 0.07f, 0.14f),
            Height = 0.25f, Drift = new Vector2(0.01f, 0.015f), GroundLevel = -0.5f,
        },
    ];

    public static SceneObjectAssetReference[] MakeObjects()
    {
        // Pieces come before the list because its rows refer to them. They are not in the list
        // themselves.
        var block = WorldParts.Template("Harbour block", () => WorldParts.Shape("Block", MakeBlock(3), MakeMaterial()));
        var lamps = WorldParts.Template("Harbour lamps",
            () => WorldParts.Shape("Lamps", MakeLamps(), MakeMaterial(beats: 0.85f)));
        var screens = WorldParts.Template("Harbour screens", MakeScreens);
        var cranes = WorldParts.Template("Harbour cranes", MakeCranes);
        var searchlights = WorldParts.Template("Harbour searchlights", MakeSearchlights);
        return
        [
            WorldParts.Template("Harbour water", () => WorldParts.Ground(TessellationPatternType.Square, 84, 104, 0.4f,
                static (ground, _) => (ground.shapeInset, ground.shapeDefaultHeight) = (0.1f, 0.06f))),
            WorldParts.Template("Harbour sparks", () => WorldParts.Sparks()),
            WorldParts.Template("Harbour blocks", () => WorldParts.Row("Blocks", block, BlockLength)),
            WorldParts.Template("Harbour lamp row", () => WorldParts.Row("Lamp row", lamps, LampDistance)),
            WorldParts.Template("Harbour crane row", () => WorldParts.Row("Crane row", cranes, CraneDistance,
                start: 4f)),
            WorldParts.Template("Harbour searchlight row", () => WorldParts.Row("Searchlight row", searchlights, CraneDistance,
                start: 13f)),
            WorldParts.Template("Harbour ferry", Ferry.Make),
            WorldParts.Template("Harbour screen row", () => WorldParts.Row("Screen row", screens, ScreenDistance)),
        ];
    }

    /// <summary>
    /// Blocks, masts and lamps share these colours and differ in the first part of the pulse alone:
    /// 0.35 unless told otherwise, 0.85 for the lamps and 0.8 for the crane arms.
    /// </summary>
    private static Material MakeMaterial(float beats = 0.35f) => WorldParts.Material("world/object",
        ("_Color", new Color(0.1f, 0.1f, 0.2f)), ("_GlowColor", new Color(0.72f, 0.5f, 0.3f)),
        ("_Pulse", new Vector4(beats, 3f, 1f, 0.08f)), ("_Tint", default));

    private static Mesh MakeBlock(int seed)
    {
        // One mesh serves the whole row, and the seed keeps it the same at each build. Tower is
        // handed the same generator, so a change in the draws reshapes the towers after it.
        var (random, shape) = (new Random(seed), new ShapeBuilder());
        for (var side = -1; side <= 1; side += 2)
            for (var row = 0; row < 4; row++)
                for (var z = 0f; z < BlockLength; z += 1.8f)
                {
                    // The nearest row keeps at least 5.6 from the middle, which leaves the track
                    // free. The farthest begins at 12.5.
                    var x = side * (5.6f + row * 2.3f + random.NextSingle() * 0.8f);
                    // Two draws multiplied lean towards small numbers, a quarter on average, so
                    // most towers stay low and a few stand out. The first row reaches from 0.5 to
                    // 4.7 and the last from 2.6 to 6.8, so the town climbs away from the track.
                    var height = 0.5f + row * 0.7f + random.NextSingle() * random.NextSingle() * 4.2f;
                    shape.Tower(random, x, z + random.NextSingle() * 0.5f, 0.8f + random.NextSingle() * 0.6f, height);
                }
        return shape.Build("Block");
    }

    private static Mesh MakeLamps()
    {
        var shape = new ShapeBuilder();
        for (var side = -1f; side <= 1f; side += 2f)
        {
            var x = side * 3.2f;
            // The post reaches from -1 to 0.6, and the lamp sits right on top of it. Its foot lies
            // below the ground level of -0.5 that the colourings set, so no gap shows under it.
            shape.Box(new Vector3(x, -0.2f, 0f), new Vector3(0.03f, 1.6f, 0.03f), WorldShapes.Body, WorldShapes.Body)
                .Box(new Vector3(x, 0.64f, 0f), new Vector3(0.08f, 0.08f, 0.08f), WorldShapes.Glow, WorldShapes.Glow);
        }
        return shape.Build("Lamps");
    }

    /// <summary>They lift their arms one after the other, all in a bar.</summary>
    private static SceneObject MakeCranes()
    {
        const float Aside = 4.9f, High = 3.4f;
        var root = new SceneObject("Cranes");
        // The middle at 1.2 and a length of 4.4 put the top at 3.4, where the arm is hung, and the
        // foot at -1.
        var mast = new ShapeBuilder().Box(new Vector3(0f, High / 2f - 0.5f, 0f), new Vector3(0.12f, High + 1f, 0.12f),
            WorldShapes.Body, WorldShapes.Body).Build("Mast");
        // The arm reaches from 0.5 behind its pivot to 2.7 before it, towards the player, and the
        // lamp is at that far tip. It turns about zero, so moving the box moves the hinge.
        var arm = new ShapeBuilder().Box(new Vector3(0f, 0f, -1.1f), new Vector3(0.07f, 0.07f, 3.2f),
                WorldShapes.Body, WorldShapes.Body)
            .Box(new Vector3(0f, 0f, -2.7f), new Vector3(0.11f), WorldShapes.Glow, WorldShapes.Glow).Build("Arm");
        foreach (var side in (float[])[-1f, 1f])
        {
            // The left crane stands at 0 and the right one at 9, half a step on, so that they
            // alternate along the row.
            var place = new Vector3(side * Aside, WorldShapes.GroundAt(Aside), side > 0f ? CraneDistance / 2f : 0f);
            WorldParts.Shape("Mast", mast, MakeMaterial(), root.Transform).Transform.LocalPosition = place;
            WorldParts.Shape("Arm", arm, MakeMaterial(beats: 0.8f), root.Transform).Transform.LocalPosition =
                place + new Vector3(0f, High, 0f);
        }
        var lifting = new AnimatorController("Cranes").Float("Lift");
        // Up in the first quarter, held until the half, and down again by the end. It starts and
        // ends at zero, so it can repeat without a jerk.
        lifting.Layer("Arms").State("Lifting", new Clip("Lift")
            .Curve<SceneObject>(LiftArms, new Curve(new(0f, 0f), new(0.25f, 1f), new(0.5f, 1f),
                new(1f, 0f)))).Follow("Lift");
        root.Add<Animator>().Controller = lifting;
        // The offset changes with the index in the row, which puts neighbouring pairs out of step
        // with each other.
        root.Add<BackgroundTrackAnimator>().properties =
            [new() { property = "Lift", timeScaleType = TrackAnimationTimeScale.Bar, timeScale = 0.5f,
                offsetPerLocalIndex = -0.5f }];
        return root;

        static void LiftArms(SceneObject cranes, float lift)
        {
            // Masts and arms are all children of the root, so the arms are told apart by name, and
            // a renamed arm would stand still. The angle goes from 8 degrees at rest to 46 when
            // lifted.
            for (var i = 0; i < cranes.Transform.ChildCount; i++)
                if (cranes.Transform.GetChild(i) is { Name: "Arm" } arm)
                    arm.LocalEuler = new Vector3(8f + 38f * lift, 0f, 0f);
        }
    }

    /// <summary>They reach into the sky as far as the music is full, and sway with it.</summary>
    private static SceneObject MakeSearchlights()
    {
        const float Aside = 6.5f, High = 14f;
        var root = new SceneObject("Searchlights");
        var beam = new ShapeBuilder();
        // Two flat strips crossed at a right angle, so that the beam keeps some width from
        // whichever side it is seen. It widens from 0.24 at the foot to 1.4 at the top.
        foreach (var across in (Vector3[])[Vector3.UnitX, Vector3.UnitZ])
            beam.Fade(Color.Gray(0.2f), Color.Black, across * -0.12f, across * 0.12f,
                across * -0.7f + Vector3.UnitY * High, across * 0.7f + Vector3.UnitY * High);
        var (mesh, light) = (beam.Build("Searchlight"), WorldParts.Material("world/spark", ("_Softness", new Vector4(-1f))));
        for (var i = 0; i < 2; i++)
        {
            // The foot is scaled by the music and the light below it is turned by the sway, so the
            // two never write to the same transform. Reach names these feet, and must be changed
            // along with them.
            var foot = new SceneObject($"Foot {i}", root.Transform);
            foot.Transform.LocalPosition = new Vector3((i * 2f - 1f) * Aside, WorldShapes.GroundAt(Aside), i * CraneDistance / 2f);
            var swaying = WorldParts.Shape("Light", mesh, light, foot.Transform).Add<TrackAnimation>();
            swaying.clip = new Clip("Sway", loop: true).Curve<Transform>(
                static (t, degrees) => t.LocalEuler = new Vector3(10f, 0f, degrees), new Curve(new(0f, -22f), new(2f, 22f), new(4f, -22f)));
            swaying.wrapMode = ClipWrap.Loop;
            // A sway takes 4, so an offset of 2 makes the second beam lean left while the first
            // leans right.
            swaying.barOffset = i * 2f;
        }
        WorldParts.FollowMusic(root, 1f, Reach(0f), Reach(0.35f), Reach(1f));
        return root;

        static Clip Reach(float far)
        {
            // Only the height follows the reach: 0.35 of 14 is a beam of 4.9, as wide as before.
            // At zero the width goes too, and nothing of the beam is left.
            Curve[] scale = [Curve.Constant(far > 0f ? 1f : 0f), Curve.Constant(far), Curve.Constant(1f)];
            return new Clip("Reach").Curve("Foot 0", Channels.Scale, scale).Curve("Foot 1", Channels.Scale, scale);
        }
    }

    /// <summary>They show the cover of the song, turned to who comes along.</summary>
    private static SceneObject MakeScreens()
    {
        const float Size = 0.8f, Aside = 5.6f, Height = 2.6f;
        var root = new SceneObject("Screens");
        root.Add<WrapChildrenAroundSphere>();
        var light = WorldParts.Material("world/screen");
        // Size is half an edge, so the cover is 1.6 across. The corners run clockwise as seen from
        // negative z, the side the player comes from, and turning that order round would turn the
        // front away.
        var square = new Mesh()
            .SetVertices([new(-Size, -Size, 0f), new(-Size, Size, 0f), new(Size, Size, 0f), new(Size, -Size, 0f)])
            .SetUvs(0, [new Vector2(0f, 0f), new(0f, 1f), new(1f, 1f), new(1f, 0f)]).SetIndices([0, 1, 2, 0, 2, 3]);
        // It stands 0.05 behind the picture, to be hidden by it, and reaches from 0.5 above its
        // middle to 3.1 below.
        var mast = new ShapeBuilder().Box(new Vector3(0f, -Height / 2f, 0.05f), new Vector3(0.08f, Height + 1f, 0.04f),
            WorldShapes.Body, WorldShapes.Body).Build("Mast");
        var covers = new BackgroundAlbumArtLoader.RendererProperties[2];
        for (var i = 0; i < covers.Length; i++)
        {
            // Gives -1 and then 1, so the left screen comes first and the right one 13.5 further
            // on. The same sign turns both inwards, to the track.
            var side = i * 2f - 1f;
            var screen = WorldParts.Shape("Screen", square, light, root.Transform);
            screen.Transform.LocalPosition = new Vector3(side * Aside, Height, i * ScreenDistance / 2f);
            screen.Transform.LocalEuler = new Vector3(0f, side * 25f, 0f);
            WorldParts.Shape("Mast", mast, MakeMaterial(), screen.Transform);
            // Both screens share one material, so the loader is told the renderer and the property
            // that receive the cover.
            covers[i] = new() { renderer = screen.Get<MeshRenderer>(), propertyName = "_MainTex" };
        }
        root.Add<BackgroundAlbumArtLoader>().renderers = covers;
        return root;
    }
}
