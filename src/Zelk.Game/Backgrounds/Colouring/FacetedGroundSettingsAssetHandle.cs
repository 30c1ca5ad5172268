namespace Zelk.Backgrounds;

/// <summary>Knows which pictures of worlds are in use: colourings of one world share them.</summary>
public sealed class FacetedGroundSettingsAssetHandle(AssetReference reference) : AssetHandle<FacetedGroundSettings>(reference)
{
    private static readonly Dictionary<Texture, int> Users = [];

    private Texture[] _pictures = [];

    static FacetedGroundSettingsAssetHandle() => StaticState.OnReset(Users.Clear);

    /// <summary>To be called while the screen is covered: a world that nobody uses any more may still be fading.</summary>
    public static void GiveUpUnusedPictures()
    {
        foreach (var (picture, users) in Users)
        {
            if (users > 0) continue;
            picture.GiveUp();
            Users.Remove(picture);
        }
    }

    protected override void OnLoaded()
    {
        _pictures = [.. Asset!.Pictures];
        foreach (var picture in _pictures)
        {
            Users[picture] = Users.GetValueOrDefault(picture) + 1;
            picture.PaintSoon();
        }
        base.OnLoaded();
    }

    protected override void OnUnloaded()
    {
        foreach (var picture in _pictures) Users[picture]--;
        base.OnUnloaded();
    }
}
