/*
 * Builds the landmarks that stand far off in the worlds, from suns and moons to a carousel, each
 * as one object with its meshes, halos and motion. Most are set in place with At and then moved in
 * three ways: Turn goes round with the bars, MoveThroughSong goes with the song, and FollowMusic
 * chooses among three clips by how full the music is. Where two of these meet in one landmark they
 * get separate objects or properties, so that neither overwrites the other. Clips reach their
 * targets by path, so the names given to children are part of the code. Random numbers have fixed
 * seeds, which keeps each landmark the same from build to build.
 */
namespace Zelk.Scenes;

/// <summary>What they are.</summary>
internal static partial class Landmarks
{
    public static SceneObject Sun() => MakeSun(stripes: 0, radius: 13f, height: 3f);

    /// <summary>It sinks while the song goes on. When the music is quiet, a moon stands there instead.</summary>
    public static SceneObject StripedSun()
    {
        // Far enough down to put the sun or the moon out of sight. The clips move one there and
        // bring the other back to zero.
        const float Below = -50f;
        var root = new SceneObject("Day and night");
        var day = new SceneObject("Day", root.Transform);
        var sun = MakeSun(stripes: 6, radius: 15f, height: 6f);
        // The day's height belongs to the music and the sun's own height to the song. On a single
        // object the two would overwrite each other.
        sun.Transform.SetParent(day.Transform, keepWorld: false);
        MoveThroughSong(sun, static (t, y) => t.LocalPosition = new Vector3(0f, y, 0f), 7f, -9f);
        AddMoon(new SceneObject("Night", root.Transform).Transform, At(-5f, 6f), 11f, new Color(0.72f, 0.8f, 1f), 5);
        // Only the first clip, for the calmest music, lowers the day and raises the night. The
        // other two are alike, so the sun stays when the music goes from one to the other.
        WorldParts.FollowMusic(root, 2.5f, Move(Below, 0f), Move(0f, Below), Move(0f, Below));
        return root;

        static Clip Move(float day, float night) => new Clip("Height")
            .Curve("Day", Channels.Y, Curve.Constant(day)).Curve("Night", Channels.Y, Curve.Constant(night));
    }

    /// <summary>They meet whenever the music holds its breath, and stand far apart when it is full.</summary>
    public static SceneObject TwoMoons()
    {
        var root = new SceneObject("Two moons");
        AddMoon(new SceneObject("Blue", root.Transform).Transform, At(-10f, 7f), 12f, new Color(0.55f, 0.72f, 1f), 3);
        AddMoon(new SceneObject("Red", root.Transform).Transform, At(10f, 11f), 6f, new Color(1f, 0.5f, 0.58f), 8);
        // The clips shift the parents, so the places given above stay as they are. The first
        // brings the moons 30 closer sideways, enough for the red one to change sides, the second
        // leaves them alone, and the third sets them 18 further apart.
        WorldParts.FollowMusic(root, 3f, Move(10f, -20f, -6f), Move(0f, 0f, 0f), Move(-8f, 10f, 4f));
        return root;

        // The red one passes before the other.
        static Clip Move(float blue, float red, float up) => new Clip("Course").Curve("Blue", Channels.X, Curve.Constant(blue))
            .Curve("Red", Channels.Position, Curve.Constant(red), Curve.Constant(up), Curve.Constant(-15f));
    }

