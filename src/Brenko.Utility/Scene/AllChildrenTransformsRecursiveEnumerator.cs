namespace Brenko.Utility;

/// <summary>Walks a transform and everything below it, depth first, without allocating: it climbs back by the parents.</summary>
public struct AllChildrenTransformsRecursiveEnumerator(Transform? transform)
{
    private readonly Transform? _root = transform;
    private bool _started, _skipChildren;

    public Transform? Current { get; private set; }

    public bool MoveNext()
    {
        if (!_started)
        {
            _started = true;
            Current = _root.Alive();
            return Current != null;
        }

        if (!Current.IsAlive())
            return false;

        Current = !_skipChildren && Current.ChildCount > 0 ? Current.GetChild(0) : NextBeside(Current);
        _skipChildren = false;
        return Current.IsAlive();
    }

    /// <summary>Passes over what lies below the current transform.</summary>
    public void SkipChildren() => _skipChildren = true;

    public void Reset()
    {
        _started = _skipChildren = false;
        Current = null;
    }

    public readonly AllChildrenTransformsRecursiveEnumerator GetEnumerator() => new(_root);

    private readonly Transform? NextBeside(Transform? at)
    {
        for (; at != null && at != _root; at = at.Parent)
        {
            if (at.GetNextSibling() is { } next)
                return next;
        }

        return null;
    }
}
