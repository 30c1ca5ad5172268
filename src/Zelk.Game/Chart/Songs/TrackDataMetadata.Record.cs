namespace Zelk.Chart;

/// <summary>The summary as a record of fixed length.</summary>
public sealed partial class TrackDataMetadata
{
    public const int IntCount = 9;
    public const int FloatCount = 3;
    public const int EnumCount = 1;
    public const int BoolCount = 3;
    public const int SizeInBytes =
        (IntCount + FloatCount + EnumCount) * sizeof(int) + TrackData.NoteStats.SizeInBytes + BoolCount;

    /// <summary>Reads a record. Anything of another length gives a difficulty that is not there.</summary>
    public TrackDataMetadata(byte[]? serialisedBytes)
    {
        if (serialisedBytes?.Length != SizeInBytes) return;

        var at = 0;
        DifficultyRating = ByteUtils.ReadInt(serialisedBytes, ref at);
        RevisionVersion = ByteUtils.ReadInt(serialisedBytes, ref at);
        CompatibilityVersion = ByteUtils.ReadInt(serialisedBytes, ref at);
        PfcScoreThreshold = ByteUtils.ReadInt(serialisedBytes, ref at);
        MaxNoteScore = ByteUtils.ReadInt(serialisedBytes, ref at);
        MaxScore = ByteUtils.ReadInt(serialisedBytes, ref at);
        MaxCombo = ByteUtils.ReadInt(serialisedBytes, ref at);
        MaxTieBreaker = ByteUtils.ReadInt(serialisedBytes, ref at);
        ScoringSections = ByteUtils.ReadInt(serialisedBytes, ref at);
        Duration = ByteUtils.ReadFloat(serialisedBytes, ref at);
        LowestBpm = ByteUtils.ReadFloat(serialisedBytes, ref at);
        HighestBpm = ByteUtils.ReadFloat(serialisedBytes, ref at);
        DifficultyType = (TrackData.DifficultyType)ByteUtils.ReadInt(serialisedBytes, ref at);
        NoteStats.matchNotes = ByteUtils.ReadInt(serialisedBytes, ref at);
        NoteStats.tapNotes = ByteUtils.ReadInt(serialisedBytes, ref at);
        NoteStats.beatNotes = ByteUtils.ReadInt(serialisedBytes, ref at);
        NoteStats.beatHoldWeights = ByteUtils.ReadFloat(serialisedBytes, ref at);
        NoteStats.spinNotes = ByteUtils.ReadInt(serialisedBytes, ref at);
        NoteStats.holdNotes = ByteUtils.ReadInt(serialisedBytes, ref at);
        NoteStats.matchPerMin = ByteUtils.ReadFloat(serialisedBytes, ref at);
        NoteStats.tapPerMin = ByteUtils.ReadFloat(serialisedBytes, ref at);
        NoteStats.beatsPerMin = ByteUtils.ReadFloat(serialisedBytes, ref at);
        NoteStats.beatHoldsPerMin = ByteUtils.ReadFloat(serialisedBytes, ref at);
        NoteStats.spinPerMin = ByteUtils.ReadFloat(serialisedBytes, ref at);
        NoteStats.holdPerMin = ByteUtils.ReadFloat(serialisedBytes, ref at);
        IsActive = ByteUtils.ReadBool(serialisedBytes, ref at);
        IsTutorial = ByteUtils.ReadBool(serialisedBytes, ref at);
    }

    public static byte[] Serialize(TrackDataMetadata metadata)
    {
        using var profiler = ProfilerBlock.Start("TrackDataMetadata.Serialize");

        // The end of the record stays zero.
        var bytes = new byte[SizeInBytes];
        var at = 0;
        ByteUtils.WriteInt(bytes, metadata.DifficultyRating, ref at);
        ByteUtils.WriteInt(bytes, metadata.RevisionVersion, ref at);
        ByteUtils.WriteInt(bytes, metadata.CompatibilityVersion, ref at);
        ByteUtils.WriteInt(bytes, metadata.PfcScoreThreshold, ref at);
        ByteUtils.WriteInt(bytes, metadata.MaxNoteScore, ref at);
        ByteUtils.WriteInt(bytes, metadata.MaxScore, ref at);
        ByteUtils.WriteInt(bytes, metadata.MaxCombo, ref at);
        ByteUtils.WriteInt(bytes, metadata.MaxTieBreaker, ref at);
        ByteUtils.WriteInt(bytes, metadata.ScoringSections, ref at);
        ByteUtils.WriteFloat(bytes, metadata.Duration, ref at);
        ByteUtils.WriteFloat(bytes, metadata.LowestBpm, ref at);
        ByteUtils.WriteFloat(bytes, metadata.HighestBpm, ref at);
        ByteUtils.WriteInt(bytes, (int)metadata.DifficultyType, ref at);
        var stats = metadata.NoteStats;
        ByteUtils.WriteInt(bytes, stats.matchNotes, ref at);
        ByteUtils.WriteInt(bytes, stats.tapNotes, ref at);
        ByteUtils.WriteInt(bytes, stats.beatNotes, ref at);
        ByteUtils.WriteFloat(bytes, stats.beatHoldWeights, ref at);
        ByteUtils.WriteInt(bytes, stats.spinNotes, ref at);
        ByteUtils.WriteInt(bytes, stats.holdNotes, ref at);
        ByteUtils.WriteFloat(bytes, stats.matchPerMin, ref at);
        ByteUtils.WriteFloat(bytes, stats.tapPerMin, ref at);
        ByteUtils.WriteFloat(bytes, stats.beatsPerMin, ref at);
        ByteUtils.WriteFloat(bytes, stats.beatHoldsPerMin, ref at);
        ByteUtils.WriteFloat(bytes, stats.spinPerMin, ref at);
        ByteUtils.WriteFloat(bytes, stats.holdPerMin, ref at);
        ByteUtils.WriteBool(bytes, metadata.IsActive, ref at);
        ByteUtils.WriteBool(bytes, metadata.IsTutorial, ref at);
        return bytes;
    }
}
