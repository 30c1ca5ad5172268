namespace Zelk.Chart;

public partial class TrackData
{
    /// <summary>In which of its three forms a chart stores its notes.</summary>
    public enum NoteSerializationFormat
    {
        Original = 0,
        BrotliCompressed = 1,
        BinaryNotes = 2,
    }
}
