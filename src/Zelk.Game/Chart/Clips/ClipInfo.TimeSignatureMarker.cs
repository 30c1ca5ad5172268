namespace Zelk.Chart;

public partial class ClipInfo
{
    /// <summary>The note value that a beat lasts.</summary>
    public enum BeatLengthType
    {
        Crotchet = 0,
        Quaver = 1,
        Minim = 2,
    }

    public enum BeatLengthDotted
    {
        NoDot = 0,
        Dotted = 1,
    }

    /// <summary>The time signature from a tick on. A tick is the 1/<see cref="tickDivisor"/> note.</summary>
    public struct TimeSignatureMarker
    {
        // Files call the tick a beat.
        [Stored("startingBeat")] public int startingTick;
        public int ticksPerBar;
        public int tickDivisor;
        public BeatLengthType beatLengthType;
        public BeatLengthDotted beatLengthDotted;
    }
}
