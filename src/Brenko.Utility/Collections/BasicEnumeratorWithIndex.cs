namespace Brenko.Utility;

/// <summary>Yields each element of a walk with the index it has in its list.</summary>
public struct BasicEnumeratorWithIndex<T, TEnum>(TEnum enumerator) where TEnum : IBasicEnumerator<T>
{
    private TEnum _enumerator = enumerator;

    public readonly (T element, int index) Current => (_enumerator.Current, _enumerator.Index);

    public bool MoveNext() => _enumerator.MoveNext();

    public void Reset() => _enumerator.Reset();

    public readonly BasicEnumeratorWithIndex<T, TEnum> GetEnumerator() => this;
}
