namespace Brenko.Utility;

public static partial class ListPool<T>
{
    /// <summary>
    /// A temporary list that is borrowed only when something first needs it, for work that often finds nothing. The
    /// default value is an empty block; a disposed one can be used again. Never keep it in a readonly field.
    /// </summary>
    public struct OnDemandBlock : IDisposable
    {
        private List<T>? _list;

        public readonly int Count => _list?.Count ?? 0;

        /// <summary>The list itself, borrowed now at the latest. It stays the block's own.</summary>
        public List<T> List => _list ??= Borrow();

        public T? this[int index]
        {
            get => GetElementOfDefault(index);
            set => SetElement(index, value!);
        }

        public T? GetElementOfDefault(int index) => List.GetElementOrDefault(index);

        public void Add(T item) => List.Add(item);

        public void AddRange(IReadOnlyList<T>? range)
        {
            if (!range.IsNullOrEmpty()) List.AddRange(range);
        }

        /// <summary>Stores a value and fills up to it with default values; a negative index is ignored.</summary>
        public void SetElement(int index, T value)
        {
            if (index < 0) return;
            List.MinimumResize(index + 1);
            List.SetElement(index, value);
        }

        public readonly BasicListEnumerator<T> GetEnumerator() => new(_list);

        public void Clear() => Dispose();

        public void Dispose()
        {
            if (_list != null) Return(_list);
            _list = null;
        }
    }
}
