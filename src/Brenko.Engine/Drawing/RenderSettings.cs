namespace Brenko.Engine;

/// <summary>The light and air of the whole scene, and how the finished picture is treated.</summary>
public static class RenderSettings
{
    static RenderSettings()
    {
        Reset();
        StaticState.OnReset(Reset);
    }

    public static Color AmbientColor { get; set; }

    public static float AmbientIntensity { get; set; }

    public static Color FogColor { get; set; }

    public static float FogDensity { get; set; }

    /// <summary>Drawn behind everything, unless the camera brings its own.</summary>
    public static Material? Skybox { get; set; }

    /// <summary>The pictures' size against the window's, from 0.25 to 2.</summary>
    public static float RenderScale { get; set; }

    /// <summary>Samples a pixel: 1, 2 or 4.</summary>
    public static int SampleCount { get; set; }

    /// <summary>Softens edges in the finished picture: 0 not at all, 1 quickly, 2 with care.</summary>
    public static int EdgeSmoothing { get; set; }

    public static bool PostProcessing { get; set; }

    public static float BloomIntensity { get; set; }

    /// <summary>Light above this glows.</summary>
    public static float BloomThreshold { get; set; }

    /// <summary>1 takes the glow away, and 0 leaves it.</summary>
    public static float BloomOffWeight { get; set; }

    /// <summary>From 0 to 1, how far the picture shows that the player was hurt.</summary>
    public static float HurtWeight { get; set; }

    public static float Vignette { get; set; }

    private static void Reset()
    {
        AmbientColor = Color.Gray(0.2f);
        AmbientIntensity = 1f;
        FogColor = Color.Black;
        FogDensity = 0f;
        Skybox = null;
        RenderScale = 1f;
        SampleCount = 4;
        EdgeSmoothing = 0;
        PostProcessing = true;
        BloomIntensity = 0.6f;
        BloomThreshold = 1f;
        BloomOffWeight = HurtWeight = 0f;
        Vignette = 0f;
    }
}
