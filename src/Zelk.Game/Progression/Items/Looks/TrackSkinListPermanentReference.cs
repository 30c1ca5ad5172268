/*
 * Fixes the generic permanent reference to the track skin list type.
 */
namespace GameSystems.ItemConfig;

public sealed class TrackSkinListPermanentReference : PermanentReference<TrackSkinList>;
