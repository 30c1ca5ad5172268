/*
 * Builds the particle systems for hits, releases, beats, spins, scratches and misses, and stores
 * them in the fields of WheelVisuals. AddTo hangs one root under the wheel and passes it to one
 * method for each group; wheelSpinning must be set by then. Each system begins in AddSystem with
 * shared defaults, and Flash, Ripple, Sparks, RimSparks and Arc then override what they need, so
 * the later setting wins. Golden and Dull recolour a finished system and therefore come last.
 * AddHoldEdge stands apart: it takes its own parent and stores nothing in the wheel.
 */
using static Zelk.Rendering.WheelVisuals;

namespace Zelk.Scenes;

/// <summary>
/// Sparks and flashes of the wheel. All are made for its top and are turned to where they are needed. The beginning of
/// a system's name says through which colours its particles go.
/// </summary>
internal static class WheelEffects
{
    /// <summary>
    /// Lies above the orders of the wheel's own parts, 10 to 14, and of the spin signs, 15, so that
    /// effects are drawn over them.
    /// </summary>
    private const int Order = 20;
    private const float TrackHalf = 17f;
    private const float PlainMiss = 0.7f, FaintMiss = 0.25f;
    private static readonly Vector3 Top = Vector3.UnitY;

    public static void AddTo(WheelVisuals wheel)
    {
        var root = new SceneObject("Effects", wheel.Transform).Transform;
        AddNotes(wheel, root);
        AddBeats(wheel, root);
        AddPraise(wheel, root);
        AddSpinsAndScratches(wheel, root);
        AddMisses(wheel, root);
    }

    /// <summary>What rises from the edges of a hold. It stays on the track, which moves towards the player.</summary>
    public static ParticleSystem AddHoldEdge(Transform parent)
    {
        var sparks = AddSystem(
            parent, "Spark hold edge", new MinMax(0.15f, 0.4f), new MinMax(0.05f, 0.25f), new MinMax(0.015f, 0.04f));
        // Unlike the systems made for the wheel it begins when it is enabled, and its particles,
        // once emitted, do not follow the parent.
        sparks.PlayOnEnable = sparks.InWorldSpace = true;
        sparks.RateOverTime = 1f;
        sparks.SceneObject.Layer = Layers.Wheel;
        AsStreaks(sparks);
        return sparks;
    }

