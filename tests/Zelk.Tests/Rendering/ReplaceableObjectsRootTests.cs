/*
 * Checks how equipped items swap the assets of named parts, and how the original comes back. The
 * first test drives a mesh filter through ReplaceableObjectsRoot with several keys and
 * alternatives; the second gives tick meshes to the track directly. Meshes are told apart by name.
 */
using Zelk.Progression;

namespace Zelk.Tests.Rendering;

public sealed class ReplaceableObjectsRootTests : IDisposable
{
    private readonly TestHost _host = new();

    public void Dispose() => _host.Dispose();

    [Theory]
    [InlineData("Wheel", 0, "wheel")]
    [InlineData("Wheel", 1, "alternative")]
    [InlineData("Wheel", 2, "wheel")]
    [InlineData("WheelRight", 0, "wheel")]
    [InlineData("WheelLeft", 0, "left")]
    [InlineData("Rim", 0, "original")]
    [InlineData("Right", 0, "original")]
    public void Items_replace_the_asset_of_a_key_or_of_both_sides(string key, int alternative, string expected)
    {
        // Alternative 1 is the first entry in alts, and 2, which is not there, falls back to the
        // main asset. WheelRight has no entry of its own and takes that of Wheel, while WheelLeft
        // prefers its own. Right alone is a side without a part and matches nothing.
        var root = new SceneObject("root", typeof(MeshFilter)).Add<ReplaceableObjectsRoot>();
        var filter = root.Get<MeshFilter>()!;
        root.activeAlt = alternative;
        // The null among the components must be passed over.
        root.replaceableAssets.Add(new() { key = key, originalAsset = Named("original"), componentsToDrive = [filter, null] });

        root.ApplyReplacements(
        [
            new AssetReplacement { key = "Wheel", asset = Named("wheel"), alts = [Named("alternative")] },
            new AssetReplacement { key = "WheelLeft", asset = Named("left") },
        ]);
        Assert.Equal(expected, filter.SharedMesh!.Name);
        root.ApplyOriginals();
        Assert.Equal("original", filter.SharedMesh!.Name);

        // A material cannot go into a mesh filter, so the mesh becomes null and the original is
        // not kept.
        root.ApplyReplacements([new AssetReplacement { key = key, asset = new Material() }]);
        Assert.Null(filter.SharedMesh);
    }

    [Fact]
    public void The_track_takes_its_marks_by_key_and_keeps_them_without_a_replacement()
    {
        var track = new SplineRenderer();
        Mesh strong = Named("strong"), weak = Named("weak");
        track.ReplaceAsset("StrongTick", strong);
        track.ReplaceAsset("WeakTick", weak);
        // Null means no replacement, so the mesh set just before stays.
        track.ReplaceAsset("WeakTick", null);
        Assert.Equal((strong, weak), (track.strongTickMesh, track.weakTickMesh));
    }

    private static Mesh Named(string name) => new() { Name = name };
}
