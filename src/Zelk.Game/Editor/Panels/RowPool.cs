namespace Zelk.Editor;

/// <summary>
/// Rows of a panel that is laid out again and again. Whoever asks for them in the same order gets the same ones, so that
/// little changes from one time to the next.
/// </summary>
/// <param name="panel">Holds the template, which stays as it is.</param>
internal sealed class RowPool<T>(Component panel) where T : Component
{
    private readonly List<T> _used = [], _unused = [];
    private T? _template;

    public IReadOnlyList<T> Used => _used;

    public void StartPlacing()
    {
        for (var i = _used.Count - 1; i >= 0; i--) _unused.Add(_used[i]);
        _used.Clear();
    }

    public T? Take()
    {
        if (_unused.Count > 0)
        {
            _used.Add(_unused[^1]);
            _unused.RemoveAt(_unused.Count - 1);
        }
        else if ((_template ??= FindTemplate()) is { } template)
            _used.Add(SceneObject.Instantiate(template.SceneObject, template.Transform.Parent).Get<T>()!);
        else return null;
        _used[^1].SceneObject.SetActiveIfNeeded(true);
        return _used[^1];
    }

    public void EndPlacing()
    {
        foreach (var row in _unused) row.SceneObject.SetActiveIfNeeded(false);
    }

    private T? FindTemplate()
    {
        var template = panel.SceneObject.FindInDescendants<T>(inactiveToo: true);
        template?.SceneObject.SetActive(false);
        return template;
    }
}