    /// <summary>Its beam goes on with the first chorus. It goes round once in two bars.</summary>
    public static SceneObject Lighthouse()
    {
        var root = new SceneObject("Lighthouse");
        var tower = new SceneObject("Tower", root.Transform);
        tower.Transform.LocalPosition = At(5f, 5f);
        var shape = new ShapeBuilder();
        // Each ring begins with the width and height at which the last one ended, so the wall has
        // no gaps. Seven of them widen from 1.5 to 3.04 and go down from -1.6 to -25.4.
        for (var i = 0; i < 7; i++)
            shape.Prism(8, 1.5f + i * 0.22f, 1.5f + (i + 1) * 0.22f, -1.6f - i * 3.4f, -1.6f - (i + 1) * 3.4f,
                i % 2 == 0 ? WorldShapes.Pale : WorldShapes.Body);
        shape.Prism(8, 0.1f, 1.7f, 3f, 1.6f, WorldShapes.Body);
        WorldParts.Shape("Stones", shape.Build("Lighthouse"), Solid(), tower.Transform);
        AddHalo(tower.Transform, Vector3.Zero, 13f, 0.5f);

        // Brightest when the beam points at the player.
        var glass = new ShapeBuilder().Prism(8, 1.1f, 1.1f, 1.6f, -1.4f, WorldShapes.Glow);
        var lamp = WorldParts.Shape("Lamp", glass.Build("Lamp"), Solid(), tower.Transform);
        var flashing = lamp.Add<AnimateMaterialInstanceProperties>();
        // Only the lamp's own renderer is named, so the stones don't flash along with it.
        flashing.renderers = [lamp.Get<MeshRenderer>()];
        flashing.property1 = new() { property = "_GlowColor" };
        flashing.value1 = Vector4.One;
        var flash = lamp.Add<TrackAnimation>();
        // The beam has two arms and goes round in two bars, so one arm comes past the player in
        // each bar. At zero degrees both lie across the view, and a quarter turn later, at 0.5,
        // one points at the player. That is where the peak of 2.5 has to be.
        flash.clip = new Clip("Flash", loop: true).Curve<AnimateMaterialInstanceProperties>(
            static (material, light) => material.value1 = new Vector4(light, light, light, 1f),
            new Curve(new(0f, 0.8f), new(0.4f, 0.8f), new(0.5f, 2.5f), new(0.6f, 0.8f), new(1f, 0.8f)));
        flash.wrapMode = ClipWrap.Loop;

        var beam = new ShapeBuilder();
        // Two arms, each of two crossed strips so that it can be seen from above and from the
        // side. They widen from 1.2 at the lamp to 18 at a distance of 90.
        foreach (var side in (float[])[-1f, 1f])
            foreach (var up in (Vector3[])[Vector3.UnitY, Vector3.UnitZ])
                beam.Fade(Color.Gray(0.5f), Color.Black, up * 0.6f, -up * 0.6f,
                    new Vector3(side * 90f, 0f, 0f) - up * 9f, new Vector3(side * 90f, 0f, 0f) + up * 9f);
        var light = WorldParts.Shape("Beam", beam.Build("Beam"), Shine(), tower.Transform);
        // A change of these two bars needs another length for the flash above, or the lamp falls
        // out of step with the beam.
        Turn(light, 2f, static (t, degrees) => t.LocalEuler = new Vector3(0f, degrees, 0f));
        // The beam has no size until the third clip, for full music, and then keeps it because the
        // fullness is remembered. The clip writes the size and Turn the angle, so they don't meet.
        WorldParts.FollowMusic(root, 0.6f, Reach(0f), Reach(0f), Reach(1f), remembers: true);
        // Some can't bear light that sweeps over the screen.
        root.Add<ToggleObjectWithSetting>().togglers =
            [new() { setting = nameof(PlayerSettingsData.DisableScratchColorFlashing), enabledWithSetting = false,
                objectToToggle = [light] }];
        return root;

        static Clip Reach(float size) => new Clip("Beam").Curve("Tower/Beam", Channels.Size, Curve.Constant(size));
    }