    private static void AddNotes(WheelVisuals wheel, Transform root)
    {
        // Sparks and ripples are children of the flash, so turning the flash to a place on the rim
        // takes them along.
        var match = Flash(root, "Flash match", 0.2f, 0.13f);
        Sparks(match.Transform, "Spark match", 5, 7, speed: new MinMax(0.3f, 0.8f), length: 0.05f);
        wheel.matchNote = new ColoredParticle { a = match, vibration = new Vibration(0.6f, 0f, 60f) };

        var tap = Flash(root, "Flash tap", 0.42f, 0.16f);
        Ripple(tap.Transform, "Ripple tap", 0.5f, 0.28f);
        Sparks(tap.Transform, "Spark tap", 14, 18, speed: new MinMax(0.5f, 1.7f), length: 0.1f);
        wheel.tapNote = new ColoredParticle { a = tap, vibration = new Vibration(0.7f, 0f, 90f) };

        var release = Ripple(root, "Ripple release", 0.42f, 0.25f);
        Sparks(release.Transform, "Spark release", 10, 12, speed: new MinMax(0.6f, 1.2f), length: 0.07f);
        wheel.holdRelease = new ColoredParticle { a = release, vibration = new Vibration(0.4f, 0f, 60f) };

        wheel.freestyleSectionBurst.a = Arc(root, "Flash hold", TrackHalf, 0.99f, 1.01f, 0.3f, grow: 1.05f);
        // Hangs under the spinning part instead of the root, and so goes round with the wheel.
        // Half of ColorAngle to each side makes the flash one slot wide, and its radii lie just
        // inside the wedge's 0.86 to 0.992.
        wheel.wedgeNoteBurst.a = Arc(
            wheel.wheelSpinning!, "Flash wedge", Wheel.ColorAngle / 2f, 0.865f, 0.99f, 0.2f, grow: 1.03f, alpha: 0.5f);

        var hold = new SceneObject("Hold", root).Transform;
        var drops = AddSystem(hold, "Spark hold", new MinMax(0.15f, 0.35f), new MinMax(0.3f, 0.9f),
            new MinMax(0.02f, 0.05f));
        drops.RateOverTime = 130f;
        // Drops and trail are both set up in full but emit nothing until they are switched on. At
        // 130 a second and at most 0.35 s of life, about 45 drops are alive at once, far below the
        // limit of 400.
        drops.EmissionEnabled = false;
        drops.Shape = new ParticleShape { kind = ParticleShape.Kind.Circle, radius = 1f, arc = 10f };
        AsStreaks(drops);
        var trail = new SceneObject("Trail", hold).Add<TrailRenderer>();
        trail.Time = 0.12f;
        trail.WidthMultiplier = 0.06f;
        trail.Emitting = false;
        trail.MinVertexDistance = 0.02f;
        trail.SharedMaterial = Load("Trail");
        trail.SortingOrder = Order;
        wheel.holdSustainParticlesContainer = hold;

        wheel.clearNoteBurstSystems.systems = [Sparks(root, "Spark cleared", 10, 12, new MinMax(0.3f, 1f), 0.06f)];
        wheel.clearWideNoteBurstSystems.systems =
            [Sparks(root, "Spark cleared wide", 24, 28, new MinMax(0.3f, 1f), 0.06f)];
    }

    private static void AddBeats(WheelVisuals wheel, Transform root)
    {
        var shock = Arc(root, "Flash beat", TrackHalf, 0.97f, 1.012f, 0.32f, grow: 1.14f);
        RimSparks(shock.Transform, "Spark beat", 26, new MinMax(0.5f, 1.6f));
        wheel.beatTapSystems.systems = [shock];
        wheel.beatTapSystems.vibration = new Vibration(0.8f, 0.05f, 50f);
        wheel.drumHitSystem = Arc(root, "Flash drum", TrackHalf, 0.80f, 0.99f, 0.18f, grow: 1.02f, alpha: 0.4f);
        var released = Arc(root, "Flash released", TrackHalf, 0.97f, 1.012f, 0.3f, grow: 1.1f);
        RimSparks(released.Transform, "Spark released", 16, new MinMax(0.4f, 1.2f));
        wheel.drumHitHoldReleasedSuccessParticle = released;

        var held = RimSparks(root, "Spark beat hold", 1, new MinMax(0.3f, 0.8f));
        // RimSparks sets the rate to 0, so this has to come after the call. Its burst of one
        // particle stays, and the stream is added to it.
        held.RateOverTime = 90f;
        wheel.beatHoldParticleContainer = held.Transform;
    }

    /// <summary>Small and short: the next note is on its way.</summary>
    private static void AddPraise(WheelVisuals wheel, Transform root)
    {
        wheel.perfectNote = Golden(Sparks(root, "Spark perfect", 9, 11, new MinMax(0.9f, 2f), 0.17f));
        wheel.perfectPlusNote = Golden(Ripple(root, "Flash perfect", 0.56f, 0.24f), 0.7f);
        wheel.perfectBeat = Golden(RimSparks(root, "Spark perfect beat", 12, new MinMax(0.8f, 1.9f)));
        wheel.perfectPlusBeat = Golden(Arc(root, "Flash perfect beat", TrackHalf, 1.005f, 1.015f, 0.24f, grow: 1.14f), 0.7f);
    }

