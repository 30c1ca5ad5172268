namespace Brenko.Engine;

/// <summary>
/// Many small pictures that start, fly and fade: here what a system is told to do. Its particles live on by themselves,
/// so that one which is stopped, or whose emission is off, still shows what is emitted by hand.
/// </summary>
public sealed partial class ParticleSystem : Renderer
{
    /// <summary>Seconds of one round.</summary>
    [field: Stored] public float Duration { get; set; } = 5f;

    /// <summary>Starts another round after each.</summary>
    [field: Stored] public bool Loop { get; set; } = true;

    [field: Stored] public bool PlayOnEnable { get; set; } = true;

    [field: Stored] public bool UnscaledTime { get; set; }

    /// <summary>Particles stay where they are when the system moves.</summary>
    [field: Stored] public bool InWorldSpace { get; set; }

    /// <summary>Sizes follow the scale of all objects above, not of this one alone.</summary>
    [field: Stored] public bool ScaleWithHierarchy { get; set; }

    [field: Stored] public int MaxParticles { get; set; } = 1000;

    [field: Stored] public MinMax StartLifetime { get; set; } = 1f;

    [field: Stored] public MinMax StartSpeed { get; set; } = 1f;

    [field: Stored] public MinMax StartSize { get; set; } = 0.1f;

    /// <summary>Degrees about the line of sight.</summary>
    [field: Stored] public MinMax StartRotation { get; set; }

    /// <summary>The top of each particle points the way it starts to fly, across z.</summary>
    [field: Stored] public bool PointsAlongVelocity { get; set; }

    /// <summary>Each particle starts with a colour between the two.</summary>
    [field: Stored] public Color StartColorMin { get; set; } = Color.White;

    [field: Stored] public Color StartColorMax { get; set; } = Color.White;

    public Color StartColor { get => StartColorMax; set => StartColorMin = StartColorMax = value; }

    /// <summary>Particles come by themselves.</summary>
    [field: Stored] public bool EmissionEnabled { get; set; } = true;

    /// <summary>Particles a second, before <see cref="RateMultiplier"/>.</summary>
    [field: Stored] public float RateOverTime { get; set; } = 10f;

    [field: Stored] public float RateMultiplier { get; set; } = 1f;

    /// <summary>Particles for each unit that the system moves in the world.</summary>
    [field: Stored] public float RateOverDistance { get; set; }

    [field: Stored] public List<ParticleBurst> Bursts { get; set; } = [];

    [field: Stored] public ParticleShape Shape { get; set; } = new();

    /// <summary>Multiplies the speed of all particles.</summary>
    [field: Stored] public float SpeedMultiplier { get; set; } = 1f;

    /// <summary>Multiplies the speed over the life from 0 to 1. None changes nothing.</summary>
    [field: Stored] public Curve? SpeedOverLifetime { get; set; }

    /// <summary>Multiplies the size over the life from 0 to 1. None changes nothing.</summary>
    [field: Stored] public Curve? SizeOverLifetime { get; set; }

    /// <summary>Multiplies the colour over the life from 0 to 1. None changes nothing.</summary>
    [field: Stored]
    public Gradient? ColorOverLifetime
    {
        get;
        set
        {
            field = value;
            _lights = null;
        }
    }

    /// <summary>Each particle shows this mesh, turned as it is. Without one, a square that faces the viewer.</summary>
    [field: Stored] public Mesh? ParticleMesh { get; set; }
}
