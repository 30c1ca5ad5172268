namespace Brenko.Engine;

/// <summary>Where particles start, and which way they fly.</summary>
public sealed class ParticleShape
{
    public enum Kind
    {
        /// <summary>All at the origin, forward.</summary>
        Point,

        /// <summary>Within a ball, outward.</summary>
        Sphere,

        /// <summary>On a circle about z, outward. Its arc starts at x and goes on towards y.</summary>
        Circle,

        /// <summary>From a disc about z, forward and outward by the angle.</summary>
        Cone,

        /// <summary>Within a box as large as <see cref="size"/>, forward.</summary>
        Box,

        /// <summary>Along a <see cref="path"/>, upward from it.</summary>
        Path,
    }

    public Kind kind = Kind.Cone;
    public float radius = 1f;

    /// <summary>Degrees of the circle that are used.</summary>
    public float arc = 360f;

    /// <summary>Degrees by which a cone opens.</summary>
    public float angle = 25f;
    public Vector3 size = Vector3.One;
    public Vector3 position;

    /// <summary>In degrees.</summary>
    public Vector3 rotation;

    /// <summary>Whatever the system does, particles start where these are.</summary>
    [NotStored] public Transform[] path = [];

    internal (Vector3 Position, Vector3 Direction) Pick(Random random, Transform system)
    {
        if (kind == Kind.Path && path.Length > 1) return PickOnPath(random, system);
        var (start, direction) = PickUnturned(random);
        var turn = Rotation.Euler(rotation);
        return (position + Vector3.Transform(start, turn), Vector3.Transform(direction, turn));
    }

    private (Vector3, Vector3) PickOnPath(Random random, Transform system)
    {
        var place = random.NextSingle() * (path.Length - 1);
        var (from, to) = (path[(int)place], path[Math.Min((int)place + 1, path.Length - 1)]);
        var start = Vector3.Lerp(from.Position, to.Position, place - (int)place);
        return (system.PointToLocal(start), system.DirectionToLocal(from.Up));
    }

    private (Vector3, Vector3) PickUnturned(Random random)
    {
        switch (kind)
        {
            case Kind.Sphere:
                var outward = PickDirection(random);
                return (outward * radius * MathF.Cbrt(random.NextSingle()), outward);
            case Kind.Circle:
                var rim = PickOnCircle(random);
                return (rim * radius, rim);
            case Kind.Cone:
                var aside = PickOnCircle(random) * MathF.Sqrt(random.NextSingle());
                var (sin, cos) = MathF.SinCos(angle * aside.Length() * Numbers.DegreesToRadians);
                return (aside * radius, Rotation.Normalize(aside) * sin + new Vector3(0f, 0f, cos));
            case Kind.Box:
                var place = new Vector3(random.NextSingle(), random.NextSingle(), random.NextSingle()) - new Vector3(0.5f);
                return (place * size, Vector3.UnitZ);
            default:
                return (Vector3.Zero, Vector3.UnitZ);
        }
    }

    private Vector3 PickOnCircle(Random random)
    {
        var (sin, cos) = MathF.SinCos(random.NextSingle() * arc * Numbers.DegreesToRadians);
        return new Vector3(cos, sin, 0f);
    }

    private static Vector3 PickDirection(Random random)
    {
        var z = random.NextSingle() * 2f - 1f;
        var (sin, cos) = MathF.SinCos(random.NextSingle() * MathF.Tau);
        var aside = MathF.Sqrt(1f - z * z);
        return new Vector3(cos * aside, sin * aside, z);
    }
}
