/*
 * Chains two ranges into one foreach by holding an enumerator over the current range and swapping
 * in the other's when it runs out. Index 0 stands for the first range and 1 for the second; any
 * other index gives a default enumerator, which ends the walk.
 */
namespace Brenko.Utility;

public partial struct IntRange
{
    /// <summary>Two ranges walked as one, such as what a range gained below and above when it grew.</summary>
    public struct RangePair(IntRange first, IntRange second)
    {
        public IntRange First = first;
        public IntRange Second = second;

        public readonly RangePairEnumerator GetEnumerator() => new(this, 1);

        public struct RangePairEnumerator
        {
            private readonly RangePair _pair;
            private readonly int _direction;
            private int _currentRange;
            private Enumerator _currentEnumerator;

            /// <summary>Upwards through the first range, then the second; or with -1 the same way back.</summary>
            public RangePairEnumerator(RangePair pair, int direction)
            {
                _pair = pair;
                _direction = direction;
                Reset();
            }

            public readonly int Current => _currentEnumerator.Current;

            public bool MoveNext()
            {
                // Loops because the next range may be empty too: with [3, 3) and [5, 7), the first
                // call fails on 3, switches ranges and yields 5.
                while (!_currentEnumerator.IsDefault && !_currentEnumerator.MoveNext())
                    SetCurrentRange(_currentRange + _direction);

                // Without this, a direction of 0 would leave the index in bounds and never end.
                if (_direction == 0) return false;
                return _direction > 0 ? _currentRange < 2 : _currentRange >= 0;
            }

            public void Reset() => SetCurrentRange(_direction <= 0 ? 1 : 0);

            public readonly RangePairEnumerator GetEnumerator() => this;

            private void SetCurrentRange(int rangeIndex)
            {
                _currentRange = rangeIndex;
                _currentEnumerator = rangeIndex switch
                {
                    0 => _pair.First.GetEnumerator(_direction),
                    1 => _pair.Second.GetEnumerator(_direction),
                    _ => default,
                };
            }
        }
    }
}
