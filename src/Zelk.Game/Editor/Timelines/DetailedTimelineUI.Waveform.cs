namespace Zelk.Editor;

/// <summary>What is heard, behind everything else.</summary>
public sealed partial class DetailedTimelineUI
{
    /// <summary>The samples of more songs than these are too much to hold.</summary>
    private const int MostSections = 4;

    public bool CanDrawSpectrum => frameInfo.trackData is not { TrackDataSections.Count: > MostSections };

    public bool drawSpectrum => CanDrawSpectrum && _drawSpectrum;

    public AudioSpectrumTextureGenerator audioSpectrumTextureGenerator => _audioSpectrumTextureGenerator ??= new AudioSpectrumTextureGenerator();

    /// <summary>Shows or hides the waveform.</summary>
    public void ToggleSpectrum() => _drawSpectrum = CanDrawSpectrum && !_drawSpectrum;

    protected override void OnLateUpdate()
    {
        if (!drawSpectrum || frameInfo.trackData is not { } track) return;
        var waveform = audioSpectrumTextureGenerator;
        if (track.LoadAllRawClipInfo())
        {
            waveform.SetTrackData(track);
            waveform.StartDrawingTrackData(frameInfo.drawTickRange, Window.Width);
            waveform.StopDrawingTrackData();
        }
        else
        {
            waveform.DrawEmptySpectrum();
            // The next samples may be others of the same length.
            waveform.SetTrackData(null);
        }
        if (spectrum.IsAlive()) spectrum.Texture = waveform.renderTexture;
    }
}
