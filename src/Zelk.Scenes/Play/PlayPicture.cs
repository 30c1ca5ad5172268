/*
 * Adds the render features of a play to the pipeline and describes where the players' pictures
 * lie. AddFeatures takes materials and shaders from the content store, so these must be available
 * before it is called; MakeLayouts supplies the table for the last feature.
 */
namespace Zelk.Scenes;

/// <summary>How the picture of a play is put together.</summary>
public static class PlayPicture
{
    /// <summary>
    /// A call creates and adds six new features, so a second call would add them all again.
    /// </summary>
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
    /// A player needs a part that is a little wider than high. Above all of them is left a line for what concerns everybody.
    /// </summary>
    private static RenderPlayStateFeature.LayoutsForCount[] MakeLayouts()
    {
        RenderPlayStateFeature.Layout At(float x, float y, float size) => new() { offset = new Vector3(x, y, 0f), fovScale = size };
        // The centres of the two rows are 0.96 apart here and 0.9 in the upright arrangement
        // below. Both pairs have their middle slightly above zero, at 0.04 and 0.05.
        const float Half = 0.68f, Upper = 0.52f, Lower = -0.44f;
        const float UprightHalf = 0.52f, UprightUpper = 0.5f, UprightLower = -0.4f;
        // The index is the number of players less one, and an entry holds as many places as it has
        // players: index 2 has three wide and three upright ones. The entry for a single player
        // sets no upright places.
        return
        [
            new() { layouts = [At(0f, 0f, 1f)] },
            new()
            {
                layouts = [At(-0.5f, 0.06f, 0.82f), At(0.5f, 0.06f, 0.82f)],
                verticalLayouts = [At(0f, 0.58f, 0.95f), At(0f, -0.39f, 0.95f)],
            },
            new()
            {
                layouts = [At(-0.5f, Upper, Half), At(0.5f, Upper, Half), At(0f, Lower, Half)],
                verticalLayouts = [At(0f, 0.7f, 0.63f), At(0f, 0.05f, 0.63f), At(0f, -0.6f, 0.63f)],
            },
            new()
            {
                layouts = [At(-0.5f, Upper, Half), At(0.5f, Upper, Half), At(-0.5f, Lower, Half), At(0.5f, Lower, Half)],
                verticalLayouts =
                [
                    At(-0.5f, UprightUpper, UprightHalf), At(0.5f, UprightUpper, UprightHalf),
                    At(-0.5f, UprightLower, UprightHalf), At(0.5f, UprightLower, UprightHalf),
                ],
            },
        ];
    }
}
