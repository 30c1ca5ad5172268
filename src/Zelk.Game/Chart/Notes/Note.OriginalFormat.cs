/*
 * Turns a note into a form with float seconds and back, and compares two such forms; only the time
 * is converted, the rest is copied.
 */
namespace Zelk.Chart;

public partial struct Note
{
    /// <summary>A note as the oldest charts store it, with its time in seconds.</summary>
    public struct OriginalFormat
    {
        public float time;
        public byte type;
        public byte colorIndex;
        public sbyte column;
        public byte m_size;

        public OriginalFormat(Note note)
        {
            // From 128 seconds on, neighbouring floats lie about 0.000015 apart, more than a tick
            // of 0.00001, so two ticks can share one time.
            time = note.tick.ToSecondsFloat();
            type = note.type;
            colorIndex = note.colorIndex;
            column = note.column;
            m_size = note.unfilteredSize;
        }

        public readonly Note Note => new()
        {
            tick = time.ToTrackTick(),
            type = type,
            colorIndex = colorIndex,
            column = column,
            unfilteredSize = m_size,
        };

        public static bool AreAboutTheSame(OriginalFormat a, OriginalFormat b) =>
            a.type == b.type && a.colorIndex == b.colorIndex && a.column == b.column && a.m_size == b.m_size &&
            MathF.Abs(a.time - b.time) <= float.Epsilon;
    }
}