    /// <summary>Paper that glides on the wind before the sun.</summary>
    public static SceneObject Kite()
    {
        var root = MakeSun(stripes: 0, radius: 8f, height: -1f);
        var kite = new SceneObject("Kite", root.Transform);
        // Scaling the whole vector keeps the direction but brings the kite to 0.6 of the distance,
        // before the sun.
        kite.Transform.LocalPosition = At(-21f, 14f) * 0.6f;
        Vector3 nose = new(7f, 3f, 0f), left = new(-6f, 5f, 3f), right = new(-1f, -7f, -3f), fold = new(-3f, -1f, 0f);
        var shape = new ShapeBuilder().Face(WorldShapes.Pale, nose, fold, left).Face(WorldShapes.Body, nose, right,
            fold)
            .Face(WorldShapes.Dim, fold, nose, new Vector3(-6f, -4f, 1f));
        var paper = WorldParts.Shape("Paper", shape.Build("Kite"), Solid(), kite.Transform);
        // The paper flies an ellipse, 3 to either side and 1.5 up and down, about the place held
        // by its parent. Position and tilt come from the same sine and cosine, so all of it is
        // back at its start after 360 degrees: zero gives (0, 1.5), and 90 gives (3, 0).
        Turn(paper, 4f, static (t, degrees) =>
        {
            var (sin, cos) = MathF.SinCos(degrees * MathF.PI / 180f);
            t.LocalPosition = new Vector3(sin * 3f, cos * 1.5f, 0f);
            t.LocalEuler = new Vector3(cos * 14f, sin * 18f, sin * 9f);
        });
        AddLightning(root);
        return root;
    }

    /// <summary>
    /// Strikes once in sixteen bars while the music is full, and lends the world another light for that moment.
    /// </summary>
    private static void AddLightning(SceneObject root)
    {
        // Two objects, because two things switch them: the player's setting turns the storm on or
        // off, and the music does the same with the lightning inside it.
        var storm = new SceneObject("Storm", root.Transform);
        var strike = new SceneObject("Lightning", storm.Transform);
        var lent = strike.Add<BackgroundColouringOverride>();
        // Nothing is lent until the curve raises the amount.
        lent.amount = 0f;
        lent.groundSettingsAsset = WorldColouring.Refer("Canyon ice light awake");
        Vector3[] way = [new(0f, 34f, 0f), new(-4f, 24f, 0f), new(1f, 21f, 0f), new(-5f, 9f, 0f), new(0f, 7f, 0f), new(-5f, -9f, 0f), new(1f, -12f, 0f),
            new(-4f, -30f, 0f), new(0f, -33f, 0f), new(-3f, -56f, 0f)];
        var shape = new ShapeBuilder();
        // Each pair of neighbouring points becomes one face, so the loop begins at the second
        // point. A face narrows from 1 to 0.8 and the next starts wide again, which gives the bolt
        // its jagged edge.
        for (var i = 1; i < way.Length; i++)
            shape.Face(WorldShapes.Glow, way[i - 1] - Vector3.UnitX * 0.5f, way[i - 1] + Vector3.UnitX * 0.5f,
                way[i] + Vector3.UnitX * 0.4f, way[i] - Vector3.UnitX * 0.4f);
        WorldParts.Shape("Bolt", shape.Build("Bolt"), Solid(glow: 3f), strike.Transform).Transform.LocalPosition = At(9f, 13f);
        var striking = strike.Add<TrackAnimation>();
        // A flash to 0.9, a dip, a weaker one of 0.6, and dark from 0.7 on. The last key does
        // nothing but stretch the loop to sixteen bars. The lent light and the size of the bolt
        // share this curve, so they flash together.
        var flash = new Curve(new(0f, 0f), new(0.03f, 0.9f), new(0.15f, 0.1f), new(0.22f, 0.6f), new(0.7f, 0f), new(16f, 0f));
        // With the first beat of the choruses and of the drop.
        striking.barOffset = 8f;
        striking.clip = new Clip("Strike", loop: true)
            .Curve<BackgroundColouringOverride>(static (light, amount) => light.amount = amount, flash)
            .Curve("Bolt", Channels.Size, flash);
        striking.wrapMode = ClipWrap.Loop;
        WorldParts.FollowMusic(storm, 0f, Strike(0f), Strike(0f), Strike(1f));
        // Some can't bear flashes.
        root.Add<ToggleObjectWithSetting>().togglers =
            [new() { setting = nameof(PlayerSettingsData.DisableScratchColorFlashing), enabledWithSetting = false, objectToToggle = [storm] }];

        static Clip Strike(float isActive) => new Clip("Storm").Curve("Lightning", Channels.Active, Curve.Constant(isActive));
    }

