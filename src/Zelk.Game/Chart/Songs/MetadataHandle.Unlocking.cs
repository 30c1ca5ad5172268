/*
 * Answers whether a song is open: custom and pack songs are from the start, others unless a tier
 * lists their id and the player's saved unlocks do not.
 */
namespace Zelk.Chart;

public sealed partial class MetadataHandle : IUnlockable
{
    private const int NeverByLevel = int.MaxValue - 1;

    public string ID => TrackInfoRef.Guid;

    public TranslationReference TypeName => TranslationReference.Empty;

    public bool IsLockedByDefault => !IsCustom && !IsFromPack && UnlockableTracksTier.AllUnlockableTracks.Contains(TrackId);

    public int RequiredLevel => IsLockedByDefault ? NeverByLevel : 0;

    public bool IsUnlocked =>
        !IsLockedByDefault || PlayerSettingsData.Instance?.UnlockedTracks?.Contains(TrackId) == true;

    /// <summary>
    /// 0 until the texts are loaded, so earlier lock answers rest on that id.
    /// </summary>
    private int TrackId => TrackInfoMetadata?.trackId ?? 0;
}
