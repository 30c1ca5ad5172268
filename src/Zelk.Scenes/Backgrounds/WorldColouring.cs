namespace Zelk.Scenes;

/// <summary>
/// The colours of a world. There are three of each: at rest, and a darker and a lighter one between which it moves with
/// the play. All stay well below the light of notes.
/// </summary>
internal sealed record WorldColouring(string Name)
{
    private const float Darker = 0.7f, Lighter = 1.4f;

    public required Color Above { get; init; }

    /// <summary>Everything far away takes it on.</summary>
    public required Color Horizon { get; init; }
    public Color Below { get; init; } = Color.Black;
    public Color Sun { get; init; } = Color.Black;
    public float SunSize { get; init; } = 0.1f;
    public float SunHeight { get; init; } = 0.12f;

    public required Color Ground { get; init; }
    public required Color GroundLit { get; init; }
    public required Color Peaks { get; init; }

    /// <summary>What the music lifts glows in it.</summary>
    public required Color Glow { get; init; }
    public float Height { get; init; } = 1f;
    public float WaveHeight { get; init; } = 1f;
    public float GroundLevel { get; init; } = -0.35f;
    public Vector2 Drift { get; init; }
    public int Hills { get; init; } = 4;
    public float Sharpness { get; init; } = 1.5f;

    public float Fog { get; init; } = 0.06f;
    public Color CloudColor { get; init; } = Color.Gray(0.3f);
    public float Clouds { get; init; } = 0.25f;

    /// <summary>Of the light, from straight above.</summary>
    public Vector3 LightAngle { get; init; } = new(-35f, 0f, 25f);

    public FacetedGroundSettingsAssetReference Reference => Refer("");

    public FacetedGroundSettingsAlternatesMap.FacetedGroundSettingsAlternate Alternates(string? defaultForBackground) =>
        new()
    {
        defaultForBackground = new BackgroundId(defaultForBackground ?? ""),
        original = new FacetedGroundSettingsId(Reference.Guid),
        alternateDark = Refer(" dark"),
        alternateLight = Refer(" light"),
    };

    public void Register()
    {
        var pictures = new Lazy<FacetedGroundSettings>(Paint);
        Add("", 1f);
        Add(" dark", Darker);
        Add(" light", Lighter);

        void Add(string kind, float brightness) => ContentStore.AddAsset(
            "worlds", Name + kind, Refer(kind).Guid, () => MakeSettings(pictures.Value, Name + kind, brightness));
    }

    private FacetedGroundSettingsAssetReference Refer(string kind) =>
        new() { Guid = ContentGuid.Of($"colouring {Name}{kind}") };

    private FacetedGroundSettings Paint()
    {
        var painted = DataAsset.Create<FacetedGroundSettings>();
        painted.heightMap = WorldTextures.Hills(Hills, Sharpness);
        painted.matCap = WorldTextures.Shades(Ground, GroundLit, Glow * 0.25f);
        painted.matCap2 = WorldTextures.Shades(Ground, Peaks, Glow * 0.4f);
        painted.spectrumColouring = WorldTextures.Ramp(Glow, Glow * 0.5f);
        painted.skyboxTexture = WorldTextures.Sky(Below, Horizon, Above, Sun, SunSize, SunHeight);
        return painted;
    }

    private FacetedGroundSettings MakeSettings(FacetedGroundSettings painted, string name, float brightness)
    {
        var settings = DataAsset.Copy(painted);
        settings.Name = name;
        (settings.heightScale, settings.heightScale2) = (Height, WaveHeight * brightness);
        settings.heightOffset = GroundLevel;
        settings.heightMapSpeed = Drift;
        settings.skyboxColor = Color.White.ScaleRGB(MathF.Min(1f, MathF.Sqrt(brightness) * 0.8f));
        var clouds = ColorUtils.ToHSV(CloudColor);
        settings.lighting = new LightingSettings
        {
            useAmount = 1f,
            color = Color.Lerp(Color.White, Sun, 0.3f),
            intensity = 0.9f * brightness,
            ambience = Color.Lerp(Horizon, Color.White, 0.5f).ScaleRGB(0.7f * MathF.Sqrt(brightness)),
            fogColor = Horizon.ScaleRGB(MathF.Min(1f, MathF.Sqrt(brightness) * 0.8f)),
            fogDensity = Fog,
            fogMultiplier = 1f,
            fogHeight = 2f,
            // What stands in the world takes the colour from it, and from its alpha how brightly it glows.
            trackReflectionColor = Glow with { a = brightness * brightness },
            skyboxBackingColor = Color.White,
            skyboxCloudsIntensity = Clouds * brightness,
            skyboxCloudsHueRange = 0.15f,
            skyboxCloudsHueOffset = clouds.X,
            skyboxCloudsSaturation = clouds.Y,
            skyboxCloudsBrightness = clouds.Z,
            Rotation = Rotation.Euler(LightAngle),
        };
        return settings;
    }
}
