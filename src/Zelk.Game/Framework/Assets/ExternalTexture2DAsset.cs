namespace Zelk.Framework;

/// <summary>
/// A picture of the player's own. It is read, decoded and shrunk in the background; of many that are ready at once each
/// frame takes two.
/// </summary>
public sealed class ExternalTexture2DAsset : IDisposable
{
    /// <summary>The folder of the player's own pictures, within their data.</summary>
    public const string FolderName = "AlbumArt";

    private const int MostTexturesInFrame = 2;

    private static int _lastAssignedOnFrame, _assignedInFrame;

    private Task<PictureData>? _reading;
    private Texture? _texture;
    private bool _isDisposed;

    static ExternalTexture2DAsset() => StaticState.OnReset(static () => _lastAssignedOnFrame = _assignedInFrame = 0);

    public ExternalTexture2DAsset(string path) =>
        _reading = Task.Run(() => PictureData.Decode(File.ReadAllBytes(path)).Shrink(PictureData.LongestUsefulSide));

    /// <summary>Stands in for a picture that can't be shown, and is known by that.</summary>
    public static Texture DefaultTexture => Texture.White;

    public bool IsDone => FailedToLoad || _texture != null;

    public bool FailedToLoad => _reading is { IsFaulted: true };

    /// <summary>None while it loads.</summary>
    public Texture? Asset => FailedToLoad ? DefaultTexture : _texture;

    /// <summary>The file that a reference without a GUID stands for; null when there is none.</summary>
    public static string? GetPath(AssetReference reference) => reference.Guid == "" && FileUtils.IsFileName(reference.AssetName)
        ? GetPreferredFilePathWithExtension(Path.Combine(Paths.Data, FolderName, reference.AssetName))
        : null;

    /// <summary>The picture of that name before the photograph; null when there is neither.</summary>
    public static string? GetPreferredFilePathWithExtension(string filePathWithoutExtension) =>
        FileUtils.FindFile(filePathWithoutExtension, ".png", ".jpg", ".jpeg");

    /// <summary>Once a frame until it is done.</summary>
    public void Update()
    {
        if (IsDone || _isDisposed || _reading is not { IsCompletedSuccessfully: true }) return;
        if (Utils.UpdateValue(ref _lastAssignedOnFrame, Clock.Frame)) _assignedInFrame = 0;
        if (_assignedInFrame >= MostTexturesInFrame) return;
        _assignedInFrame++;
        var picture = _reading.Result;
        _reading = null;
        _texture = new Texture(picture.Width, picture.Height);
        _texture.SetPixels(picture.Pixels);
    }

    public void Dispose()
    {
        _isDisposed = true;
        EngineObject.DestroyNow(_texture);
    }
}
