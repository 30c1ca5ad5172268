namespace Zelk.Editor;

/// <summary>
/// Draws a waveform into a texture of its own: one bar for each pixel of the width, as high as the loudest sample of its
/// time. A drawing is started, worked out beside the frame, stopped in the same frame, and then painted before anything
/// that could show it. What the last one has worked out is not worked out again.
/// </summary>
public sealed partial class AudioSpectrumTextureGenerator : IDisposable
{
    public const int TEXTURE_PIXEL_HEIGHT = 256;

    /// <summary>Columns that a thread takes at a time. So few at all need no other thread.</summary>
    private const int Batch = 160;

    private PeakAmplitudes[] _peaks = [];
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
        if (Prepare(tickRange.min.ToSeconds(), tickRange.Length.ToSeconds(), pixelWidth, track.CacheIndex) is not { } columns) return;
        isDrawingTrackData = true;
        _clipSections.Clear();
        _clipSections.AddRange(track.ClipSections);
        Schedule(columns, new CalculateTrackPeakAmplitudesJob
        {
            peaks = _peaks, firstIndex = columns.min, clipSections = _clipSections, audio = _trackAudio,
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
        if (!CanStartDrawing || Prepare(startTime, duration, pixelWidth, version: 0) is not { } columns) return;
        isDrawingClip = true;
        Schedule(columns, new CalculateClipPeakAmplitudesJob
        {
            peaks = _peaks, firstIndex = columns.min, audio = _clipAudio, startTime = _drawn.StartTime, sampleDuration = _drawn.ColumnDuration,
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
    /// <returns>Those that are new; none when all would look as it does.</returns>
    private IntRange? Prepare(double startTime, double duration, int pixelWidth, int version)
    {
        PixelWidthForDraw = pixelWidth;
        var column = duration / PixelWidthForDraw;
        var drawing = new Drawing(column > 0 ? (startTime / column).FloorToLong() : 0, column, PixelWidthForDraw, version);
        if (drawing == _drawn) return null;
        var moved = drawing.GetMovement(_drawn);
        _drawn = drawing;
        EnsureTexture();
        if (_peaks.Length < PixelWidthForDraw) (_peaks, matrices) = (new PeakAmplitudes[PixelWidthForDraw], new Mat4[PixelWidthForDraw]);
        return KeepColumns(moved);
    }

    /// <param name="moved">By so many columns; as many as there are, when nothing can be kept.</param>
    /// <returns>The columns that are new.</returns>
    private IntRange KeepColumns(int moved)
    {
        var kept = PixelWidthForDraw - Math.Abs(moved);
        Array.Copy(_peaks, Math.Max(moved, 0), _peaks, Math.Max(-moved, 0), kept);
        return moved < 0 ? new IntRange(0, -moved) : new IntRange(kept, PixelWidthForDraw);
    }

    private void Schedule<T>(IntRange columns, T job) where T : struct, IParallelJob
    {
        if (columns.Length > Batch) calculateSpectrumHeightsJob = Jobs.ScheduleParallel(job, columns.Length, Batch);
        else
            for (var i = 0; i < columns.Length; i++) job.Run(i);
    }

    private void Finish()
    {
        isDrawingClip = isDrawingTrackData = false;
        calculateSpectrumHeightsJob.Complete();
        for (var i = 0; i < PixelWidthForDraw; i++) matrices[i] = _peaks[i].ToBar(i);
        SpectrumRenderFeature.Add(this);
    }

    private void EnsureTexture()
    {
        if (renderTexture.IsAlive() && renderTexture.Width == PixelWidthForDraw) return;
        EngineObject.Destroy(renderTexture);
        renderTexture = new RenderTexture(PixelWidthForDraw, TEXTURE_PIXEL_HEIGHT, TextureFormat.Data) { Name = "Waveform" };
    }

    /// <param name="FirstColumn">Counted from the start of the track.</param>
    /// <param name="Version">Of the track, whose parts may come to lie elsewhere.</param>
    private readonly record struct Drawing(long FirstColumn, double ColumnDuration, int Width, int Version)
    {
        public double StartTime => FirstColumn * ColumnDuration;

        /// <summary>How many columns of another one have left this; the whole width when they have nothing in common.</summary>
        public int GetMovement(in Drawing before) => before with { FirstColumn = FirstColumn } == this
            ? (int)(FirstColumn - before.FirstColumn).Clamp(-Width, Width)
            : Width;
    }
}
