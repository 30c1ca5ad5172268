/*
 * Turns a summary into bytes and back through one method, PassFields, which hands each field by
 * reference to a Record. The Record knows the direction and moves its position on with every
 * value, so reading and writing cannot differ in order. Only the length of a record is checked: a
 * reordering that keeps the length would read old records into the wrong fields.
 */
namespace Zelk.Chart;

/// <summary>The summary as a record of fixed length.</summary>
public sealed partial class TrackDataMetadata
{
    public const int IntCount = 9;
    public const int FloatCount = 3;
    public const int EnumCount = 1;
    /// <summary>
    /// PassFields passes two bools; the third only adds to the length. Changing the count changes
    /// SizeInBytes, and records of the former length are then turned away.
    /// </summary>
    public const int BoolCount = 3;
    public const int SizeInBytes =
        (IntCount + FloatCount + EnumCount) * sizeof(int) + TrackData.NoteStats.SizeInBytes + BoolCount;

    /// <summary>Reads a record. Anything of another length gives a difficulty that is not there.</summary>
    public TrackDataMetadata(byte[]? serialisedBytes)
    {
        // For null or another length nothing is passed, so IsActive stays false and DifficultyType
        // stays Unknown.
        if (serialisedBytes?.Length == SizeInBytes) PassFields(new Record(serialisedBytes, isWritten: false));
    }

    public static byte[] Serialize(TrackDataMetadata metadata)
    {
        using var profiler = ProfilerBlock.Start("TrackDataMetadata.Serialize");

        // The end of the record stays zero.
        var bytes = new byte[SizeInBytes];
        // The Record works on this same array, so bytes is filled when the call returns.
        metadata.PassFields(new Record(bytes, isWritten: true));
        return bytes;
    }

    /// <summary>The one order of the fields, for reading and for writing.</summary>
    private void PassFields(Record record)
    {
        record.Pass(ref DifficultyRating);
        record.Pass(ref RevisionVersion);
        record.Pass(ref CompatibilityVersion);
        record.Pass(ref PfcScoreThreshold);
        record.Pass(ref MaxNoteScore);
        record.Pass(ref MaxScore);
        record.Pass(ref MaxCombo);
        record.Pass(ref MaxTieBreaker);
        record.Pass(ref ScoringSections);
        record.Pass(ref Duration);
        record.Pass(ref LowestBpm);
        record.Pass(ref HighestBpm);
        // Goes through a local because Pass has no overload for the enum. When writing, the same
        // value is put back, so the summary does not change.
        var difficulty = (int)DifficultyType;
        record.Pass(ref difficulty);
        DifficultyType = (TrackData.DifficultyType)difficulty;
        record.Pass(ref NoteStats.matchNotes);
        record.Pass(ref NoteStats.tapNotes);
        record.Pass(ref NoteStats.beatNotes);
        record.Pass(ref NoteStats.beatHoldWeights);
        record.Pass(ref NoteStats.spinNotes);
        record.Pass(ref NoteStats.holdNotes);
        record.Pass(ref NoteStats.matchPerMin);
        record.Pass(ref NoteStats.tapPerMin);
        record.Pass(ref NoteStats.beatsPerMin);
        record.Pass(ref NoteStats.beatHoldsPerMin);
        record.Pass(ref NoteStats.spinPerMin);
        record.Pass(ref NoteStats.holdPerMin);
        record.Pass(ref IsActive);
        record.Pass(ref IsTutorial);
    }

    /// <summary>
    /// A struct with its own position: handing it by value to a helper would advance only the copy,
    /// and the fields after that would land in the wrong place.
    /// </summary>
    private struct Record(byte[] bytes, bool isWritten)
    {
        private int _at;

        /// <summary>
        /// The type of the field picks the overload and with it the form in the record, so changing
        /// a field's type changes the format.
        /// </summary>
        public void Pass(ref int value)
        {
            if (isWritten) ByteUtils.WriteInt(bytes, value, ref _at);
            else value = ByteUtils.ReadInt(bytes, ref _at);
        }

        public void Pass(ref float value)
        {
            if (isWritten) ByteUtils.WriteFloat(bytes, value, ref _at);
            else value = ByteUtils.ReadFloat(bytes, ref _at);
        }

        public void Pass(ref bool value)
        {
            if (isWritten) ByteUtils.WriteBool(bytes, value, ref _at);
            else value = ByteUtils.ReadBool(bytes, ref _at);
        }
    }
}
