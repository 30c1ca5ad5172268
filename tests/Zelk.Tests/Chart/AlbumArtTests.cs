/*
 * Checks when an album art setter asks for a texture and when it puts it on its image. A reference
 * must stay wanted for some frames before it is requested, a missing file is looked for again when
 * the object is switched on, and art that is already loaded is spread over frames. The tests step
 * the host by hand, and the result is read from the RawImage beside the setter.
 */
using Zelk.UI;

namespace Zelk.Tests.Chart;

public sealed class AlbumArtTests : IDisposable
{
    private readonly TestHost _host = new(graphics: true);
    private readonly RawImage _image = new SceneObject("art", typeof(RectTransform)).Add<RawImage>();
    private readonly AlbumArtTextureSetter _setter;

    public AlbumArtTests() => _setter = _image.SceneObject.Add<AlbumArtTextureSetter>();

    public void Dispose() => _host.Dispose();

    [Fact]
    public void Art_is_loaded_when_it_has_been_wanted_for_some_frames()
    {
        var first = TestSongs.ReferLate<Texture2DAssetReference>(new Texture(1, 1));
        var art = new Texture(1, 1);
        var second = TestSongs.ReferLate<Texture2DAssetReference>(art);
        _ = new AssetLoadingSystem();

        _setter.SetTextureReference(first);
        _host.Step();
        _setter.SetTextureReference(second);
        // The first reference was wanted for a single step before it was replaced, so it is never
        // requested; the second stays for six and is loaded.
        for (var frame = 0; frame < 6; frame++) TestSongs.LoadLate(_host);
        Assert.False(first.HasRequestedHandle);
        Assert.Same(art, _image.Texture);

        _setter.SetTextureReference(null);
        Assert.Null(_image.Texture);
        Assert.False(_image.Enabled);
    }

    [Fact]
    public void Art_that_was_missing_is_there_for_the_next_who_looks()
    {
        _ = new AssetLoadingSystem();
        _setter.SetTextureReference(new Texture2DAssetReference { assetName = "Late" });
        // The file does not exist during these ten frames, so the setter has looked and found
        // nothing before it is copied in.
        for (var frame = 0; frame < 10; frame++) TestSongs.LoadLate(_host);
        Assert.Null(_image.Texture);
        File.Copy(Path.Combine(Paths.Content, "t_songs", "NoCover.png"),
            Path.Combine(Directory.CreateDirectory(Path.Combine(Paths.Data, ExternalTexture2DAsset.FolderName)).FullName, "Late.png"));
        // The reference itself is unchanged. Switching the object off and on is what makes the
        // setter look again.
        _image.SceneObject.SetActive(false);
        _host.Step();
        _image.SceneObject.SetActive(true);
        _host.StepWhileLoading(() =>
        {
            AssetLoadingSystem.Instance!.Update();
            return _image.Texture != null;
        });
    }

    [Theory]
    [InlineData(1.0 / 144.0, 1)]
    [InlineData(1.0 / 60.0, 1)]
    [InlineData(0.05, 3)]
    public void Art_that_is_ready_comes_one_after_the_other_and_no_later_where_frames_are_long(double frame, int shownAtOnce)
    {
        // One step with the wanted length comes first, so that the setters find it as the current
        // frame time.
        _host.Step(1, frame);
        var images = Enumerable.Range(0, 4).Select(static _ => new SceneObject("art", typeof(RectTransform)).Add<RawImage>()).ToList();
        foreach (var image in images)
            image.SceneObject.Add<AlbumArtTextureSetter>().SetTextureReference(
                TestSongs.Refer<Texture2DAssetReference>(new Texture(1, 1)));
        // Counted before any further step. A frame of 0.05 s is as long as three at 60 a second
        // and shows three; a short one shows one, and three more steps bring the other three.
        Assert.Equal(shownAtOnce, images.Count(static image => image.Texture != null));
        _host.Step(3, frame);
        Assert.All(images, static image => Assert.NotNull(image.Texture));
    }
}