    private static void AddSpinsAndScratches(WheelVisuals wheel, Transform root)
    {
        wheel.spinLeftBurstSystems.systems = [SpinBurst("left")];
        wheel.spinRightBurstSystems.systems = [SpinBurst("right")];
        // One Vibration is created and assigned to both sides, so a change made here reaches left
        // and right alike.
        wheel.spinLeftBurstSystems.vibration = wheel.spinRightBurstSystems.vibration = new Vibration(0.7f, 0.1f, 80f);
        wheel.spinLeftSustainSystems.systems = [SpinSustain("left")];
        wheel.spinRightSustainSystems.systems = [SpinSustain("right")];
        wheel.spinTapConfirmLeft = SpinBurst("tap left");
        wheel.spinTapConfirmRight = SpinBurst("tap right");

        // Each side stands 2 degrees outside the track, at 19 and -19. Angle and lean must change
        // sign together to keep the two mirrored.
        wheel.scratchParticleSystemLeft = ScratchSparks("left", TrackHalf + 2f, lean: 55f);
        wheel.scratchParticleSystemRight = ScratchSparks("right", -TrackHalf - 2f, lean: -55f);
        wheel.scratchParticleSystemMiddle = RimSparks(root, "Spark scratch middle", 1, new MinMax(0.2f, 0.7f));
        var confirm = Arc(root, "Flash scratch", TrackHalf, 0.86f, 1.01f, 0.4f, grow: 1.1f, alpha: 0.6f);
        RimSparks(confirm.Transform, "Spark scratch done", 40, new MinMax(0.5f, 2f));
        wheel.scratchConfirm = confirm;

        ParticleSystem SpinBurst(string side)
        {
            var burst = Arc(root, "Flash spin " + side, 36f, 0.98f, 1.015f, 0.4f, grow: 1.12f);
            RimSparks(burst.Transform, "Spark spin " + side, 36, new MinMax(0.4f, 1.8f), half: 34f);
            return burst;
        }

        ParticleSystem SpinSustain(string side)
        {
            var flow = RimSparks(root, "Spark spinning " + side, 1, new MinMax(0.2f, 0.9f), half: 32f);
            flow.RateOverTime = 110f;
            return flow;
        }

        ParticleSystem ScratchSparks(string side, float angle, float lean)
        {
            var sparks = Sparks(root, "Spark scratch " + side, 1, 1, new MinMax(1.4f, 3.6f), 0.09f, spread: 40f, lean);
            // The emitter lies at the top, but the transform lies at the wheel's centre, so this
            // turn swings the emitter along the rim and turns its direction too. On the left, 55
            // of lean and 19 of turn send the sparks about 74 degrees away from upright.
            sparks.Transform.LocalRotation = Rotation.AngleAxis(angle, Vector3.UnitZ);
            return sparks;
        }
    }

