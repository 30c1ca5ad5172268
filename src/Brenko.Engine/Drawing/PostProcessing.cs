namespace Brenko.Engine;

/// <summary>Bright light glows, and the picture of light becomes what the screen shows.</summary>
internal sealed class PostProcessing
{
    /// <summary>The glow is halved, and reaches twice as far, as long as so many rows are left.</summary>
    private const int SmallestHeight = 10;

    /// <summary>How many pixels an edge is followed, quickly and with care.</summary>
    private const float ShortReach = 4f, LongReach = 16f;

    private static readonly int ReachId = ShaderIds.Of("_Reach");
    private static readonly int ThresholdId = ShaderIds.Of("_Threshold");
    private static readonly int BloomTexId = ShaderIds.Of("_BloomTex");
    private static readonly int WeightsId = ShaderIds.Of("_Weights");

    private readonly Material _threshold = Load("bloom-threshold"), _down = Load("bloom-down"), _up = Load("bloom-up");
    private readonly Material _final = Load("final"), _smoothEdges = Load("smooth-edges");
    private readonly List<RenderTexture> _levels = [];

    /// <param name="target">None for the window.</param>
    public void Finish(RenderContext context, RenderTexture picture, RenderTexture? target = null)
    {
        var bloom = RenderSettings.PostProcessing
            ? RenderSettings.BloomIntensity * (1f - Numbers.Clamp01(RenderSettings.BloomOffWeight)) : 0f;
        _final.SetKeyword("BLOOM", bloom > 0f);
        if (bloom > 0f) AddBloom(context, picture);
        _final.SetVector(WeightsId, new Vector4(bloom, RenderSettings.HurtWeight,
            RenderSettings.PostProcessing ? RenderSettings.Vignette : 0f, 0f));
        var last = _final;
        if (RenderSettings.EdgeSmoothing > 0)
        {
            var rough = context.Borrow(target?.Width ?? Window.Width, target?.Height ?? Window.Height, TextureFormat.Data);
            context.Blit(picture, rough, _final);
            (picture, last) = (rough, _smoothEdges);
            last.SetFloat(ReachId, RenderSettings.EdgeSmoothing == 1 ? ShortReach : LongReach);
        }
        if (target is null) context.SetWindowTarget();
        else context.SetTarget(target);
        context.DrawFullScreen(last, null, picture);
    }

    /// <summary>Ever smaller and softer, then back up, each added to the one before.</summary>
    private void AddBloom(RenderContext context, RenderTexture picture)
    {
        _levels.Clear();
        var (width, height) = (picture.Width / 4, picture.Height / 4);
        do
        {
            _levels.Add(context.Borrow(width, height, TextureFormat.R11G11B10F));
            (width, height) = (width / 2, height / 2);
        }
        while (height >= SmallestHeight);
        _threshold.SetFloat(ThresholdId, RenderSettings.BloomThreshold);
        context.Blit(picture, _levels[0], _threshold);
        for (var i = 1; i < _levels.Count; i++) context.Blit(_levels[i - 1], _levels[i], _down);
        for (var i = _levels.Count - 1; i > 0; i--) context.Blit(_levels[i], _levels[i - 1], _up);
        _final.SetTexture(BloomTexId, _levels[0]);
    }

    private static Material Load(string shader) => new(ContentStore.Load<Shader>("shaders", $"post/{shader}"));
}
