/*
 * Draws particles, trails, lines and smoothed edges for real and judges them by the pixels at
 * chosen places in the world. A test builds its objects in front of the camera at z = -6, steps
 * the host so that a frame is drawn, and then takes a Picture; Brightness finds the pixels for a
 * world position through the same camera. Make and Load supply particle systems and materials with
 * common settings. The last test moves the same kinds of objects but measures allocations instead
 * of pixels.
 */
namespace Zelk.Tests.Engine.Drawing;

public sealed class EffectPictureTests : IDisposable
{
    private readonly TestHost _host = new(graphics: true);
    /// <summary>
    /// Field initialisers run from top to bottom, so the host exists before this first scene object
    /// is made. Keep the order.
    /// </summary>
    private readonly Camera _camera = new SceneObject("camera").Add<Camera>();

    public EffectPictureTests() => _camera.Transform.Position = new Vector3(0f, 0f, -6f);

    public void Dispose() => _host.Dispose();

    [Fact]
    public void Sparks_after_one_second()
    {
        var sparks = Make("fountain", new Color(1f, 0.45f, 0.1f));
        // Turned by -90 degrees about x, the cone sprays upwards from y = -2; the probe below
        // looks 0.8 above its mouth.
        sparks.Transform.SetLocalPose(new Vector3(-1.6f, -2f, 0f), Rotation.Euler(-90f, 0f, 0f));
        sparks.Shape = new ParticleShape { kind = ParticleShape.Kind.Cone, radius = 0.1f, angle = 20f };
        (sparks.RateOverTime, sparks.StartSpeed, sparks.StartLifetime) = (400f, new MinMax(2f, 4f), 1.2f);

        var ring = Make("ring", new Color(0.2f, 0.5f, 1f));
        ring.Transform.LocalPosition = new Vector3(1.8f, 0f, 0f);
        ring.Shape = new ParticleShape { kind = ParticleShape.Kind.Circle, radius = 1f, arc = 180f };
        (ring.RateOverTime, ring.StartSpeed, ring.StartLifetime) = (300f, 0.3f, 1f);

        sparks.Simulate(1f);
        ring.Simulate(1f);
        _host.Step();

        var picture = new Picture().Save("particles");
        // 400 sparks a second for one second make 400, and none has died yet because each lives
        // 1.2 seconds. The range leaves some room around that number.
        Assert.InRange(sparks.ParticleCount, 395, 412);
        Assert.True(Brightness(picture, new Vector3(-1.6f, -1.2f, 0f)) > 100);
        Assert.True(Brightness(picture, new Vector3(1.8f, 1.1f, 0f)) > 100);
        // An arc of 180 degrees fills the upper half of the ring, so the mirrored place below its
        // centre has to stay dark.
        Assert.True(Brightness(picture, new Vector3(1.8f, -1.1f, 0f)) < 20);
    }

    /// <summary>Along a slanted edge of a white plate.</summary>
    [Fact]
    public void Edges_have_fewer_steps_when_they_are_smoothed()
    {
        // With one sample per pixel, greys along the edge can come from EdgeSmoothing alone.
        RenderSettings.SampleCount = 1;
        var plate = new SceneObject("plate");
        plate.Add<MeshFilter>().SharedMesh = Shapes.Quad();
        plate.Add<MeshRenderer>().SharedMaterial = Load("basic/unlit");
        // The tilt of 8 degrees makes the edges cross the pixel rows in steps. Level edges would
        // leave nothing to smooth.
        plate.Transform.SetLocalPose(default, Rotation.Euler(0f, 0f, 8f));
        plate.Transform.LocalScale = new Vector3(4f, 4f, 1f);
        Assert.True(CountGreys(0) < 20);
        var quick = CountGreys(1);
        Assert.True(quick > 200);
        Assert.True(CountGreys(2) > quick * 1.2f);

        int CountGreys(int smoothing)
        {
            RenderSettings.EdgeSmoothing = smoothing;
            _host.Step();
            var picture = new Picture().Save($"edges-{smoothing}");
            var greys = 0;
            // Counts pixels that are neither background nor plate, with green from 31 to 224. A
            // smoother edge has more of them.
            for (var x = 0; x < picture.Width; x++)
                for (var y = 0; y < picture.Height; y++)
                    if (picture[x, y].g is > 30 and < 225) greys++;
            return greys;
        }
    }

    [Theory]
    [InlineData(false, true, 2f)]
    [InlineData(true, true, 2f)]
    [InlineData(false, false, 1f)]
    public void A_mesh_is_as_large_as_its_system(bool inWorld, bool withHierarchy, float half)
    {
        var system = new SceneObject("plates", new SceneObject("large").Transform).Add<ParticleSystem>();
        // The quad reaches 1 to each side at size 1. The parent's scale doubles that to 2, unless
        // ScaleWithHierarchy is off, and then it stays 1.
        system.Transform.Parent!.LocalScale = new Vector3(2f);
        system.SharedMaterial = Load("basic/unlit");
        system.ParticleMesh = Shapes.Quad();
        (system.InWorldSpace, system.ScaleWithHierarchy) = (inWorld, withHierarchy);
        (system.StartSize, system.StartSpeed, system.Shape.kind) = (1f, 0f, ParticleShape.Kind.Point);
        // With no speed and a point as shape, the single particle stays at the system's origin, so
        // its edges can be foretold.
        system.Emit(1);
        _host.Step();

        var picture = new Picture();
        Assert.True(Brightness(picture, new Vector3(half - 0.2f, 0f, 0f)) > 200);
        // Further from the edge than the inner probe, since Brightness also sees pixels up to 6
        // away.
        Assert.True(Brightness(picture, new Vector3(half + 0.4f, 0f, 0f)) < 60);
    }

