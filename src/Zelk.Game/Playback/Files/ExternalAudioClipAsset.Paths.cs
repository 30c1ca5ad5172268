namespace Zelk.Playback;

public abstract partial class ExternalAudioClipAsset
{
    /// <summary>The folder of the player's own sound files, within their data.</summary>
    public const string CustomAudioClipFolderName = "AudioClips";

    /// <summary>Where the songs of the game lie.</summary>
    public static string InternalRawFilePath => Paths.Content;

    /// <summary>Opens a file by its ending; null when it is of another kind or not there.</summary>
    public static ExternalAudioClipAsset? LoadExternalClip(string? fullPathToClip)
    {
        try
        {
            if (fullPathToClip.IsNullOrEmpty()) return null;
            if (fullPathToClip.EndsWith(VorbisAudioClip.OGG_VORBIS_FILE_EXTENSION, StringComparison.OrdinalIgnoreCase))
                return new VorbisAudioClip(fullPathToClip);
            return fullPathToClip.EndsWith(Mp3AudioClip.MP3_FILE_EXTENSION, StringComparison.OrdinalIgnoreCase)
                ? new Mp3AudioClip(fullPathToClip)
                : null;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or ArgumentException)
        {
            return null;
        }
    }

    public static void UnloadExternalClip(ExternalAudioClipAsset? clip) => clip?.Dispose();

    /// <summary>The Ogg Vorbis file of that name before the MP3 file; empty when there is neither.</summary>
    public static string GetPreferredFilePathWithExtension(string pathWithoutExtension) =>
        FileUtils.FindFile(pathWithoutExtension, VorbisAudioClip.OGG_VORBIS_FILE_EXTENSION, Mp3AudioClip.MP3_FILE_EXTENSION) ?? "";

    /// <summary>Where a song of the game or of a pack lies. Those of the game are Ogg Vorbis.</summary>
    public static string GetInternalRawFilePath(string assetBundle, string fileNameNoExtension)
    {
        if (!FileUtils.IsFileName(fileNameNoExtension)) return "";
        var packs = Game.Instance.Alive()?.GetSystemInterface<IDLCSystem>();
        var file = fileNameNoExtension + VorbisAudioClip.OGG_VORBIS_FILE_EXTENSION;
        return packs?.GetDlcPathForFile(assetBundle, file) ??
            packs?.GetDlcPathForFile(assetBundle, fileNameNoExtension + Mp3AudioClip.MP3_FILE_EXTENSION) ??
            Path.Combine(InternalRawFilePath, file);
    }

    /// <summary>
    /// The file that a reference stands for: a song of the game by its GUID, a player's own file by its name. Empty when
    /// it names none.
    /// </summary>
    public static string GetPath(AudioClipAssetReference reference)
    {
        if (reference.Guid.IsNotNullOrEmpty()) return GetInternalRawFilePath(reference.Bundle, reference.Guid);
        if (!FileUtils.IsFileName(reference.AssetName)) return "";
        return GetPreferredFilePathWithExtension(
            Path.Combine(Paths.Data, CustomAudioClipFolderName, reference.AssetName));
    }
}