    /// <summary>Three that turn into each other, as long as the music is full.</summary>
    public static SceneObject Cogs()
    {
        var root = new SceneObject("Cogs");
        // Teeth and radius are equal in number, so the teeth of all three have the same size. The
        // speeds go against the teeth, 12 / 8 = 1.5 and 12 / 10 = 1.2, so the rims run equally
        // fast, and the minus turns the middle cog the other way. Change one of these numbers and
        // the cogs no longer fit together.
        Add(At(-9f, 4f), 12f, 12, 1f);
        Add(At(4f, 10f), 8f, 8, -1.5f);
        Add(At(14f, 1f), 10f, 10, 1.2f);
        WorldParts.FollowMusic(root, 0f, Switch(0f), Switch(0f), Switch(1f));
        return root;

        static Clip Switch(float isOn)
        {
            var clip = new Clip("Turning");
            // This count and the names must match the cogs added above. Switching off the
            // component and not the object leaves a cog in sight, standing still.
            for (var i = 0; i < 3; i++)
                clip.Curve<TrackAnimation>($"Cog {i}/Iron", static (turning, on) => turning.Enabled = on > 0.5f, Curve.Constant(isOn));
            return clip;
        }

        void Add(Vector3 place, float radius, int teeth, float speed)
        {
            // The children are counted before the new one joins them, so the cogs are called 0, 1
            // and 2 in the order of the calls.
            var at = new SceneObject($"Cog {root.Transform.ChildCount}", root.Transform);
            at.Transform.LocalPosition = place;
            // The parts meet as shares of the radius: hub from 0.1 to 0.24, spokes to 0.62, rim to
            // 0.82 and teeth to 1.
            var shape = new ShapeBuilder().Gate(radius * 0.62f, radius * 0.2f, teeth * 2).Gate(radius * 0.1f,
                radius * 0.14f, teeth);
            // A tooth fills from 0.2 to 0.7 of its share of the circle, which leaves half of it as
            // a gap for the other cog.
            for (var i = 0; i < teeth; i++)
                shape.Gate(radius * 0.82f, radius * 0.18f, 1, (i + 0.2f) / teeth, (i + 0.7f) / teeth);
            for (var i = 0; i < 4; i++) shape.Gate(radius * 0.24f, radius * 0.38f, 1, i / 4f, i / 4f + 0.05f);
            var cog = WorldParts.Shape("Iron", shape.Build("Cog"), Solid(), at.Transform);
            // The speed goes in as the time of one turn, so 1.5 gives about 2.67. Its sign is lost
            // there, and choosing between two functions brings it back.
            Turn(cog, 4f / MathF.Abs(speed), speed > 0f
                ? static (t, degrees) => t.LocalEuler = new Vector3(0f, 0f, degrees)
                : static (t, degrees) => t.LocalEuler = new Vector3(0f, 0f, -degrees));
            AddHalo(at.Transform, Vector3.Zero, radius * 0.8f, 0.4f);
        }
    }

    /// <summary>They hang in the dusk, near and far, and rise as the song goes on.</summary>
    public static SceneObject Lanterns()
    {
        var root = new SceneObject("Lanterns");
        var rising = new SceneObject("Rising", root.Transform);
        // The song moves this parent, so all the lanterns rise together and keep their places
        // among each other.
        MoveThroughSong(rising, static (t, y) => t.LocalPosition = new Vector3(0f, y, 0f), -16f, 16f);
        var places = new SceneObject("Places", rising.Transform).Add<BackgroundTemplateLoadInChildren>();
        // The children hold nothing but a position, and the lantern itself is loaded into each
        // from the template of this name.
        places.template = WorldParts.Refer("Lantern");
        var random = new Random(4);
        for (var i = 0; i < 16; i++)
        {
            // Gives -1 and 1 in turn, so eight lanterns hang on either side.
            var side = i % 2 * 2 - 1;
            var place = new SceneObject("Place", places.Transform).Transform;
            // At least 4 aside keeps the middle free. The last factor, 0.4 to 1, pulls the place
            // towards the player along the same line of sight, so some lanterns look larger than
            // others.
            place.LocalPosition = At(side * (4f + random.NextSingle() * 32f), 1f + random.NextSingle() * 16f) *
                (0.4f + random.NextSingle() * 0.6f);
        }
        return root;
    }

