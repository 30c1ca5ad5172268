namespace Zelk.Tests.Chart;

public sealed class AlbumArtTests : IDisposable
{
    private readonly TestHost _host = new(graphics: true);
    private readonly RawImage _image = new SceneObject("art", typeof(RectTransform)).Add<RawImage>();
    private readonly MetadataHandleHelpers.AlbumArtTextureSetter _setter;

    public AlbumArtTests() => _setter = _image.SceneObject.Add<MetadataHandleHelpers.AlbumArtTextureSetter>();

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
        for (var frame = 0; frame < 6; frame++) TestSongs.LoadLate(_host);
        Assert.False(first.HasRequestedHandle);
        Assert.Same(art, _image.Texture);

        _setter.SetTextureReference(null);
        Assert.Null(_image.Texture);
        Assert.False(_image.Enabled);
    }
}