    [Fact]
    public void A_trail_follows_its_object_and_a_line_its_points()
    {
        var trail = new SceneObject("trail").Add<TrailRenderer>();
        trail.SharedMaterial = Load("basic/glow");
        (trail.WidthMultiplier, trail.Width) = (0.4f, Curve.Linear(0f, 1f, 1f, 0f));
        trail.Colors = new Gradient(new Color(0.3f, 0.8f, 1f), new Color(1f, 0.2f, 0.6f));
        var line = new SceneObject("line").Add<LineRenderer>();
        line.SharedMaterial = Load("basic/glow");
        line.WidthMultiplier = 0.1f;
        line.SetPosition(0, new Vector3(-3f, -2f, 0f));
        line.SetPosition(1, new Vector3(3f, -2.5f, 0f));

        // The object runs from x = -2.5 to 2.5 along a sine, with a frame for each of the 46
        // places so that the trail can follow the bends.
        for (var i = 0; i <= 45; i++)
        {
            trail.Transform.Position = new Vector3(i / 45f * 5f - 2.5f, MathF.Sin(i * 0.14f), 0f);
            _host.Step();
        }

        var picture = new Picture().Save("trail-and-line");
        // The object moved to the right, so the trail lies just left of it.
        Assert.True(Brightness(picture, trail.Transform.Position - new Vector3(0.1f, 0f, 0f)) > 100);
        // Halfway between the ends of the line: y = (-2 - 2.5) / 2 = -2.25.
        Assert.True(Brightness(picture, new Vector3(0f, -2.25f, 0f)) > 200);
        trail.Emitting = false;
        // The object stands still meanwhile, so the same place goes dark once the old trail has
        // faded.
        _host.Step(70);
        Assert.True(Brightness(new Picture(), trail.Transform.Position - new Vector3(0.1f, 0f, 0f)) < 10);
    }

    [Fact]
    public void A_steady_frame_of_everything_that_moves_allocates_nothing()
    {
        // At 200 a second and 0.2 seconds of life about 40 sparks are alive, and births and deaths
        // balance long before the measurement.
        var particles = Make("sparks", Color.White);
        (particles.RateOverTime, particles.StartLifetime) = (200f, 0.2f);
        var mover = new SceneObject("mover", typeof(TrailRenderer), typeof(TimelinePlayer), typeof(Animator));
        mover.Get<TrailRenderer>()!.SharedMaterial = Load("basic/glow");
        mover.Get<TrailRenderer>()!.Time = 0.2f;
        new SceneObject("line").Add<LineRenderer>().SharedMaterial = Load("basic/glow");
        var swing = new Clip("swing", loop: true)
            .Curve(Channels.X, new Curve(new CurveKey(0f, -1f), new CurveKey(0.5f, 1f), new CurveKey(1f, -1f)));
        var player = mover.Get<TimelinePlayer>()!;
        (player.Asset, player.End) = (new Timeline(), TimelinePlayer.Ends.Loop);
        player.Asset.Clips().Add(swing);
        var controller = new AnimatorController();
        controller.Layer("Base").State("Swing", new Clip("size", loop: true).Curve(Channels.Size, Curve.EaseInOut(0f, 1f, 1f, 2f)));
        mover.Get<Animator>()!.Controller = controller;
        var value = 0f;
        new Sequence().Append(new Tween(() => value, x => value = x, 1f, 1000f)).Play();
        // Lets buffers grow and first-time work finish, so that the 60 frames measured below are
        // steady ones.
        _host.Step(150);

        Assert.Equal(0, Allocation.OfSteady(() => _host.Step(60)));
    }

    /// <summary>
    /// Sparks shrink to 0.3 of their size and fade out as they age. Callers add shape, rate, speed
    /// and lifetime before they simulate.
    /// </summary>
    private static ParticleSystem Make(string name, Color color)
    {
        var system = new SceneObject(name).Add<ParticleSystem>();
        system.SharedMaterial = Load();
        system.StartColor = color;
        system.ColorOverLifetime = new Gradient(Color.White, new Color(1f, 1f, 1f, 0f));
        system.SizeOverLifetime = Curve.Linear(0f, 1f, 1f, 0.3f);
        system.StartSize = new MinMax(0.08f, 0.16f);
        return system;
    }

    private static Material Load(string shader = "basic/particle") => new(ContentStore.Load<Shader>("shaders", shader));

    /// <summary>Of the brightest pixel near the place: sparks leave gaps.</summary>
    private int Brightness(Picture picture, Vector3 world)
    {
        // Searches 13 by 13 pixels around the place and takes the strongest channel, so pure blue
        // counts as much as white.
        var place = _camera.WorldToScreen(world);
        var brightest = 0;
        for (var y = (int)place.Y - 6; y <= place.Y + 6; y++)
            for (var x = (int)place.X - 6; x <= place.X + 6; x++)
                brightest = Math.Max(brightest, Math.Max(picture[x, y].r, Math.Max(picture[x, y].g, picture[x, y].b)));
        return brightest;
    }
}