    /// <summary>Each miss leaves a faint mark. What makes it plain comes on top, and the player may do without.</summary>
    private static void AddMisses(WheelVisuals wheel, Transform root)
    {
        var plain = new List<EnableObjectsWithSetting.EnableWithValue>();
        wheel.tapOrMatchMiss = Miss("Miss", static (parent, name) => Ripple(parent, name, 0.24f, 0.3f));
        AddPlain(Dull(Sparks(wheel.tapOrMatchMiss.Transform, "Miss shards", 5, 6, new MinMax(0.15f, 0.5f), 0.05f)));
        // A grow below 1 turns the motion inward, against the outward growth of the hits: 0.93
        // takes the outer edge from 1.005 to about 0.935.
        wheel.drumMissSystem = Miss("Miss beat", static (parent, name) => Arc(parent, name, TrackHalf, 0.985f, 1.005f, 0.35f, grow: 0.93f));
        wheel.spinLeftFailSystem = Miss("Miss spin left", SpinArc);
        wheel.spinRightFailSystem = Miss("Miss spin right", SpinArc);
        wheel.drumHitHoldErrorParticle =
            Miss("Miss beat hold", static (parent, name) => Arc(parent, name, TrackHalf, 0.985f, 1.005f, 0.4f, grow: 0.93f));
        // This must stay after the last call of Miss or AddPlain, because the spread copies the
        // list and later additions would not reach the component.
        var choice = root.SceneObject.Add<EnableObjectsWithSetting>();
        (choice.setting, choice.objects) = (EnableObjectsWithSetting.SettingType.VisualMissEffectType, [.. plain]);

        ParticleSystem Miss(string name, Func<Transform, string, ParticleSystem> make)
        {
            // The same shape is made twice: once as the mark that remains, with an opacity of
            // 0.25, and once as its child with 0.7 - 0.25 = 0.45. Only the child joins the list
            // that the setting governs.
            var mark = Dull(make(root, name), FaintMiss);
            AddPlain(Dull(make(mark.Transform, name + " plain"), PlainMiss - FaintMiss));
            return mark;
        }

        void AddPlain(ParticleSystem system) => plain.Add(new() { values = [1], obj = system.SceneObject });

        static ParticleSystem SpinArc(Transform parent, string name) => Arc(parent, name, 30f, 0.985f, 1.005f, 0.4f, grow: 0.92f);
    }

    private static ParticleSystem Flash(Transform parent, string name, float size, float seconds)
    {
        var flash = AddSystem(parent, name, seconds, 0f, size);
        flash.Shape = new ParticleShape { kind = ParticleShape.Kind.Point, position = Top };
        flash.SizeOverLifetime = Curve.EaseInOut(0f, 0.7f, 1f, 1.1f);
        return flash;
    }

    private static ParticleSystem Ripple(Transform parent, string name, float size, float seconds)
    {
        // Starts as a Flash, then replaces the material and the size curve. The first slope of 2.4
        // is three times the mean slope of 0.8, so the ring opens fast and slows down later.
        var ripple = Flash(parent, name, size, seconds);
        ripple.SharedMaterial = Load("Ripple");
        ripple.SizeOverLifetime = new Curve(new CurveKey(0f, 0.2f, 2.4f, 2.4f), new CurveKey(1f, 1f));
        return ripple;
    }

    /// <param name="spread">Degrees to which they fly apart.</param>
    /// <param name="lean">Degrees by which they fly to the left.</param>
    private static ParticleSystem Sparks(
        Transform parent, string name, int min, int max, MinMax speed, float length, float spread = 150f,
        float lean = 0f)
    {
        var sparks = AddSystem(parent, name, new MinMax(0.12f, 0.38f), speed, new MinMax(length * 0.5f, length));
        sparks.Bursts = [new ParticleBurst(0f, min, max)];
        // The arc begins at the rotation angle, so beginning half the spread before 90 centres it
        // on straight up. A spread of 150 covers 15 to 165 degrees; a spread of 40 with a lean of
        // 55 covers 125 to 165, centred on 145.
        sparks.Shape = new ParticleShape
        {
            kind = ParticleShape.Kind.Circle, radius = 0.012f, position = Top, arc = spread,
            rotation = new Vector3(0f, 0f, 90f - spread / 2f + lean),
        };
        AsStreaks(sparks);
        return sparks;
    }

    /// <summary>From all along the rim where the track meets it.</summary>
    private static ParticleSystem RimSparks(
        Transform parent, string name, int count, MinMax speed, float half = TrackHalf)
    {
        var sparks = AddSystem(parent, name, new MinMax(0.15f, 0.42f), speed, new MinMax(0.04f, 0.1f));
        sparks.Bursts = [new ParticleBurst(0f, count, count)];
        sparks.RateOverTime = 0f;
        // Radius 1 lays the circle on the rim around the wheel's centre, so no position is needed.
        // A half of 17 gives an arc from 73 to 107 degrees, centred on the top.
        sparks.Shape = new ParticleShape
        {
            kind = ParticleShape.Kind.Circle, radius = 1f, arc = half * 2f, rotation = new Vector3(0f, 0f, 90f - half),
        };
        AsStreaks(sparks);
        return sparks;
    }