    /// <summary>One of them.</summary>
    public static SceneObject Lantern()
    {
        var shape = new ShapeBuilder().Prism(6, 1.5f, 1.1f, 1.5f, -1.5f, WorldShapes.Glow)
            .Prism(6, 1.1f, 1.5f, 1.9f, 1.5f, WorldShapes.Body);
        var lantern = WorldParts.Shape("Lantern", shape.Build("Lantern"), Solid());
        AddHalo(lantern.Transform, Vector3.Zero, 6f, 0.35f);
        return lantern;
    }

    /// <summary>A wheel like the player's own.</summary>
    public static SceneObject Wheel()
    {
        var root = new SceneObject("Wheel");
        var at = new SceneObject("At", root.Transform);
        at.Transform.LocalPosition = At(0f, 4f);
        var shape = new ShapeBuilder();
        // Each piece gives up 0.006 of the circle at both ends, which makes gaps of about 4.3
        // degrees. The count must stay even, or two pieces of the same shade would meet.
        for (var i = 0; i < 12; i++)
            shape.Arc(9f, 16f, i / 12f + 0.006f, (i + 1) / 12f - 0.006f,
                i % 2 == 0 ? WorldShapes.Pale : WorldShapes.Dim);
        Turn(WorldParts.Shape("Rim", shape.Build("Wheel"), Solid(), at.Transform), 4f,
            static (t, degrees) => t.LocalEuler = new Vector3(0f, 0f, -degrees));
        return root;
    }

    /// <summary>It comes down with the first chorus.</summary>
    public static SceneObject MirrorBall()
    {
        var root = new SceneObject("Mirror ball");
        var at = new SceneObject("At", root.Transform);
        at.Transform.LocalPosition = At(0f, 8f);
        var random = new Random(2);
        // One draw decides each facet: above 0.86, about one in seven, it glows, and below that
        // the draw itself sets the shade.
        var shape = new ShapeBuilder().Ball(14f, 13, 26, 0.06f, _ =>
            random.NextSingle() is var shine && shine > 0.86f ? WorldShapes.Glow : ShapeBuilder.Shade(0.4f + shine,
                shine * 0.25f));
        Turn(WorldParts.Shape("Mirrors", shape.Build("Mirror ball"), Solid(), at.Transform), 8f,
            static (t, degrees) => t.LocalEuler = new Vector3(0f, degrees, 0f));
        AddHalo(at.Transform, Vector3.Zero, 30f, 0.4f);
        // The clip sets the height itself and not an offset, so the last one repeats the place
        // given above. At 110 the ball hangs out of view, and once it has come down it stays, as
        // the fullness is remembered.
        WorldParts.FollowMusic(root, 2.5f, Hang(110f), Hang(110f), Hang(At(0f, 8f).Y), remembers: true);
        return root;

        static Clip Hang(float height) => new Clip("Height").Curve("At", Channels.Y, Curve.Constant(height));
    }

