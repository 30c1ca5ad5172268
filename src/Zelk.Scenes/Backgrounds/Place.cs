/*
 * Holds a table of moods, each a set of sky, light and ground values, and turns any of them into a
 * colouring for a given world. In copies the world's usual colouring and overwrites it in three
 * ways: colours, fog and clouds are replaced outright, Height is multiplied, and Hills, Drift and
 * LightAngle are replaced only where the place states them. Glow and Lit get fixed values and the
 * landmark is removed. Whatever In does not name, such as GroundLevel, Sharpness or IsInSpace,
 * stays as the world has it. The usual colouring itself is not changed.
 */
namespace Zelk.Scenes;

/// <summary>
/// One of the places that a song leads through: "place furnace" in a score. In each world it is seen in that world's own
/// shapes. Neighbours in a song should have little in common.
/// </summary>
internal sealed record Place(string Name)
{
    /// <summary>
    /// The names must differ from one another, because In builds the colouring's name from the
    /// world and the place alone: "Reef" and "furnace" give "Reef furnace". A new entry has to
    /// state its four colours; the rest may be left out, but what that means differs by property,
    /// as told at each of them below.
    /// </summary>
    public static readonly Place[] All =
    [
        new("midnight")
        {
            // As an example, take this place in a reef colouring, which has Height 3 and Hills 6.
            // The height becomes 3 * 0.7 = 2.1 and the hills stay 6, since none are stated here.
            // Fog is not stated either, yet it becomes 0.034, the default of this record.
            Above = new(0.02f, 0.03f, 0.11f), Horizon = new(0.09f, 0.13f, 0.36f), Light = new(0.6f, 0.72f, 1f),
            Ground = new(0.03f, 0.02f, 0.11f), Height = 0.7f, Clouds = 0.08f,
            LightAngle = new(20f, 0f, -30f),
        },
        new("deep")
        {
            Above = new(0.01f, 0.06f, 0.09f), Horizon = new(0.03f, 0.24f, 0.26f), Light = new(0.4f, 0.95f, 0.82f),
            Ground = new(0.01f, 0.05f, 0.1f), Height = 1.3f, Fog = 0.05f, Clouds = 0.1f,
            Hills = 7,
        },
        new("plum")
        {
            Above = new(0.09f, 0.02f, 0.1f), Horizon = new(0.36f, 0.07f, 0.27f), Light = new(1f, 0.6f, 0.8f),
            Ground = new(0.05f, 0.02f, 0.12f), Height = 0.8f,
            LightAngle = new(55f, 0f, -35f),
        },
        new("ember")
        {
            Above = new(0.07f, 0.02f, 0.03f), Horizon = new(0.38f, 0.1f, 0.05f), Light = new(1f, 0.5f, 0.2f),
            Ground = new(0.07f, 0.02f, 0.05f), Height = 1.2f, Clouds = 0.4f,
            LightAngle = new(70f, 0f, 0f), Hills = 6,
        },
        new("ash")
        {
            Above = new(0.07f, 0.07f, 0.08f), Horizon = new(0.28f, 0.28f, 0.3f), Light = new(0.9f, 0.92f, 0.95f),
            Ground = new(0.06f, 0.06f, 0.07f), Height = 0.5f, Fog = 0.06f, Clouds = 0.4f,
            Hills = 2,
        },
        new("moss")
        {
            Above = new(0.02f, 0.07f, 0.05f), Horizon = new(0.12f, 0.3f, 0.1f), Light = new(0.8f, 1f, 0.5f),
            Ground = new(0.01f, 0.08f, 0.07f), Height = 1.1f, Fog = 0.05f,
            Hills = 7,
        },
        new("dusk")
        {
            Above = new(0.14f, 0.09f, 0.34f), Horizon = new(0.62f, 0.28f, 0.26f), Light = new(1f, 0.7f, 0.42f),
            Ground = new(0.1f, 0.07f, 0.3f),
            LightAngle = new(65f, 0f, 25f),
        },
        new("violet")
        {
            Above = new(0.12f, 0.04f, 0.34f), Horizon = new(0.42f, 0.2f, 0.72f), Light = new(0.9f, 0.76f, 1f),
            Ground = new(0.05f, 0.05f, 0.3f), Height = 1.3f,
            LightAngle = new(30f, 0f, 50f),
        },
        new("lagoon")
        {
            Above = new(0.01f, 0.2f, 0.29f), Horizon = new(0.1f, 0.46f, 0.45f), Light = new(0.8f, 1f, 0.9f),
            Ground = new(0.02f, 0.1f, 0.26f), Height = 0.6f,
            Drift = new(0.012f, 0.02f), Hills = 3,
        },
        new("meadow")
        {
            Above = new(0.03f, 0.2f, 0.26f), Horizon = new(0.28f, 0.44f, 0.16f), Light = new(1f, 1f, 0.6f),
            Ground = new(0.02f, 0.17f, 0.13f), Height = 0.7f, Clouds = 0.4f,
            LightAngle = new(25f, 0f, 20f), Hills = 3,
        },
        new("rust")
        {
            Above = new(0.08f, 0.09f, 0.13f), Horizon = new(0.5f, 0.25f, 0.13f), Light = new(1f, 0.76f, 0.5f),
            Ground = new(0.14f, 0.06f, 0.05f), Height = 1.4f,
            LightAngle = new(60f, 0f, -45f), Hills = 6,
        },
        new("storm")
        {
            Above = new(0.07f, 0.1f, 0.14f), Horizon = new(0.28f, 0.37f, 0.44f), Light = new(0.8f, 0.92f, 1f),
            Ground = new(0.05f, 0.08f, 0.11f), Height = 1.4f, Fog = 0.055f, Clouds = 0.9f,
            Drift = new(0.03f, 0.05f), Hills = 6,
        },
        new("cobalt")
        {
            Above = new(0.02f, 0.05f, 0.34f), Horizon = new(0.1f, 0.3f, 0.76f), Light = new(0.7f, 0.9f, 1f),
            Ground = new(0.04f, 0.03f, 0.3f),
            LightAngle = new(15f, 0f, 40f),
        },
        new("rose")
        {
            Above = new(0.2f, 0.06f, 0.28f), Horizon = new(0.62f, 0.2f, 0.36f), Light = new(1f, 0.82f, 0.8f),
            Ground = new(0.1f, 0.05f, 0.3f), Height = 0.8f,
            LightAngle = new(60f, 0f, 10f),
        },
        new("aurora")
        {
            Above = new(0.02f, 0.04f, 0.14f), Horizon = new(0.05f, 0.32f, 0.3f), Light = new(0.5f, 1f, 0.7f),
            Ground = new(0.03f, 0.03f, 0.15f), Clouds = 1.2f, CloudHues = 0.5f,
            LightAngle = new(10f, 0f, 0f),
        },
        new("noon")
        {
            Above = new(0.04f, 0.2f, 0.54f), Horizon = new(0.2f, 0.4f, 0.62f), Light = new(1f, 0.9f, 0.66f),
            Ground = new(0.06f, 0.2f, 0.3f), Clouds = 0.5f,
            LightAngle = new(10f, 0f, 15f),
        },
        new("furnace")
        {
            Above = new(0.3f, 0.04f, 0.05f), Horizon = new(0.72f, 0.26f, 0.05f), Light = new(1f, 0.82f, 0.36f),
            Ground = new(0.16f, 0.03f, 0.12f), Height = 1.3f, Clouds = 0.6f,
            LightAngle = new(70f, 0f, 20f), Drift = new(0f, 0.03f), Hills = 7,
        },
        new("gold")
        {
            Above = new(0.22f, 0.12f, 0.09f), Horizon = new(0.6f, 0.4f, 0.06f), Light = new(1f, 0.93f, 0.62f),
            Ground = new(0.12f, 0.07f, 0.14f), Height = 0.8f,
            LightAngle = new(65f, 0f, -25f), Hills = 3,
        },
        new("arcade")
        {
            Above = new(0.16f, 0.02f, 0.34f), Horizon = new(0.7f, 0.08f, 0.5f), Light = new(0.5f, 1f, 1f),
            Ground = new(0.03f, 0.06f, 0.34f), Height = 1.2f,
            LightAngle = new(45f, 0f, -50f),
        },
        new("ice")
        {
            Above = new(0.08f, 0.2f, 0.36f), Horizon = new(0.28f, 0.46f, 0.54f), Light = new(1f, 1f, 1f),
            Ground = new(0.08f, 0.2f, 0.36f), Height = 1.4f, Fog = 0.045f,
            LightAngle = new(20f, 0f, -15f), Hills = 6,
        },
        new("lime")
        {
            Above = new(0.03f, 0.2f, 0.14f), Horizon = new(0.34f, 0.44f, 0.05f), Light = new(1f, 1f, 0.5f),
            Ground = new(0.02f, 0.15f, 0.12f), Height = 1.2f,
            LightAngle = new(35f, 0f, 35f),
        },
        new("coral")
        {
            Above = new(0.24f, 0.07f, 0.24f), Horizon = new(0.68f, 0.27f, 0.2f), Light = new(1f, 0.86f, 0.6f),
            Ground = new(0.12f, 0.06f, 0.3f),
            LightAngle = new(68f, 0f, 15f),
        },
        new("dawn")
        {
            Above = new(0.13f, 0.15f, 0.38f), Horizon = new(0.48f, 0.32f, 0.4f), Light = new(1f, 0.87f, 0.72f),
            Ground = new(0.09f, 0.13f, 0.32f), Height = 0.6f, Fog = 0.045f,
            LightAngle = new(72f, 0f, -30f), Hills = 2,
        },
    ];

