namespace Brenko.Utility;

public sealed partial class UnorderedArray<T>
{
    /// <summary>
    /// Walks the array as it is at every step: forwards it meets elements added on the way, backwards it may remove
    /// the element it stands on.
    /// </summary>
    public struct Enumerator
    {
        private readonly UnorderedArray<T> _array;
        private IntRange.Enumerator _enumerator;

        public Enumerator(UnorderedArray<T> array) : this(array, array.IndexRange)
        {
        }

        /// <summary>Starts at the range's first index; what ends the walk is the array, not the range.</summary>
        public Enumerator(UnorderedArray<T> array, IntRange intRange) : this(array, intRange.GetEnumerator())
        {
        }

        private Enumerator(UnorderedArray<T> array, IntRange.Enumerator enumerator)
        {
            _array = array;
            _enumerator = enumerator;
        }

        public readonly int CurrentIndex => _enumerator.Current;

        public readonly T Current
        {
            get
            {
                var values = _array.Values;
                var index = _enumerator.Current;
                return (uint)index < (uint)values.Length ? values[index] : default!;
            }
        }

        /// <summary>A fresh walk the other way over the indexes that there were when this one was made.</summary>
        public readonly Enumerator Reversed => new(_array, _enumerator.Reversed);

        public bool MoveNext()
        {
            _enumerator.MoveNext();
            return (uint)_enumerator.Current < (uint)_array.Length;
        }

        public void Reset() => _enumerator.Reset();

        public readonly Enumerator GetEnumerator() => this;
    }
}
