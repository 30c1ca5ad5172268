namespace Zelk.Rendering;

/// <summary>Where the music stands in one frame.</summary>
public struct TimePayload
{
    public IndexedPosition BeatTime, BarTime;

    /// <summary>In seconds.</summary>
    public double TrackTime;

    /// <summary>Seconds that run on, whatever the music does.</summary>
    public double Time;

    /// <summary>From 0 to 1 over a track that is played.</summary>
    public double NormalisedTrackTime;

    public readonly float Beat => (float)BeatTime.AsDouble;

    public readonly float Bar => (float)BarTime.AsDouble;

    public readonly Vector4 AsVector4 => new(Beat, Bar, (float)TrackTime, (float)Time);
}