    /// <summary>
    /// The four colours are required, so an entry that forgets one does not compile. In can
    /// therefore copy them without a fallback to the world's own.
    /// </summary>
    public required Color Above { get; init; }
    public required Color Horizon { get; init; }
    public required Color Light { get; init; }
    public required Color Ground { get; init; }

    /// <summary>Of the hills, beside what is usual in the world.</summary>
    public float Height { get; init; } = 1f;
    /// <summary>
    /// Not nullable, so leaving it out does not mean "as in the world": In then writes this default
    /// over the world's own fog. To let the world decide, it would have to be nullable and fall
    /// back in In, as Drift does.
    /// </summary>
    public float Fog { get; init; } = 0.034f;
    /// <summary>
    /// Replaces the world's value in the same way. "plum" states no clouds, so in the reef, whose
    /// colourings have 0.12, it brings 0.25. A sky without clouds needs an explicit 0.
    /// </summary>
    public float Clouds { get; init; } = 0.25f;
    /// <summary>
    /// Only "aurora" departs from this default.
    /// </summary>
    public float CloudHues { get; init; } = 0.08f;

    /// <summary>How many stand side by side.</summary>
    public int? Hills { get; init; }
    /// <summary>
    /// Null means that the world's drift is kept, which a zero vector could not express. "furnace"
    /// states (0, 0.03), and its zero in x is a real value that replaces the world's. Both
    /// components are taken together; one cannot be stated without the other.
    /// </summary>
    public Vector2? Drift { get; init; }
    /// <summary>
    /// Null keeps the angle of the world, as for "deep" and "storm", which leave it out. A stated
    /// angle replaces the world's whole vector and is not added to it.
    /// </summary>
    public Vector3? LightAngle { get; init; }

    /// <param name="usual">The world's own colouring, which knows the shape of its ground.</param>
    public WorldColouring In(string world, WorldColouring usual) => usual with
    {
        Name = $"{world} {Name}",
        Landmark = null,
        Glow = 0.24f,
        Lit = 0.4f,
        Above = Above,
        Horizon = Horizon,
        Light = Light,
        Ground = Ground,
        Height = usual.Height * Height,
        Fog = Fog,
        Clouds = Clouds,
        CloudHues = CloudHues,
        Hills = Hills ?? usual.Hills,
        Drift = Drift ?? usual.Drift,
        LightAngle = LightAngle ?? usual.LightAngle,
    };
}
