namespace Zelk.Editor;

/// <summary>
/// Draws a waveform into a texture of its own: one bar for each pixel of the width, as high as the loudest sample of its
/// time. A drawing is started, worked out beside the frame, stopped in the same frame, and then painted before anything
/// that could show it. One that would look like the last one is left out.
/// </summary>
public sealed partial class AudioSpectrumTextureGenerator : IDisposable
{
    public const int TEXTURE_PIXEL_HEIGHT = 256;

    /// <summary>Columns that a thread takes at a time.</summary>
    private const int Batch = 160;

    private Mat4[] matrices = [];
    private JobHandle calculateSpectrumHeightsJob;
    private Drawing _drawn;

    /// <summary>None before the first drawing.</summary>
    public RenderTexture? renderTexture { get; private set; }

    public int PixelWidthForDraw { get; private set => field = Math.Max(value, 2); } = 2;

    /// <summary>Between the start of a drawing and its end. Until then the source stays.</summary>
    public bool isDrawingClip { get; private set; }

    /// <inheritdoc cref="isDrawingClip"/>
    public bool isDrawingTrackData { get; private set; }

    public bool CanStartDrawing => !isDrawingClip && !isDrawingTrackData;

    /// <summary>Draws a part of the track.</summary>
    public void StartDrawingTrackData(TrackTickRange tickRange, int pixelWidth)
    {
        if (!CanStartDrawing || playableTrackData is not { } track) return;
        var (start, end) = (tickRange.min.ToSeconds(), tickRange.max.ToSeconds());
        if (!Prepare(start, end - start, pixelWidth, track.CacheIndex)) return;
        isDrawingTrackData = true;
        _clipSections.Clear();
        _clipSections.AddRange(track.ClipSections);
        Schedule(new CalculateTrackPeakAmplitudesJob
        {
            matrices = matrices, clipSections = _clipSections, audio = _trackAudio,
            startTime = _drawn.StartTime, sampleDuration = _drawn.ColumnDuration,
        });
    }

    public void StopDrawingTrackData()
    {
        if (isDrawingTrackData) Finish();
    }

    /// <summary>Draws a part of the clip, in its own time.</summary>
    public void StartDrawingClipInfo(double startTime, double duration, int pixelWidth)
    {
        if (!CanStartDrawing || !Prepare(startTime, duration, pixelWidth, version: 0)) return;
        isDrawingClip = true;
        Schedule(new CalculateClipPeakAmplitudesJob
        {
            matrices = matrices, audio = _clipAudio, startTime = _drawn.StartTime, sampleDuration = _drawn.ColumnDuration,
        });
    }

    public void StopDrawingClipInfo()
    {
        if (isDrawingClip) Finish();
    }

    /// <summary>Shows nothing, as wide as before.</summary>
    public void DrawEmptySpectrum()
    {
        if (!CanStartDrawing || (_drawn == default && renderTexture?.Width == PixelWidthForDraw)) return;
        _drawn = default;
        EnsureTexture();
        SpectrumRenderFeature.Add(this);
    }

    public void Dispose()
    {
        calculateSpectrumHeightsJob.Complete();
        isDrawingClip = isDrawingTrackData = false;
        SpectrumRenderFeature.Remove(this);
        EngineObject.Destroy(renderTexture);
        renderTexture = null;
        ForgetSource();
    }

    internal void Paint(RenderContext context)
    {
        if (renderTexture.Alive() is not { } texture) return;
        context.SetTarget(texture);
        // White, or bars would have dark rims where the picture is smoothed.
        context.Clear(Color.White.WithAlpha(0f));
        if (_drawn == default || GlobalReferences.Instance?.spectrumQuadMaterial.Alive() is not { } material) return;
        context.SetMatrices(Mat4.Identity, Mat4.Ortho(0f, texture.Width, 0f, texture.Height, -1f, 10f));
        for (var from = 0; from < texture.Width; from += RenderContext.MaxInstances)
        {
            var bars = matrices.AsSpan(from, Math.Min(texture.Width - from, RenderContext.MaxInstances));
            context.DrawInstanced(MeshUtils.CornerQuad, bars, material);
        }
    }

    /// <summary>
    /// Columns lie at whole multiples of their duration, so that they keep their shape while the window moves over them.
    /// </summary>
    /// <returns>False when it would look as it does.</returns>
    private bool Prepare(double startTime, double duration, int pixelWidth, int version)
    {
        PixelWidthForDraw = pixelWidth;
        var column = duration / PixelWidthForDraw;
        var drawing = new Drawing(column > 0 ? column * Math.Floor(startTime / column) : startTime, column, PixelWidthForDraw, version);
        if (drawing == _drawn) return false;
        _drawn = drawing;
        EnsureTexture();
        if (matrices.Length < PixelWidthForDraw) matrices = new Mat4[PixelWidthForDraw];
        return true;
    }

    private void Schedule<T>(T job) where T : struct, IParallelJob =>
        calculateSpectrumHeightsJob = Jobs.ScheduleParallel(job, PixelWidthForDraw, Batch);

    private void Finish()
    {
        isDrawingClip = isDrawingTrackData = false;
        calculateSpectrumHeightsJob.Complete();
        SpectrumRenderFeature.Add(this);
    }

    private void EnsureTexture()
    {
        if (renderTexture.IsAlive() && renderTexture.Width == PixelWidthForDraw) return;
        EngineObject.Destroy(renderTexture);
        renderTexture = new RenderTexture(PixelWidthForDraw, TEXTURE_PIXEL_HEIGHT, TextureFormat.Data) { Name = "Waveform" };
    }

    /// <param name="Version">Of the track, whose parts may come to lie elsewhere.</param>
    private readonly record struct Drawing(double StartTime, double ColumnDuration, int Width, int Version);
}