    /// <summary>Its lamps go on one after the other until the song ends.</summary>
    public static SceneObject Carousel()
    {
        var root = new SceneObject("Carousel");
        var at = new SceneObject("At", root.Transform);
        at.Transform.LocalPosition = At(0f, 5f);
        const int Poles = 10;
        // Roof, glowing rim and floor. The poles below are 10 long about zero, and so just fill
        // the space between the floor at -5 and the rim's upper edge at 5.
        var shape = new ShapeBuilder().Prism(Poles * 2, 0.2f, 12f, 11f, 5f, WorldShapes.Pale, WorldShapes.Body)
            .Prism(Poles * 2, 12f, 12f, 5f, 4.2f, WorldShapes.Glow).Prism(Poles * 2, 11f, 10f, -5f, -6.5f,
                WorldShapes.Body, WorldShapes.Dim);
        for (var i = 0; i < Poles; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / Poles);
            var foot = new Vector3(sin * 9.5f, 0f, cos * 9.5f);
            // The figures hang at -2 and 0 in turn, which closes evenly only with an even number
            // of poles.
            shape.Box(foot, new Vector3(0.3f, 10f, 0.3f), WorldShapes.Body, WorldShapes.Body)
                .Crystal(foot with { Y = i % 2 * 2f - 2f }, 1f, 1.3f, i, WorldShapes.Pale, WorldShapes.Body);
        }
        var wood = WorldParts.Shape("Wood", shape.Build("Carousel"), Solid(), at.Transform);
        Turn(wood, 4f, static (t, degrees) => t.LocalEuler = new Vector3(0f, degrees, 0f));
        // Below the wood, so that the lamps turn with it. It may hold lamps only, as they are lit
        // by their place among its children.
        var lamps = new SceneObject("Lamps", wood.Transform);
        var lamp = new ShapeBuilder().Prism(6, 0.9f, 0.9f, 1f, -1f, WorldShapes.Glow).Build("Lamp");
        for (var i = 0; i < Poles; i++)
        {
            // Half a step on, so that each lamp hangs between two poles, and at 12.4 just outside
            // the rim of 12.
            var (sin, cos) = MathF.SinCos((i + 0.5f) * MathF.Tau / Poles);
            WorldParts.Shape("Lamp", lamp, Solid(glow: 1.6f), lamps.Transform).Transform.LocalPosition =
                new Vector3(sin * 12.4f, 4f, cos * 12.4f);
        }
        MoveThroughSong(lamps, static (t, lit) =>
        {
            // A lamp lights as soon as the value passes its index: 1 lights one, 1.5 lights two,
            // and anything above 9 lights all ten. If the value falls, as when a song starts
            // again, the lamps go out by the same test.
            for (var i = 0; i < t.ChildCount; i++) t.GetChild(i).SceneObject.SetActiveIfNeeded(i < lit);
        }, 1f, Poles);
        AddHalo(at.Transform, Vector3.Zero, 24f, 0.35f);
        return root;
    }

    private static SceneObject MakeSun(int stripes, float radius, float height)
    {
        var root = new SceneObject("Sun");
        var disc = WorldParts.Shape("Disc", new ShapeBuilder().Disc(radius, stripes, WorldShapes.Glow).Build("Sun"),
            Solid(glow: 1.3f), root.Transform);
        disc.Transform.LocalPosition = At(0f, height);
        // Set behind the disc so that it doesn't cover it, and a child of the root, so it moves
        // with the sun.
        AddHalo(root.Transform, At(0f, height) + Behind, radius * 2.2f, 0.25f);
        return root;
    }

    /// <summary>Lit from the side.</summary>
    private static void AddMoon(Transform parent, Vector3 place, float radius, Color color, int seed)
    {
        var random = new Random(seed);
        var sun = new Vector3(0.5f, 0.3f, -0.6f);
        // The light falls from the right, from above and from the player's side. The 0.15 carries
        // it a little past the edge of the shadow: a facet at a right angle to the light still
        // gets 0.15 to the power 0.8, about 0.22, and those turned further away end at zero. The
        // draw then takes up to 28 percent off, which makes the surface patchy.
        var shape = new ShapeBuilder().Ball(radius, 12, 20, 0f, facing => ShapeBuilder.Shade(0.25f,
            MathF.Pow((Vector3.Dot(facing, sun) + 0.15f).Clamp01(), 0.8f) * (0.72f + random.NextSingle() * 0.28f)));
        var moon = WorldParts.Shape("Moon", shape.Build("Moon"), WorldParts.Material("world/object", ("_Color", color),
            ("_GlowColor", color), ("_Pulse", new Vector4(0.12f, 3f, 1f, 0f)), ("_Haze", new Vector4(0.15f)),
                ("_Tint", default)), parent);
        moon.Transform.LocalPosition = place;
        // Moon and halo get the same place in the same parent, so a clip that moves the parent
        // takes both along.
        AddHalo(parent, place, radius * 2f, 0.3f);
    }
}
