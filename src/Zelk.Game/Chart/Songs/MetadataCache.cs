using System.Text;

namespace Zelk.Chart;

/// <summary>
/// What menus need to know of a player's song, as one record beside it, so that its charts are read only once. The game's own
/// songs have none: it would go stale with an update.
/// </summary>
public sealed class MetadataCache
{
    public const int CurrentMetadataVersion = 7;

    private readonly int _metadataVersion = CurrentMetadataVersion;

    private readonly int _generatedFromHash;

    public MetadataCache(MetadataHandle metadataHandle)
    {
        if (metadataHandle.TrackInfoRef is { customFile: { } file, assetName: var name })
        {
            _generatedFromHash = GetHash(file.FileHash);
            (TrackInfoName, TrackInfoText) = (name, file.GetEngineObject(name, typeof(TrackInfo))?.StoredText ?? "");
        }
        var set = metadataHandle.TrackDataMetadata;
        TrackDataMetadataCaches = new TrackDataMetadataCache[set?.RawCount ?? 0];
        for (var i = 0; i < TrackDataMetadataCaches.Length; i++)
        {
            var record = TrackDataMetadata.Serialize(set!.GetMetadataForRawIndex(i)!);
            TrackDataMetadataCaches[i] = new TrackDataMetadataCache(set.GetRefForRawIndex(i)?.AssetName ?? "", record);
        }
    }

    /// <summary>Reads a record. One of another song, or one that is cut off, holds nothing.</summary>
    public MetadataCache(byte[] bytes, int hashShouldBe)
    {
        using var reader = new BinaryReader(new MemoryStream(bytes), Encoding.UTF8);
        try
        {
            _metadataVersion = reader.ReadInt32();
            var hash = reader.ReadInt32();
            if (hash != hashShouldBe || ReadEntries(reader) is not { } entries) return;
            (TrackInfoName, TrackInfoText) = (reader.ReadString(), reader.ReadString());
            // Of a file whose end never reached the disk nothing counts.
            if (reader.ReadInt32() != hash) return;
            _generatedFromHash = hash;
            TrackDataMetadataCaches = entries;
        }
        catch (Exception e) when (e is IOException or FormatException)
        {
            Log.Warning($"The stored summaries of a song are damaged: {e.Message}");
        }
    }

    public TrackDataMetadataCache[]? TrackDataMetadataCaches { get; }

    /// <summary>What the song's description is called in its file.</summary>
    public string TrackInfoName { get; } = "";

    public string TrackInfoText { get; } = "";

    public bool IsValid => _metadataVersion == CurrentMetadataVersion && TrackDataMetadataCaches != null;

    /// <summary>Another version of the game may count the same notes otherwise.</summary>
    /// <param name="fileHash">Of the player's file that the song comes from.</param>
    public static int GetHash(int fileHash) =>
        MultiAssetSaveFile.GetFileHash($"{fileHash} {App.Version} {typeof(MetadataCache).Module.ModuleVersionId}");

    public byte[] ToBytes()
    {
        using var stream = new MemoryStream();
        using var writer = new BinaryWriter(stream, Encoding.UTF8);
        writer.Write(_metadataVersion);
        writer.Write(_generatedFromHash);
        writer.Write(TrackDataMetadataCaches.GetLengthOrZero());
        foreach (var entry in TrackDataMetadataCaches ?? [])
        {
            writer.Write(entry.trackDataName);
            writer.Write(entry.rawData.Length);
            writer.Write(entry.rawData);
        }
        writer.Write(TrackInfoName);
        writer.Write(TrackInfoText);
        writer.Write(_generatedFromHash);
        writer.Flush();
        return stream.ToArray();
    }

    private static TrackDataMetadataCache[]? ReadEntries(BinaryReader reader)
    {
        var entries = new List<TrackDataMetadataCache>();
        for (var left = reader.ReadInt32(); left > 0; left--)
        {
            var name = reader.ReadString();
            var length = reader.ReadInt32();
            if (length < 0 || length > reader.BaseStream.Length - reader.BaseStream.Position) return null;
            entries.Add(new TrackDataMetadataCache(name, reader.ReadBytes(length)));
        }
        return [.. entries];
    }

    /// <param name="trackDataName">The name of the chart's asset.</param>
    public sealed class TrackDataMetadataCache(string trackDataName, byte[] rawData)
    {
        public readonly string trackDataName = trackDataName;
        public readonly byte[] rawData = rawData;
    }
}
