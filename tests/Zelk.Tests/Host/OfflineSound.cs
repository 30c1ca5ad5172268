namespace Zelk.Tests;

/// <summary>Takes the place of the sound device: asks for a block whenever one has been played.</summary>
public sealed class OfflineSound
{
    private readonly float[] _block = new float[AudioOutput.BlockFrames * AudioOutput.Channels];
    private readonly List<float> _heard = [];
    private double _framesDue;
    private bool _isListening;

    /// <summary>Off, the device stands still while frames go on.</summary>
    public bool IsOn { get; set; } = true;

    /// <summary>Left and right in turn, since the last call to <see cref="Listen"/>.</summary>
    public IReadOnlyList<float> Heard => _heard;

    /// <summary>Begins to keep what is played.</summary>
    public void Listen()
    {
        _heard.Clear();
        _isListening = true;
    }

    /// <summary>Plays so many seconds, less what makes no whole block.</summary>
    /// <param name="moveClock">Gets the seconds passed when a block is wanted.</param>
    public void Advance(double seconds, Action<double>? moveClock = null)
    {
        if (!IsOn || AudioOutput.IsOpen) return;
        for (_framesDue += seconds * AudioOutput.SampleRate; _framesDue >= AudioOutput.BlockFrames;
             _framesDue -= AudioOutput.BlockFrames)
        {
            moveClock?.Invoke(seconds - (_framesDue - AudioOutput.BlockFrames) / AudioOutput.SampleRate);
            AudioOutput.Render(_block);
            if (_isListening) _heard.AddRange(_block);
        }
    }
}
