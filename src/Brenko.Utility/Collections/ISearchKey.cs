namespace Brenko.Utility;

/// <summary>What a search looks for among sorted elements. As a struct it costs no call at each step.</summary>
public interface ISearchKey<T>
{
    /// <summary>Below 0 when the key lies before the element, above 0 when after it. The element is only read.</summary>
    int CompareTo(ref T element);
}
