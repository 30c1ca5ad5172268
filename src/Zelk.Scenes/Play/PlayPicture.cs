namespace Zelk.Scenes;

/// <summary>How the picture of a play is put together.</summary>
public static class PlayPicture
{
    public static void AddFeatures()
    {
        RenderPipeline.Add(new SpectrumRenderFeature());
        RenderPipeline.Add(new TrackTextureRenderFeature
        {
            BlurThresholdMaterial = ContentStore.Load<Material>("materials", "track/Threshold"),
            BlurMaterial = ContentStore.Load<Material>("materials", "track/Blur"),
        });
        RenderPipeline.Add(new HeightmapRenderFeature { BlurMaterial = ContentStore.Load<Material>("materials", "track/Blur") });
        RenderPipeline.Add(new FogTextureRenderFeature { FogShader = ContentStore.Load<Shader>("shaders", "world/haze") });
        RenderPipeline.Add(new GrabFrameFeature { BlurMaterial = ContentStore.Load<Material>("materials", "track/Blur") });
        RenderPipeline.Add(new RenderPlayStateFeature { LayoutsForPlayerCounts = MakeLayouts() });
    }

    /// <summary>
    /// Players stand side by side, since a wheel reaches far below its track; a screen that is higher than wide has two rows.
    /// </summary>
    private static RenderPlayStateFeature.LayoutsForCount[] MakeLayouts()
    {
        RenderPlayStateFeature.Layout At(float x, float y, float size) => new() { offset = new Vector3(x, y, 0f), fovScale = size };
        return
        [
            new() { layouts = [At(0f, 0f, 1f)] },
            new()
            {
                layouts = [At(-0.5f, 0.2f, 0.62f), At(0.5f, 0.2f, 0.62f)],
                verticalLayouts = [At(0f, 0.73f, 0.37f), At(0f, -0.27f, 0.37f)],
            },
            new()
            {
                layouts = [At(-0.667f, 0.35f, 0.44f), At(0f, 0.35f, 0.44f), At(0.667f, 0.35f, 0.44f)],
                verticalLayouts = [At(-0.5f, 0.7f, 0.33f), At(0.5f, 0.7f, 0.33f), At(0f, -0.3f, 0.33f)],
            },
            new()
            {
                layouts = [At(-0.75f, 0.3f, 0.33f), At(-0.25f, 0.3f, 0.33f), At(0.25f, 0.3f, 0.33f), At(0.75f, 0.3f, 0.33f)],
                verticalLayouts = [At(-0.5f, 0.7f, 0.33f), At(0.5f, 0.7f, 0.33f), At(-0.5f, -0.3f, 0.33f), At(0.5f, -0.3f, 0.33f)],
            },
        ];
    }
}
