namespace Zelk.Chart;

public partial struct ClipSection
{
    private const float ShortestFade = 0.0001f;

    /// <summary>How loud the section is at a track time, from nothing outside of its fades to its own volume.</summary>
    public readonly float VolumeAtTrackTime(double time)
    {
        var fade = 1f;
        if (IsFade(transitionTrackIn)) fade = Position(time - StartTrackTimeNoTransition, transitionTrackIn);
        else if (time < StartTrackTimeNoTransition + transitionTrackIn.min) return 0f;

        if (IsFade(transitionTrackOut)) fade *= 1f - Position(time - EndTrackTimeNoTransition, transitionTrackOut);
        else if (time >= EndTrackTimeNoTransition + transitionTrackOut.min) return 0f;

        return fade * RampVolume(time);
    }

    /// <summary>
    /// How well the section stands for a time: its volume there, or below 0 how far away it is. The highest wins.
    /// </summary>
    public static float VolumeOrNegativeDistanceFrom(ClipSection clipSection, double trackTime)
    {
        if (clipSection.IsTrackTimeInClipSection(trackTime)) return clipSection.VolumeAtTrackTime(trackTime);
        if (trackTime < clipSection.StartTrackTime) return Math.Min(0f, (float)(trackTime - clipSection.StartTrackTime));
        if (trackTime > clipSection.EndTrackTime) return Math.Min(0f, (float)(clipSection.EndTrackTime - trackTime));
        return float.MinValue;
    }

    private static bool IsFade(FloatRange transition) => transition.max - transition.min > ShortestFade;

    private static float Position(double offset, FloatRange range)
    {
        var position = (float)(((double)(float)offset - range.min) / ((double)range.max - range.min));
        return float.IsNaN(position) ? 0f : position.Clamp01();
    }

    private readonly float RampVolume(double time)
    {
        var length = EndTrackTimeNoTransition - StartTrackTimeNoTransition;
        var position = length == 0 ? 0 : (time - StartTrackTimeNoTransition) / length;
        position = double.IsNaN(position) ? 0 : position.Clamp01();
        return (float)(startVolume + ((double)endVolume - startVolume) * position);
    }
}
