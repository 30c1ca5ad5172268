/*
 * Ties a background to a range of track sections and ticks, and derives from its fields when it
 * has to be loaded and how large its sphere is. What is derived is worked out on each read, so
 * nothing needs refreshing after a field changes.
 */
namespace Zelk.Chart;

/// <summary>Which background shows while some sections of the track play.</summary>
public struct BackgroundAtTime
{
    private const float HeadsetScale = 2.5f;

    /// <summary>
    /// With both margins, a background shown from 20 s to 60 s is loaded from 5 s to 64 s.
    /// </summary>
    private static readonly TrackTick LoadBefore = TrackTick.FromMilliseconds(15000);
    private static readonly TrackTick KeepAfter = TrackTick.FromMilliseconds(4000);

    public Background? background;
    public BackgroundMaterialReplacements? backgroundReplacements;
    public int index;
    public int startSection;
    public int endSection;
    public TrackTick startTick;
    public TrackTick endTick;

    public readonly TrackTickRange TimeRange => new(startTick, endTick);

    /// <summary>The background has to be there a while before it shows, and stays a little longer.</summary>
    public readonly TrackTickRange LoadedTimeRange => new(startTick - LoadBefore, endTick + KeepAfter);

    public readonly SphereSizeSettings SphereSizeSettings
    {
        get
        {
            var settings = BackgroundHelper.GetBackgroundSphereSizeSettings(background);
            // With a headset connected a size of 2 becomes 5, and the second setting is 1 instead
            // of the background's own.
            return XRSystem.Instance is { IsConnected: true } ? new SphereSizeSettings(settings.size * HeadsetScale, 1f) : settings;
        }
    }

    /// <summary>
    /// Both objects are compared by identity, so a copy with the same content counts as different.
    /// </summary>
    public readonly bool IsAbout(BackgroundAtTime other) =>
        ReferenceEquals(background, other.background) &&
        ReferenceEquals(backgroundReplacements, other.backgroundReplacements) &&
        index == other.index && startSection == other.startSection && endSection == other.endSection &&
        startTick == other.startTick && endTick == other.endTick;
}
