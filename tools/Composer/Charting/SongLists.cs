using Brenko.Engine;
using Zelk.Chart;
using static Zelk.Chart.TrackData;

namespace Composer.Charting;

/// <summary>
/// Writes the lists by which the game finds its songs. A score says in which it stands: "list utility".
/// </summary>
public static class SongLists
{
    private static readonly string[] Names = ["Main", "Utility", "Tutorial"];

    public static void Write(IEnumerable<Song> songs, string content)
    {
        var inOrder = songs.Where(static s => s.Header.ContainsKey("order"))
            .OrderBy(static s => int.Parse(s.Header["order"])).ToList();
        foreach (var name in Names)
        {
            var own = inOrder.FindAll(s =>
                s.Header.GetValueOrDefault("list", "main").Split(' ').Contains(name.ToLowerInvariant()));
            var list = DataAsset.Create<TrackList>();
            // Tables of scores know the list by this name.
            if (name == "Main") list.skuId = "zelk";
            list.tracks = own.ConvertAll(static s =>
                new TrackInfoAssetReference { m_guid = SongFiles.Guid(SongFiles.NameOf(s)) });
            if (name == "Main")
            {
                var endless = DataAsset.Create<EndlessTrackSegmentCollection>();
                endless.segments = [.. own.SelectMany(EndlessSegments)];
                Save("EndlessSegments", endless);
                // Only what comes out of the content can be referred to.
                Paths.Content = content;
                list.endlessTrackSegmentCollection =
                    ContentStore.Load<EndlessTrackSegmentCollection>(SongFiles.Guid("EndlessSegments"));
            }
            Save(name + "Songs", list);
        }

        void Save(string name, DataAsset asset) =>
            ContentWriter.Write(Path.Combine(content, "t_songs", name + ".json"), SongFiles.Guid(name), asset);
    }

    /// <summary>Whole sections, so that what follows is heard as the next part of one long piece.</summary>
    private static IEnumerable<EndlessTrackSegment> EndlessSegments(Song song) =>
        from section in song.EndlessPieces
        from level in Enumerable.Range(0, SongFiles.RatingsOf(song).Length).Where(i => SongFiles.RatingsOf(song)[i] > 0)
        select new EndlessTrackSegment
        {
            trackId = int.Parse(song.Header["order"]),
            difficulty = GetDifficultyTypeForIndex(level),
            bars = (section.StartBar, section.StartBar + section.Bars),
        };
}
