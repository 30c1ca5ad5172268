namespace Brenko.Utility;

/// <summary>A walk that knows the index it stands on. Only ever a type constraint, so that no walk is boxed.</summary>
public interface IBasicEnumerator<out T>
{
    int Index { get; }

    T Current { get; }

    void Reset();

    bool MoveNext();
}
