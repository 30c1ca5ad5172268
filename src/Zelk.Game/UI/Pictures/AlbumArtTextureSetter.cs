namespace Zelk.UI;

/// <summary>
/// Loads art and shows it. While a list is scrolled fast, art that is gone again within a few frames is never loaded. What is
/// ready at once comes one after the other, for the card takes its time to receive a picture: one a frame, or as many as a
/// quicker machine shows meanwhile.
/// </summary>
public sealed class AlbumArtTextureSetter : Behaviour
{
    private const int FramesBeforeLoading = 3;
    private const float FadeSeconds = 0.1f, ShownInSecond = 60f;

    private static readonly int MainTexture = ShaderIds.Of("_MainTex");

    private static int _lastShownOnFrame, _leftInFrame;

    [NotStored] private readonly AssetScope _scope = new();
    [NotStored] private readonly PropertyBlock _block = new();
    [NotStored] private Texture2DAssetReference? _reference;
    [NotStored] private Texture? _shown;
    [NotStored] private int _countdown;
    private Graphic? _graphic;
    private Renderer? _renderer;

    static AlbumArtTextureSetter() => StaticState.OnReset(static () => _lastShownOnFrame = 0);

    /// <summary>Shows the art of a song on a raw image, a slanted rectangle or a mesh; none clears it.</summary>
    public static void SetAlbumArt(Component? image, MetadataHandle? handle) =>
        image.Alive()?.SceneObject.GetOrAdd<AlbumArtTextureSetter>().SetTextureReference(handle?.albumArtRef);

    /// <summary>The art, or what stands for it where there is none. Nothing while it loads.</summary>
    public static Texture? FindAlbumArt(Texture2DAssetReference? reference)
    {
        if (reference == null) return null;
        var texture = reference.GetLoadedAsset();
        var isMissing = !reference.HasAsset() || reference.HasError || texture == ExternalTexture2DAsset.DefaultTexture;
        return isMissing ? TrackListSystem.Settings?.FallbackAlbumArt : texture;
    }

    public void SetTextureReference(Texture2DAssetReference? textureReference)
    {
        if (AssetReference.Equals(_reference, textureReference)) return;
        _scope.ChangeReference(null);
        _reference = textureReference == null ? null : new Texture2DAssetReference(textureReference);
        _countdown = FramesBeforeLoading;
        if (IsActiveAndEnabled) UpdateTexture();
    }

    protected override void OnCreated()
    {
        _graphic = Get<Graphic>();
        _renderer = Get<MeshRenderer>();
        // Whoever was created before may have asked for a picture that nobody could show yet.
        _shown = null;
    }

    protected override void OnEnable() => UpdateTexture();

    protected override void OnUpdate() => UpdateTexture();

    protected override void OnDisable()
    {
        Show(null);
        _scope.ChangeReference(null);
    }

    private void UpdateTexture()
    {
        if (_graphic.IsAlive()) _graphic.Enabled = _reference != null;
        if (_reference != null)
        {
            if (!_reference.HasAsset() || _reference.IsLoaded) _countdown = 0;
            else if (_countdown > 0) _countdown--;
            if (_countdown == 0) _scope.ChangeReference(_reference);
        }
        var texture = FindAlbumArt(_reference);
        Show(texture == null || texture == _shown || MayShowAnother() ? texture : null);
    }

    private static bool MayShowAnother()
    {
        if (Utils.UpdateValue(ref _lastShownOnFrame, Clock.Frame))
            _leftInFrame = Math.Max((int)MathF.Round(Clock.UnscaledDelta * ShownInSecond), 1);
        return _leftInFrame-- > 0;
    }

    private void Show(Texture? texture)
    {
        if (texture == null) _graphic.Alive()?.CrossFadeAlpha(0f, 0f);
        if (ReferenceEquals(_shown, texture)) return;
        _shown = texture;
        if (_renderer.IsAlive())
        {
            _block.SetTexture(MainTexture, texture ?? Texture.White);
            _renderer.AddToBlock(_block);
        }
        if (!_graphic.IsAlive()) return;
        if (_graphic is RawImage image) image.Texture = texture;
        else if (_graphic is SlantedRectangle rectangle) rectangle.Texture = texture;
        if (texture == null) return;
        _graphic.CrossFadeAlpha(0f, 0f);
        _graphic.CrossFadeAlpha(1f, FadeSeconds);
    }
}
