/*
 * Draws the sound of the clip into two textures, one of the stretch that the zoomed timeline shows
 * and one of the whole length, and gives them to the two images. DrawWaveforms begins the drawing
 * and FinishWaveforms ends what is still under way, so it has to come after it. The generators are
 * made on first use, and after DisposeWaveforms the next drawing makes new ones.
 */
namespace Zelk.Editor;

/// <summary>The sound of the clip, whole and as much of it as the other timeline shows.</summary>
public sealed partial class ClipInfoEditorPanel
{
    [NotStored] private AudioSpectrumTextureGenerator? _fullAudioSpectrumTextureGenerator, _partialAudioSpectrumTextureGenerator;

    private AudioSpectrumTextureGenerator fullAudioSpectrumTextureGenerator => _fullAudioSpectrumTextureGenerator ??= new();

    private AudioSpectrumTextureGenerator partialAudioSpectrumTextureGenerator => _partialAudioSpectrumTextureGenerator ??= new();

    private void DrawWaveforms(double previewStartTime, double previewLength, double length)
    {
        if (!zoomedSpectrum.IsAlive() || !fullSpectrum.IsAlive()) return;
        var (zoomed, full) = (partialAudioSpectrumTextureGenerator, fullAudioSpectrumTextureGenerator);
        if (Clip is { IsClipAssetReady: true } clip && CurrentTrack is { } track && track.LoadAllRawClipInfo())
        {
            // Drawn anew whenever the generator is free, because scrolling and zooming move the
            // stretch without changing the clip.
            if (zoomed.CanStartDrawing)
            {
                zoomed.SetClipInfo(clip, track);
                zoomed.StartDrawingClipInfo(previewStartTime, previewLength, GetPixelWidth(zoomedSpectrum));
            }
            if (full.CanStartDrawing)
            {
                var width = GetPixelWidth(fullSpectrum);
                // SetClipInfo stands before the ||, so it runs even when the width differs; the
                // other way round, a new width would skip it and the old clip would be drawn.
                if (full.SetClipInfo(clip, track) || width != full.PixelWidthForDraw) full.StartDrawingClipInfo(0, length, width);
            }
        }
        else
        {
            if (zoomed.SetClipInfo(null, null) || zoomed.renderTexture == null) zoomed.DrawEmptySpectrum();
            if (full.SetClipInfo(null, null) || full.renderTexture == null) full.DrawEmptySpectrum();
        }
        zoomedSpectrum.Texture = zoomed.renderTexture;
        fullSpectrum.Texture = full.renderTexture;
    }

    /// <summary>What this frame's update has begun is done by now.</summary>
    private void FinishWaveforms()
    {
        // Asks the field and not the property, which would make a generator just to find it idle.
        if (_partialAudioSpectrumTextureGenerator is { isDrawingClip: true } zoomed) zoomed.StopDrawingClipInfo();
        if (_fullAudioSpectrumTextureGenerator is { isDrawingClip: true } full) full.StopDrawingClipInfo();
    }

    /// <summary>They would hold the samples of the whole song.</summary>
    private void DisposeWaveforms()
    {
        _partialAudioSpectrumTextureGenerator?.Dispose();
        _fullAudioSpectrumTextureGenerator?.Dispose();
        _partialAudioSpectrumTextureGenerator = _fullAudioSpectrumTextureGenerator = null;
    }

    private static int GetPixelWidth(Graphic image) => image.RectTransform.RectTransformToScreenSpace().width.RoundToInt();
}
