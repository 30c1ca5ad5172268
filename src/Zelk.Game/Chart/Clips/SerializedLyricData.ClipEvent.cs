/*
 * Stores one event of the lyrics as a plain number and a type, with Tick as a view of that number.
 */
namespace Zelk.Chart;

public partial class SerializedLyricData
{
    public struct ClipEvent
    {
        /// <summary>A <see cref="TrackTick"/> in the time of the clip.</summary>
        public long t;

        public EventType type;

        public TrackTick Tick
        {
            readonly get => new(t);
            set => t = value.value;
        }

        public enum EventType : byte
        {
            /// <summary>
            /// Also the type of a default event.
            /// </summary>
            None = 0,
            Syllable = 1,
            SyllableEnd = 2,
            PhraseStart = 3,
        }
    }
}
