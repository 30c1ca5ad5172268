namespace GameSystems.TrackPlayback;

[StoredType("TrackPlaybackSystemSettings")]
public sealed class TrackPlaybackSystemSettings : GameSettings
{
    /// <summary>For decoded music. 1 holds 32 chunks, or 2.7 seconds.</summary>
    public float cacheSizeInMegabytes = 6f;

    /// <summary>From seconds since a hit to the moment of the music that plays then, in seconds after the hit.</summary>
    public Curve hitEffectCurve = new();

    /// <summary>How much of that moment is heard over the music as it is.</summary>
    public Curve hitVolumeCurve = new();

    /// <summary>Raised with every edit, so that a running game takes the new curves.</summary>
    [Stored] private int _hitEffectChangeCount = 1;

    public int HitEffectChangeCount => _hitEffectChangeCount;

    public void MarkHitEffectChanged() => _hitEffectChangeCount++;
}
