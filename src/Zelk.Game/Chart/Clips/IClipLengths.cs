namespace Zelk.Chart;

/// <summary>Knows how long a piece of audio is: in the game, whoever plays it.</summary>
public interface IClipLengths
{
    /// <summary>Seconds; 0 while the audio is not known.</summary>
    double GetLength(AudioClipAssetReference clip);
}
