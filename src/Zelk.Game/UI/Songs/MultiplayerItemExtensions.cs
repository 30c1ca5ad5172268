/*
 * Judges a song by how many players are active now, but a play by its own player overrides, and
 * only once it is completed.
 */
namespace Zelk.UI;

/// <summary>Whether an entry concerns several players at this device.</summary>
public static class MultiplayerItemExtensions
{
    public static bool IsMultiplayerPlayState(this ItemWithContext item) =>
        item.item is IPlayStateItem { PlayState: { Completed: true, TrackDataSetup.PlayerOverrides.Count: > 1 } };

    public static bool IsMultiplayerTrack(this ItemWithContext item) =>
        (item.item is ISelectionTrackItem && LocalMultiplayerSystem.ActivePlayerCount >= 2) || item.IsMultiplayerPlayState();
}
