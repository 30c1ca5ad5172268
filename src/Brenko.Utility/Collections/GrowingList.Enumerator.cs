using System.Collections;

namespace Brenko.Utility;

public sealed partial class GrowingList<T>
{
    /// <summary>
    /// Walks the window as it was at the start. Indexes dropped meanwhile read as the default value, new ones are not
    /// visited.
    /// </summary>
    public struct Enumerator : IEnumerator<T>, IBasicEnumerator<T>
    {
        private readonly GrowingList<T>? _list;
        private IntRange.Enumerator _rangeEnum;

        public Enumerator(GrowingList<T>? list)
        {
            _list = list;
            if (list != null) _rangeEnum = list.ActiveRange.GetEnumerator();
        }

        public readonly int Index => _rangeEnum.Current;

        public readonly T Current => _list.GetElementOrDefault(Index)!;

        public readonly BasicEnumeratorWithIndex<T, Enumerator> WithIndex => new(this);

        readonly object? IEnumerator.Current => Current;

        public bool MoveNext() => _rangeEnum.MoveNext();

        public void Reset() => _rangeEnum.Reset();

        public readonly Enumerator GetEnumerator() => this;

        public readonly void Dispose()
        {
        }
    }
}
