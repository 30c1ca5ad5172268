namespace Zelk.Progression;

/// <summary>Experience that earlier versions of the game should have paid.</summary>
public sealed partial class ItemSystem
{
    /// <summary>No answer until all songs are known.</summary>
    public static bool? HasUnclaimedExpFromPreviousBuild()
    {
        if (TrackListSystem.PrimaryTrackList.Alive() is not { } songs) return null;
        foreach (var song in songs.Handles)
        {
            if (song.TrackDataMetadata is not { } charts) return null;
            if (song.Stats?.GetExtraBonusExpToAwardForBestScore(charts) > 0) return true;
        }
        return false;
    }

    public static void AwardUnclaimedExpFromPreviousBuild()
    {
        foreach (var song in TrackListSystem.AllTracks)
            if (song.TrackDataMetadata is { } charts) song.Stats?.AwardExtraBonusExpToAwardForBestScore(charts);
    }
}
