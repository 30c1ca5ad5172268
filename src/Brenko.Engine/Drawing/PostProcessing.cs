namespace Brenko.Engine;

/// <summary>Bright light glows, and the picture of light becomes what the screen shows.</summary>
internal sealed class PostProcessing
{
    private static readonly int DirectionId = ShaderIds.Of("_Direction");
    private static readonly int ThresholdId = ShaderIds.Of("_Threshold");
    private static readonly int BloomTexId = ShaderIds.Of("_BloomTex");
    private static readonly int WideBloomTexId = ShaderIds.Of("_WideBloomTex");
    private static readonly int WeightsId = ShaderIds.Of("_Weights");

    private readonly Material _threshold = Load("bloom-threshold"), _blur = Load("blur"), _final = Load("final");
    private readonly PropertyBlock _across = new(), _up = new();

    public void Finish(RenderContext context, RenderTexture picture)
    {
        var bloom = RenderSettings.PostProcessing
            ? RenderSettings.BloomIntensity * (1f - Numbers.Clamp01(RenderSettings.BloomOffWeight)) : 0f;
        _final.SetTexture(BloomTexId, Texture.Clear);
        _final.SetTexture(WideBloomTexId, Texture.Clear);
        if (bloom > 0f) AddBloom(context, picture);
        _final.SetVector(WeightsId, new Vector4(bloom, RenderSettings.HurtWeight,
            RenderSettings.PostProcessing ? RenderSettings.Vignette : 0f, 0f));
        context.SetWindowTarget();
        context.DrawFullScreen(_final, null, picture);
    }

    private void AddBloom(RenderContext context, RenderTexture picture)
    {
        var near = context.Borrow(picture.Width / 4, picture.Height / 4, TextureFormat.R11G11B10F);
        _threshold.SetFloat(ThresholdId, RenderSettings.BloomThreshold);
        context.Blit(picture, near, _threshold);
        Blur(context, near);
        var wide = context.Borrow(picture.Width / 16, picture.Height / 16, TextureFormat.R11G11B10F);
        _across.SetVector(DirectionId, Vector4.Zero);
        context.Blit(near, wide, _blur, _across);
        Blur(context, wide);
        _final.SetTexture(BloomTexId, near);
        _final.SetTexture(WideBloomTexId, wide);
    }

    private void Blur(RenderContext context, RenderTexture texture)
    {
        var half = context.Borrow(texture.Width, texture.Height, TextureFormat.R11G11B10F);
        _across.SetVector(DirectionId, new Vector4(1f / texture.Width, 0f, 0f, 0f));
        _up.SetVector(DirectionId, new Vector4(0f, 1f / texture.Height, 0f, 0f));
        context.Blit(texture, half, _blur, _across);
        context.Blit(half, texture, _blur, _up);
        context.Return(half);
    }

    private static Material Load(string shader) => new(ContentStore.Load<Shader>("shaders", $"post/{shader}"));
}
