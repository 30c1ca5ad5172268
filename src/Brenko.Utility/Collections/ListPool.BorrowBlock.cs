namespace Brenko.Utility;

public static partial class ListPool<T>
{
    /// <summary>
    /// A borrowed list that goes back at the end of its scope. Dispose each block once and never keep it in a readonly
    /// field: a copy would return the same list again.
    /// </summary>
    public struct BorrowBlock(List<T>? list) : IDisposable
    {
        private List<T>? _list = list;

        /// <summary>The borrowed list; null only in a default block and after it was disposed.</summary>
        public readonly List<T> List => _list!;

        public void Add(T item) => (_list ??= Borrow()).Add(item);

        public readonly BasicListEnumerator<T> GetEnumerator() => new(_list);

        public void Dispose()
        {
            if (_list != null) Return(_list);
            _list = null;
        }
    }
}
