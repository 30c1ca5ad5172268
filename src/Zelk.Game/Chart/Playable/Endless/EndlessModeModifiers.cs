/*
 * Computes both effects from the track's position alone, without state of its own: the covered
 * range from the current tick, the sway from the current time and the time asked for.
 */
namespace Zelk.Chart;

/// <summary>Endless play covers the track in waves and lets its path sway.</summary>
public sealed class EndlessModeModifiers : IPlayStateModifiers
{
    private const float SwaySize = 0.15f;
    private const float SwaySpeed = 0.2f;
    private const float SwayStart = 0.05f;
    private const int NoisePeriod = 128;

    private static readonly TrackTick WaveLength = TrackTick.FromMilliseconds(10000);

    public override bool AllowSplineRealignment() => true;

    /// <summary>Half of the track is covered in the middle of each wave.</summary>
    public override FloatRange TrackObstructorRange(PlayState playState) => GetObstructorRange(playState.CurrentTrackTick);

    public override Vector3 TrackRealignment(PlayState playState, double forTime, float leadInTime) =>
        GetRealignment(playState.currentTrackTime, forTime, leadInTime);

    public static FloatRange GetObstructorRange(TrackTick tick)
    {
        var intoWave = tick.value % WaveLength.value;
        // The remainder of a negative tick is negative, so it is moved up into the wave.
        if (intoWave < 0) intoWave += WaveLength.value;
        var phase = (float)intoWave / WaveLength.value;
        // The lower end falls from 1 to 0.5 at mid-wave and rises again; a quarter in, it is 0.75.
        return new FloatRange(1f - 0.5f * (1f - MathF.Abs(2f * phase - 1f)), 1f);
    }

    public static Vector3 GetRealignment(float trackTime, double forTime, float leadInTime)
    {
        var place = new Vector2((float)(SwaySpeed * trackTime + forTime), 0f);
        SimplexNoise.Sample(place, new Vector2(NoisePeriod), out var gradient);
        // Squared below, this keeps the sway at 0.0025 of its size at the current time and lets it
        // reach full size at 0.95 of the lead-in.
        var amount = ((float)((forTime - trackTime) / leadInTime) + SwayStart).Clamp01();
        return new Vector3(gradient * SwaySize * amount * amount, 0f);
    }
}
