namespace Zelk.UI;

public partial class TextNumber
{
    /// <summary>
    /// Each place rolls by itself: it holds the number without the places behind it, and shows that value's last figure.
    /// </summary>
    public sealed class ValueState
    {
        private const float LongestRoll = 30f;
        private const double Arrived = 0.001;

        public struct DigitState
        {
            public double value;
            public int? currentDigitValue;
        }

        private readonly GrowingList<DigitState> digitStates = new();

        /// <summary>How many figures show; one that rolls in counts in part.</summary>
        public float VisibleDigits { get; private set; }

        /// <summary>Two places in each number, the units first.</summary>
        public Vector4 PackedValues => new(
            PackIntoFloat(GetValueForIndex(0), GetValueForIndex(1)), PackIntoFloat(GetValueForIndex(2), GetValueForIndex(3)),
            PackIntoFloat(GetValueForIndex(4), GetValueForIndex(5)), PackIntoFloat(GetValueForIndex(6), GetValueForIndex(7)));

        /// <param name="changeAmount">What is left of the way: 0 arrives at once.</param>
        /// <returns>Whether anything has changed.</returns>
        public bool UpdateState(int desiredNumber, float changeAmount)
        {
            var places = digitStates.Count;
            digitStates.EnsureActiveRange(new IntRange(0, Math.Max(CountDigits(desiredNumber), 1)));
            var changed = digitStates.Count != places;
            VisibleDigits = 0f;
            changeAmount = changeAmount.Clamp01();
            for (var (i, target) = (0, desiredNumber); i < digitStates.Count; i++, target /= 10)
                changed |= Roll(ref digitStates[i], target, changeAmount);
            return changed;
        }

        /// <summary>The figure of a place; 10 more when it shows even as a nought. In shares of 32.</summary>
        public float GetValueForIndex(int index)
        {
            var value = index < digitStates.Count ? digitStates[index].value : 0.0;
            var digit = (value - Math.Floor(value / 10.0) * 10.0).Clamp(0.0, 10.0);
            var isShown = value > 9.999 || index == 0;
            return (float)((digit + (isShown ? 10.0 : 0.0)) / 32.0);
        }

        private bool Roll(ref DigitState state, int target, float changeAmount)
        {
            var value = state.value;
            // Long ways up are cut short by whole turns, which nobody sees.
            if (target - value > LongestRoll)
                value += Math.Max(0.0, Math.Truncate((target - value) / 10.0) - 3.0) * 10.0;
            value = changeAmount * (value - target) + target;
            if (Math.Abs(value - target) < Arrived)
                value = target;
            var changed = Utils.UpdateValue(ref state.value, value);
            changed |= Utils.UpdateValue(ref state.currentDigitValue, (int)Math.Floor(value));
            VisibleDigits += (float)value.Clamp01();
            return changed;
        }

        private static int CountDigits(int number)
        {
            var count = 0;
            for (; number != 0; number /= 10)
                count++;
            return count;
        }
    }
}
