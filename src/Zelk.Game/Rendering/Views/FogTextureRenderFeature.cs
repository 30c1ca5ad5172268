/*
 * Renders the fog into a small borrowed texture before the skybox and publishes it as a global
 * texture for other shaders. The pass and its material are made on first use and kept until
 * Dispose.
 */
namespace Zelk.Rendering;

/// <summary>Works out the haze of the sky for few pixels, for everything that fades into it.</summary>
public sealed class FogTextureRenderFeature : RenderFeature
{
    /// <summary>Of the picture's width and height.</summary>
    private const int Part = 8;

    private static readonly int SkyDistanceFieldId = ShaderIds.Of("_SkyDistanceField");
    private static readonly int ViewProjectionsId = ShaderIds.Of("_CameraViewProjections");

    private FogPass? _pass;

    public Shader? FogShader { get; set; }

    public override void AddPasses(PassQueue queue, Camera camera)
    {
        if (!FogShader.IsAlive()) return;
        // The material is made from the shader set at that moment; a different FogShader takes
        // effect after Dispose.
        queue.Add(_pass ??= new FogPass(new Material(FogShader)));
    }

    public override void Dispose()
    {
        // The material belongs to this feature, and clearing the pass lets a later AddPasses build
        // both anew.
        EngineObject.Destroy(_pass?.Material);
        _pass = null;
    }

    private sealed class FogPass : RenderPass
    {
        private readonly Mat4[] _viewProjections = new Mat4[2];

        public FogPass(Material material) => (Material, Event) = (material, PassEvent.BeforeSkybox);

        public Material Material { get; }

        public override void Execute(RenderContext context)
        {
            _viewProjections[0] = context.Camera!.Projection * context.Camera.View;
            Material.SetMatrixArray(ViewProjectionsId, _viewProjections);
            // A target of 1920 by 1080 gives 240 by 135, a sixty-fourth of the pixels.
            var fog = context.Borrow(context.Target.Width / Part, context.Target.Height / Part);
            context.SetTarget(fog);
            context.DrawFullScreen(Material);
            ShaderGlobals.SetTexture(SkyDistanceFieldId, fog);
            context.SetTarget(context.Target);
        }
    }
}
