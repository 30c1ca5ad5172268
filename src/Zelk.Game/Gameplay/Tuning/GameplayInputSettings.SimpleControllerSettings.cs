namespace Zelk.Gameplay;

public sealed partial class GameplayInputSettings
{
    /// <summary>
    /// A stick that brings the wheel from note to note, and slows down near each one if the player likes.
    /// </summary>
    public sealed partial class SimpleControllerSettings
    {
        private const int IdleLookups = 5;
        private const int HardestDifficulty = 5;

        /// <summary>In degrees per second, from the easiest difficulty to the hardest.</summary>
        public float[] wheelSpeedsForDifficulty = [240f, 270f, 300f, 330f, 360f, 390f];
        public int lookForNotesOffsetMilliseconds = 150;

        /// <summary>
        /// The part of the speed that is left near a note: from -1, half a slot before it, to 1, half a slot behind.
        /// </summary>
        public Curve remapCurve = new(new CurveKey(-1f, 1f), new CurveKey(0f, 0.35f), new CurveKey(1f, 1f));

        /// <summary>In a hold the stick aims at where the path will be then.</summary>
        public int holdNoteOffsetMilliseconds = 75;

        /// <summary>The newest first.</summary>
        private readonly List<Lookup> _lookups = [];

        public float GetWheelSpeed(TrackData.DifficultyType difficulty) =>
            wheelSpeedsForDifficulty.GetClampedElementOrDefault(IndexOf(difficulty));

        /// <summary>One number for all that shapes a table.</summary>
        public static int GetLookupKey(TrackData.DifficultyType difficulty, int sensitivity, int assistLevel) =>
            sensitivity + assistLevel * 1001 + IndexOf(difficulty) * 101101;

        /// <summary>
        /// The table for a player's settings, both in percent. It is made when it is first asked for.
        /// </summary>
        public Lookup GetDistanceLookup(
            TrackData.DifficultyType difficulty, int sensitivityPercent, int assistancePercent)
        {
            var key = GetLookupKey(difficulty, sensitivityPercent, assistancePercent);
            Lookup? idle = null;
            foreach (var lookup in _lookups)
            {
                if (lookup.lookupKey == key)
                {
                    lookup.lastRequestedOnFrame = Clock.Frame;
                    return lookup;
                }
                if (lookup.lastRequestedOnFrame < Clock.Frame - 1 &&
                    lookup.lastRequestedOnFrame < (idle?.lastRequestedOnFrame ?? int.MaxValue)) idle = lookup;
            }
            // Tables that other players use right now stay, however many there are.
            if (_lookups.Count < IdleLookups || idle is null) _lookups.Insert(0, idle = new Lookup());
            var speed = GetWheelSpeed(difficulty) * sensitivityPercent.Clamp(10, 499) / 100f;
            idle.Create(remapCurve, key, speed, assistancePercent.Clamp(0, 100) / 100f);
            idle.lastRequestedOnFrame = Clock.Frame;
            return idle;
        }

        private static int IndexOf(TrackData.DifficultyType difficulty) =>
            (difficulty - TrackData.DifficultyType.Easy).Clamp(0, HardestDifficulty);
    }
}
