namespace Zelk.Scenes;

/// <summary>How the picture of a play is put together.</summary>
public static class PlayPicture
{
    public static void AddFeatures()
    {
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

    /// <summary>One player has the screen, two stand side by side, more make rows of two.</summary>
    private static RenderPlayStateFeature.LayoutsForCount[] MakeLayouts()
    {
        RenderPlayStateFeature.Layout At(float x, float y, float size) => new() { offset = new Vector3(x, y, 0f), fovScale = size };
        return
        [
            new() { layouts = [At(0f, 0f, 1f)] },
            new() { layouts = [At(-0.5f, 0f, 0.5f), At(0.5f, 0f, 0.5f)], verticalLayouts = [At(0f, 0.5f, 0.5f), At(0f, -0.5f, 0.5f)] },
            new() { layouts = [At(-0.5f, 0.5f, 0.5f), At(0.5f, 0.5f, 0.5f), At(0f, -0.5f, 0.5f)] },
            new() { layouts = [At(-0.5f, 0.5f, 0.5f), At(0.5f, 0.5f, 0.5f), At(-0.5f, -0.5f, 0.5f), At(0.5f, -0.5f, 0.5f)] },
        ];
    }
}
