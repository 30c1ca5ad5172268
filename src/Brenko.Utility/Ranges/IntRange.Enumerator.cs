namespace Brenko.Utility;

public partial struct IntRange
{
    /// <summary>
    /// Walks a range up or down, in steps of its direction. A plain value: a copy goes its own way, and the default
    /// one yields nothing.
    /// </summary>
    public struct Enumerator
    {
        private int _currentValue;
        private readonly int _direction;

        // The ends lie flat, not as a range, so that the whole walk stays in registers.
        private readonly int _min;
        private readonly int _max;

        public Enumerator(IntRange range) : this(range, 1)
        {
        }

        public Enumerator(IntRange range, int direction)
        {
            _direction = direction;
            _min = range.min;
            _max = range.max;
            _currentValue = Start - direction;
        }

        public readonly int Current => _currentValue;

        public readonly int Start => _direction > 0 ? _min : _max - 1;

        /// <summary>The first value that is not visited any more.</summary>
        public readonly int End => _direction > 0 ? _max : _min - 1;

        public readonly int Length => _max - _min;

        public readonly IntRange Range => new(_min, _max);

        public readonly bool NotReachEnd => (End - _currentValue) * _direction > 0;

        public readonly bool HasReachEnd => !NotReachEnd;

        public readonly bool IsDefault => _direction == 0;

        /// <summary>A fresh walk over the same range the other way, wherever this one stands.</summary>
        public readonly Enumerator Reversed => new(Range, -_direction);

        public bool MoveNext()
        {
            _currentValue += _direction;
            return NotReachEnd;
        }

        public void Reset() => _currentValue = Start - _direction;

        public readonly Enumerator GetEnumerator() => this;
    }
}