    /// <summary>A part of the rim as one particle that grows away from the wheel.</summary>
    private static ParticleSystem Arc(
        Transform parent, string name, float half, float inner, float outer, float seconds, float grow,
        float alpha = 1f)
    {
        // The mesh is built around the wheel's centre and the particle is born there with size 1,
        // so scaling the particle moves the whole arc along the radius.
        var arc = AddSystem(parent, name, seconds, 0f, 1f);
        arc.Shape = new ParticleShape { kind = ParticleShape.Kind.Point };
        arc.ParticleMesh = ArcMesh.Make(name, -half, half, inner, outer);
        // The first slope is twice the mean slope, so most of the change comes early. A grow of
        // 1.14 starts with 0.28; one below 1 gives a negative slope and shrinks the arc.
        arc.SizeOverLifetime = new Curve(
            new CurveKey(0f, 1f, 2f * (grow - 1f), 2f * (grow - 1f)), new CurveKey(1f, grow));
        arc.SharedMaterial = Load("Arc");
        arc.StartColor = Color.White.WithAlpha(alpha);
        return arc;
    }

    private static void AsStreaks(ParticleSystem system)
    {
        const float Half = 0.09f;
        // The quad is 1 long and 0.18 wide, so a start size reads as a length: 0.1 gives a streak
        // 0.018 wide. The size curve is set here as well, so a caller that wants another must set
        // it afterwards.
        system.PointsAlongVelocity = true;
        system.ParticleMesh = new Mesh { Name = "Streak" }
            .SetVertices([new(-Half, -0.5f, 0f), new(-Half, 0.5f, 0f), new(Half, 0.5f, 0f), new(Half, -0.5f, 0f)])
            .SetUvs(0, [Vector2.Zero, Vector2.UnitY, Vector2.One, Vector2.UnitX])
            .SetIndices([0, 1, 2, 0, 2, 3]).RecalculateBounds();
        system.SpeedOverLifetime = Curve.Linear(0f, 1f, 1f, 0.25f);
        system.SizeOverLifetime = Curve.Linear(0f, 1f, 1f, 0.3f);
    }

    /// <summary>Nothing that shines: a grey that fades, whatever colours the player has.</summary>
    private static ParticleSystem Dull(ParticleSystem system, float alpha = PlainMiss)
    {
        system.StartColor = new Color(0.62f, 0.6f, 0.68f, alpha);
        system.ColorOverLifetime = new Gradient(Color.White, Color.White.WithAlpha(0f));
        return system;
    }

    private static ParticleSystem Golden(ParticleSystem system, float alpha = 1f)
    {
        // Red and green lie above 1, where Dull stays below it. Both methods replace the start
        // colour whole, so the opacity that Arc was given is lost and the one passed here counts.
        system.StartColor = new Color(1.8f, 1.4f, 0.42f, alpha);
        system.ColorOverLifetime = new Gradient(Color.White, Color.White.WithAlpha(0f));
        return system;
    }

    private static ParticleSystem AddSystem(Transform parent, string name, MinMax lifetime, MinMax speed, MinMax size)
    {
        var system = new SceneObject(name, parent).Add<ParticleSystem>();
        system.StartLifetime = lifetime;
        system.StartSpeed = speed;
        system.StartSize = size;
        // These are defaults that callers change on the returned system: AddHoldEdge starts it on
        // enable, and Ripple and Arc put in their own material.
        system.PlayOnEnable = false;
        system.ScaleWithHierarchy = true;
        system.MaxParticles = 400;
        system.SortingOrder = Order;
        system.SharedMaterial = Load("Spark");
        return system;
    }

    private static Material? Load(string name) => ContentStore.Load<Material>("materials", "wheel/" + name);
}
