namespace Zelk.Chart;

public sealed partial class MetadataHandle
{
    private const string KeyPrefix = "DI3_", UniqueNamePackPrefix = "DLC_";

    private string? _uniqueName;
    private TrackInfoPlayerStats? _stats;

    /// <summary>
    /// Under which the player's results for the song are kept. Empty while a player's file is not read yet.
    /// </summary>
    public string? UniqueName
    {
        get
        {
            if (_uniqueName != null) return _uniqueName;
            // Packs come from anywhere, and names come twice.
            if (IsFromPack) return _uniqueName = UniqueNamePackPrefix + TrackInfoRef.Guid;
            if (TrackInfoRef.customFile is not { } file)
                return _uniqueName = TrackInfoRef.AssetName == "" ? null : TrackInfoRef.AssetName;
            if (file.FileHash == 0) return "";
            return _uniqueName = GetCustomUniqueName(file.FileNameNoExtension, file.FileHash);
        }
    }

    /// <param name="fileName">Of the player's file, without its ending.</param>
    public static string GetCustomUniqueName(string fileName, int fileHash) => $"{UniqueNameCustomPrefix}{fileName}_{fileHash}";

    /// <summary>What the player has done with the song.</summary>
    public TrackInfoPlayerStats? Stats =>
        _stats ??= string.IsNullOrEmpty(UniqueName) ? null : TrackInfoPlayerStats.GetStatsForKey(UniqueName + TrackInfoPlayerStats.KeyEnding);

    /// <summary>
    /// The key of the leaderboard of one difficulty; none while it is not known. A player's song is known by its notes,
    /// so that a change of them opens a new one.
    /// </summary>
    public string? GetLeaderboardAndStatsKey(TrackData.DifficultyType difficulty, string? noteHash)
    {
        if (State != HandleState.Loaded || difficulty.GetSaveIndex() < 0) return null;
        if (TrackDataMetadata?.GetMetadataForDifficulty(difficulty) is not { } metadata) return null;

        var texts = trackInfoMetadata!;
        if (!IsCustom) return KeyPrefix + GetLeaderboardKeyForBaseTrack(IsFromPack ? UniqueName! : texts.title, difficulty, metadata.CompatibilityVersion);
        return string.IsNullOrEmpty(noteHash)
            ? null
            : GetCustomLeaderboardKey(texts, difficulty, noteHash);
    }

    public static string GetCustomLeaderboardKey(TrackInfoMetadata texts, TrackData.DifficultyType difficulty, string noteHash) =>
        $"{KeyPrefix}CSTM_{texts.title64bytesLimitUtf8}_{difficulty}_{noteHash}";

    public static string GetLeaderboardKeyForBaseTrack(string title, TrackData.DifficultyType difficulty, int compatVersion) =>
        $"{title}_{difficulty}_{compatVersion}";
}
