using System.Text;

namespace Zelk.Chart;

/// <summary>
/// The summaries of a song's difficulties as one record, for tools that want them without the charts. The game itself
/// works them out anew: a chart takes it a millisecond.
/// </summary>
public sealed class MetadataCache
{
    public const int CurrentMetadataVersion = 7;

    private readonly int _metadataVersion = CurrentMetadataVersion;

    /// <summary>Of the player's file that the song comes from; 0 for a built-in one.</summary>
    private readonly int _generatedFromHash;

    public MetadataCache(MetadataHandle metadataHandle)
    {
        _generatedFromHash = metadataHandle.TrackInfoRef.customFile?.FileHash ?? 0;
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
            _generatedFromHash = hash;
            TrackDataMetadataCaches = entries;
        }
        catch (Exception e) when (e is IOException or FormatException)
        {
            Log.Warning($"The stored summaries of a song are damaged: {e.Message}");
        }
    }

    public TrackDataMetadataCache[]? TrackDataMetadataCaches { get; }

    public bool IsValid => _metadataVersion == CurrentMetadataVersion && TrackDataMetadataCaches != null;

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
