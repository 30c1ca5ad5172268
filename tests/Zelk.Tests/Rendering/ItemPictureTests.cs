/*
 * Checks that equipping items changes how a running play is drawn, and that equipping the defaults
 * brings the first look back. One song is run to 2.4 seconds, ahead of its first note at 3, and
 * items are then swapped at that moment. The local Show takes each picture and CountDifferences
 * reduces two of them to one number, which is held against a limit. The play, the stage and the
 * equipped items carry over from picture to picture, so the order of the steps matters.
 */
using Zelk.Gameplay;
using Zelk.Progression;
using Zelk.Rendering;
using Zelk.Tests.Chart;
using Zelk.Tests.Gameplay;

namespace Zelk.Tests.Rendering;

public class ItemPictureTests
{
    /// <summary>Whatever is put on is seen in the next frame, and what is taken off is gone.</summary>
    [Fact]
    public void Equipped_items_show()
    {
        var host = new TestHost(graphics: true);
        Window.Close();
        Window.OpenOffscreen(new Int2(1280, 720));
        using var stage = new PlayStage { IsSeen = false };
        using var run = new SongRun(TestSongs.Chart("3000:t 3500:mr 3750:m2 4000:tr 4500:d", TestSongs.Clip()), host);
        run.Run(player: null, until: 2.4);
        var items = ItemSystem.Instance!;
        var plain = Show("plain");

        items.Wheels.Equip(0, "wheel.razor", null);
        items.TrackSkins.Equip(0, "track.hexagons", null);
        items.TrackEdges.Equip(0, "edge.studs", null);
        items.TrackEdgeMaterials.Equip(0, "edgematerial.copper", null);
        items.NoteSkins.Equip(0, "notes.round", null);
        var first = Show("razor");

        // The round notes stay on from the first set, so only these four kinds can tell the second
        // picture from the first.
        items.Wheels.Equip(0, "wheel.twin", null);
        items.TrackSkins.Equip(0, "track.chevrons", null);
        items.TrackEdges.Equip(0, "edge.rails", null);
        items.TrackEdgeMaterials.Equip(0, "edgematerial.mint", null);
        var second = Show("halo");
        Assert.All([(plain, first), (plain, second), (first, second)],
            static p => Assert.True(CountDifferences(p.Item1, p.Item2) > 5000));

        foreach (var set in (ItemSystem.IConfigSet[])[items.Wheels, items.TrackSkins, items.TrackEdges,
            items.TrackEdgeMaterials, items.NoteSkins])
            set.Equip(0, set.DefaultConfig!.id, null);
        Assert.True(CountDifferences(plain, Show("plain again")) < 500);

        Picture Show(string name)
        {
            // Drawing steps the host, so the music is set back to the same moment; otherwise moved
            // notes would count as differences.
            SongRun.Play.PlaybackHandle.SetMusicPlaybackTime(2.4);
            stage.Show(host);
            return new Picture().Save("items-" + name);
        }
    }

    /// <summary>
    /// Reads both pictures at the coordinates of a, so b must be at least as large. A change of 8
    /// in each channel adds up to 24 and is not counted, one of 9 in each is.
    /// </summary>
    private static int CountDifferences(Picture a, Picture b)
    {
        var count = 0;
        for (var x = 0; x < a.Width; x++)
            for (var y = 0; y < a.Height; y++)
                if (Math.Abs(a[x, y].r - b[x, y].r) + Math.Abs(a[x, y].g - b[x, y].g) +
                    Math.Abs(a[x, y].b - b[x, y].b) > 24) count++;
        return count;
    }
}
