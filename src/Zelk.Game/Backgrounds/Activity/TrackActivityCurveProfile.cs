namespace Zelk.Backgrounds;

/// <summary>How the world answers to the play. Players choose one.</summary>
public sealed class TrackActivityCurveProfile
{
    public TranslationReference? profileName;
    public ITrackActivityCurveFromPlayState?[] curves = [];

    public float GetCurveTotal(TrackTick tick, PlayState? playState)
    {
        var total = 0f;
        foreach (var curve in curves) total += curve?.GetCurveTotal(tick, playState) ?? 0f;
        return total;
    }
}
