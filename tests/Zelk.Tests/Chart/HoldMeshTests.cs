/*
 * Checks the meshes that a PlayableTrackData hands out for its holds: their shape, their fading
 * and how long they are kept. The tests build a small chart from text and ask through Request,
 * which passes a hold index and a frame number. The frame matters only to the test of reuse, so
 * Request sets it to 1 by default. The host and the tuning are set up anew for each case, since
 * xUnit makes a new instance of the class for it.
 */
namespace Zelk.Tests.Chart;

public sealed class HoldMeshTests : IDisposable
{
    /// <summary>
    /// Negative, so the first vertex of a band lies at x = 26.18 and the second at -26.18, one
    /// column to either side of the middle.
    /// </summary>
    private const float ColumnWidth = -288f / 11f;

    private readonly TestHost _host = new();

    public HoldMeshTests() => ChartNotes.UseTuning();

    public void Dispose() => _host.Dispose();

    /// <summary>
    /// Vertices come in rows of two with two triangles between neighbouring rows: 34 vertices are
    /// 17 rows, so 16 gaps and 32 triangles.
    /// </summary>
    [Theory]
    [InlineData("0:h 500:.~2", 34, 32)]
    [InlineData("0:h 500:.1 900:.~2", 66, 64)]
    // Straight on, then across in one step.
    [InlineData("0:h~5 500:.3~2", 38, 36)]
    // A step right at the start: a hold that fills the way to an end which nobody gave it.
    [InlineData("0:h~5 400:t3", 6, 4)]
    public void A_hold_becomes_a_band(string chart, int vertices, int triangles)
    {
        var mesh = Request(TestSongs.Build(TestSongs.Chart(chart, TestSongs.Clip())), 0)!;
        Assert.Equal((vertices, triangles * 3), (mesh.VertexCount, mesh.Indices.Length));
        Assert.All(mesh.Indices.ToArray(), index => Assert.InRange(index, 0, vertices - 1));
        Assert.Equal(new Vector3(-ColumnWidth, 0f, 0f), mesh.Vertices[0]);
        Assert.Equal(new Vector3(ColumnWidth, 0f, 0f), mesh.Vertices[1]);
    }

    [Fact]
    public void A_hold_that_just_ends_fades_out()
    {
        // The first hold has no release and fades over its last 50 ms: at 110 ms alpha is still 1,
        // at 150 ms it is 0.2 and at 160 ms 0. The second ends in a release (~2) and stays opaque.
        var track = TestSongs.Build(TestSongs.Chart("0:h 160:. 1000:h 1160:.~2", TestSongs.Clip()));
        Assert.Equal([1f, 1f, 0.8f, 0.6f, 0.4f, 0.2f, 0f], Alphas(0));
        Assert.Equal([1f, 1f, 1f, 1f, 1f, 1f, 1f], Alphas(1));

        // Rows are 10 ms apart.
        IEnumerable<float> Alphas(int hold) =>
            Request(track, hold)!.Colors.ToArray()[^14..].Where((_, i) => i % 2 == 0).Select(color => MathF.Round(color.a, 4));
    }

    [Fact]
    public void Meshes_are_kept_as_long_as_they_are_drawn()
    {
        // Six holds, 0 to 5, for five meshes asked for in frame 1; index 6 is past the last hold
        // and gives null.
        var track = TestSongs.Build(TestSongs.Chart("0:h 100:. 200:h 300:. 400:h 500:. 600:h 700:. 800:h 900:. 1000:h 1100:.", TestSongs.Clip()));
        var meshes = Enumerable.Range(0, 5).Select(hold => Request(track, hold, 1)).ToList();
        Assert.Same(meshes[0], Request(track, 0, 6));
        Assert.Null(Request(track, 6, 6));

        // The sixth one takes the place of one that was not drawn for five frames; the first one was.
        Assert.Contains(Request(track, 5, 6), meshes[1..]);
        Assert.Same(meshes[0], Request(track, 0, 6));
    }

    [Fact]
    public void Players_on_different_difficulties_see_their_own_holds()
    {
        var clip = TestSongs.Clip();
        var track = TestSongs.Build(TestSongs.Chart("100:h 600:. 4000:m", clip));
        var other = new PlayableTrackData(track, TestSongs.Chart("100:h3 1100:.3", clip, difficulty: TrackData.DifficultyType.Expert));
        var mesh = Request(track, 0)!;
        Assert.NotSame(mesh, Request(other, 0));
        // Y of the last row is the length of the hold in seconds: 500 ms gives 0.5 and 1000 ms
        // gives 1.
        Assert.Equal((0.5f, 1f), (mesh.Vertices[^1].Y, Request(other, 0)!.Vertices[^1].Y));
    }

    private static Mesh? Request(PlayableTrackData track, int hold, int frame = 1) =>
        track.RequestMeshesForFreestyleSectionForThisFrame(hold, 0, frame);
}
