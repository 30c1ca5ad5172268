namespace Zelk.Scenes;

/// <summary>
/// The colours of a world, taken from a cover: few of them, and one light. There are three kinds of each, for quiet,
/// calm and full music, and each of these wakes a little with the play. All stay below the light of notes.
/// </summary>
internal sealed record WorldColouring(string Name)
{
    private const string Asleep = " asleep", Awake = " awake";

    public required Color Above { get; init; }

    /// <summary>Everything far away takes it on.</summary>
    public required Color Horizon { get; init; }

    /// <summary>Of the sun, of lamps, and on all that faces them.</summary>
    public required Color Light { get; init; }

    /// <summary>Where no light falls.</summary>
    public required Color Ground { get; init; }

    /// <summary>What stands in the sky ahead.</summary>
    public Func<SceneObject>? Landmark { get; init; }

    /// <summary>How bright the ground is where the light falls.</summary>
    public float Lit { get; init; } = 0.33f;

    /// <summary>How bright the sky is round the light.</summary>
    public float Glow { get; init; } = 0.35f;

    /// <summary>The ground is a planet far below, with a thin bright rim.</summary>
    public bool IsInSpace { get; init; }
    public float Height { get; init; } = 1f;
    public float GroundLevel { get; init; } = -0.45f;
    public Vector2 Drift { get; init; }
    public int Hills { get; init; } = 4;
    public float Sharpness { get; init; } = 1.5f;
    public float Fog { get; init; } = 0.034f;
    public float Clouds { get; init; } = 0.25f;

    /// <summary>How far the hues of the clouds reach.</summary>
    public float CloudHues { get; init; } = 0.08f;

    /// <summary>Of the light, from straight above.</summary>
    public Vector3 LightAngle { get; init; } = new(-35f, 0f, 25f);

    public FacetedGroundSettingsAssetReference Reference => For(MusicFullness.Calm);

    /// <summary>At full music light climbs up the sky.</summary>
    private WorldColouring AtFull => this with
    {
        Above = Color.Lerp(Above, Horizon, 0.15f),
        Horizon = Color.Lerp(Horizon, Light, 0.06f).ScaleRGB(1.12f),
        Lit = Lit * 1.2f,
        Glow = Glow * 1.25f,
    };

    public FacetedGroundSettingsAssetReference For(MusicFullness fullness) => Refer(Name + Suffix(fullness));

    /// <summary>Each kind as it is where nobody plays, and between what the play moves it.</summary>
    public IEnumerable<FacetedGroundSettingsAlternatesMap.FacetedGroundSettingsAlternate> GetAlternates(string world) =>
        new[] { MusicFullness.Calm, MusicFullness.Quiet, MusicFullness.Full }.Select(fullness =>
            new FacetedGroundSettingsAlternatesMap.FacetedGroundSettingsAlternate
            {
                defaultForBackground = new BackgroundId(fullness == MusicFullness.Calm ? world : ""),
                original = new FacetedGroundSettingsId(For(fullness).Guid),
                alternateDark = Refer(Name + Suffix(fullness) + Asleep),
                alternateLight = Refer(Name + Suffix(fullness) + Awake),
            });

    public void Register()
    {
        var hills = new Lazy<Texture>(() => WorldTextures.Hills(Hills, Sharpness));
        var (calm, full) = (new Lazy<FacetedGroundSettings>(() => Paint(hills.Value)), new Lazy<FacetedGroundSettings>(() => AtFull.Paint(hills.Value)));
        Add(MusicFullness.Quiet, this, calm, 0.85f);
        Add(MusicFullness.Calm, this, calm, 0.93f);
        Add(MusicFullness.Full, AtFull, full, 1f);

        void Add(MusicFullness fullness, WorldColouring colours, Lazy<FacetedGroundSettings> pictures, float brightness)
        {
            AddOne("", light: 1f, glow: 1f, movement: 1f);
            AddOne(Asleep, light: 0.68f, glow: 0.5f, movement: 0.6f);
            AddOne(Awake, light: 1.06f, glow: 1.5f, movement: 1.7f);

            void AddOne(string kind, float light, float glow, float movement)
            {
                var name = Name + Suffix(fullness) + kind;
                ContentStore.AddAsset(Worlds.Bundle, name, Refer(name).Guid, () =>
                {
                    var settings = colours.MakeSettings(pictures.Value, name, brightness, light, glow, movement);
                    settings.fullness = fullness;
                    return settings;
                });
            }
        }
    }

    /// <summary>The names are as old as the songs that use them.</summary>
    private static string Suffix(MusicFullness fullness) => fullness switch
    {
        MusicFullness.Quiet => " dark",
        MusicFullness.Full => " light",
        _ => "",
    };

    public static FacetedGroundSettingsAssetReference Refer(string name) =>
        new() { Guid = ContentGuid.Of($"colouring {name}") };

    private FacetedGroundSettings Paint(Texture hills)
    {
        var painted = DataAsset.Create<FacetedGroundSettings>();
        var lit = Color.Lerp(Ground, Color.Lerp(Horizon, Light, 0.15f), Lit);
        painted.heightMap = hills;
        painted.matCap = WorldTextures.Shades(Ground, lit, Light * 0.12f);
        painted.matCap2 = WorldTextures.Shades(Ground, Color.Lerp(lit, Light, 0.3f), Light * 0.3f);
        painted.spectrumColouring = WorldTextures.Ramp(Light * 0.6f, Light * 0.3f);
        painted.skyboxTexture = WorldTextures.Sky(Above, Horizon, Light * Glow, IsInSpace ? Ground : Horizon,
            IsInSpace);
        return painted;
    }

    /// <param name="brightness">Of everything.</param>
    /// <param name="light">How much of that the play leaves. Things glow and move with it, too.</param>
    private FacetedGroundSettings MakeSettings(FacetedGroundSettings painted, string name, float brightness,
        float light, float glow, float movement)
    {
        light *= brightness;
        var settings = DataAsset.Copy(painted);
        settings.Name = name;
        (settings.heightScale, settings.heightScale2) = (Height, movement);
        settings.heightOffset = GroundLevel;
        settings.heightMapSpeed = Drift;
        settings.skyboxColor = Color.White.ScaleRGB(light);
        var clouds = ColorUtils.ToHSV(Color.Lerp(Horizon, Light, 0.4f));
        settings.lighting = new LightingSettings
        {
            useAmount = 1f,
            color = Color.Lerp(Color.White, Light, 0.35f),
            intensity = light,
            ambience = Color.Lerp(Horizon, Color.White, 0.65f).ScaleRGB(0.75f * light),
            fogColor = Horizon.ScaleRGB(light),
            fogDensity = Fog,
            fogMultiplier = 1f,
            fogHeight = 2f,
            // What stands in the world takes the colour from it, and from its alpha how brightly it glows.
            trackReflectionColor = Light with { a = brightness * brightness * glow },
            skyboxBackingColor = Color.White,
            skyboxCloudsIntensity = Clouds * brightness * glow,
            skyboxCloudsHueRange = CloudHues,
            skyboxCloudsHueOffset = clouds.X,
            skyboxCloudsSaturation = clouds.Y,
            skyboxCloudsBrightness = clouds.Z,
            Rotation = Rotation.Euler(LightAngle),
        };
        return settings;
    }
}
