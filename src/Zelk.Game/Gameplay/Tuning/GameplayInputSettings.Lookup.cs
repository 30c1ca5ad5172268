namespace Zelk.Gameplay;

public sealed partial class GameplayInputSettings
{
    public sealed partial class SimpleControllerSettings
    {
        /// <summary>
        /// Where the wheel is after which time, from half a slot before a note to half a slot behind it. Whole slots
        /// follow one another, and each counts as 30 units of time.
        /// </summary>
        public sealed class Lookup
        {
            private const float SlotAngle = 30f;
            private const float HalfSlot = SlotAngle / 2f;
            private const float RemapLookupResolutionPerSecond = 240f;
            private const float DistancePerTimeLookup = 0.46875f;

            /// <summary>A wheel that is slower would take minutes to the next note: the table ends there.</summary>
            private const float SmallestStep = 0.001f;

            public int lookupKey;
            public int lastRequestedOnFrame;

            /// <summary>For each part of the slot the first sample in it: where a search begins.</summary>
            private readonly List<int> SampleAtDistance = [];

            /// <summary>In degrees, for each 240th of a second.</summary>
            private readonly List<float> DistanceForTime = [];

            public float MaxTime { get; private set; }

            public int SampleCount => DistanceForTime.Count;

            public float GetTimeForDistance(float distance)
            {
                var slot = MathF.Floor((distance + HalfSlot) / SlotAngle);
                distance -= SlotAngle * slot;
                var index = Find(distance).Clamp(0, DistanceForTime.Count - 2);
                float from = DistanceForTime[index], to = DistanceForTime[index + 1];
                var part = from == to ? 0f : ((distance - from) / (to - from)).Clamp01();
                return slot * SlotAngle + (index + part) / RemapLookupResolutionPerSecond;
            }

            public float GetDistanceForTime(float time)
            {
                var slot = MathF.Floor(time / MaxTime);
                var sample = (time - MaxTime * slot) * RemapLookupResolutionPerSecond;
                var index = sample.FloorToInt().Clamp(0, DistanceForTime.Count - 2);
                var from = DistanceForTime[index];
                return slot * SlotAngle + from + (sample - index).Clamp01() * (DistanceForTime[index + 1] - from);
            }

            internal void Create(Curve remapCurve, int key, float speed, float assistance)
            {
                lookupKey = key;
                SampleAtDistance.Clear();
                DistanceForTime.Clear();
                var distance = -HalfSlot;
                while (true)
                {
                    if (SampleAtDistance.Count <= BucketOf(distance)) SampleAtDistance.Add(DistanceForTime.Count);
                    DistanceForTime.Add(distance);
                    if (distance > HalfSlot) break;
                    var factor = assistance * (remapCurve.Evaluate(distance / HalfSlot) - 1f) + 1f;
                    var step = factor * speed / RemapLookupResolutionPerSecond;
                    distance = step >= SmallestStep ? distance + step : MathF.BitIncrement(HalfSlot);
                }
                MaxTime = GetTimeForDistance(HalfSlot);
            }

            private int Find(float distance)
            {
                var index = SampleAtDistance[BucketOf(distance).Clamp(0, SampleAtDistance.Count - 1)];
                var direction = distance > DistanceForTime[index] ? 1 : -1;
                while ((uint)index < (uint)DistanceForTime.Count)
                {
                    var next = DistanceForTime[(index + 1).Min(DistanceForTime.Count - 1)];
                    if (DistanceForTime[index] <= distance && distance < next) break;
                    index += direction;
                }
                return index;
            }

            private static int BucketOf(float distance) =>
                ((distance + HalfSlot) * DistancePerTimeLookup).FloorToInt();
        }
    }
}
