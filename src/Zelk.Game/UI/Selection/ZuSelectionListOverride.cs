/*
 * Advances one list each frame and passes it to the registered displays. The list comes from one
 * of three places, which ActiveList tries in order. Named lists live in a static dictionary, so
 * code that knows the name reaches the same list without a reference to this component.
 */
namespace Zelk.UI;

/// <summary>Shows one list in several places. By its name anybody can fill it.</summary>
public sealed class ZuSelectionListOverride : Behaviour
{
    private static readonly Dictionary<string, OverrideList> s_namedLists = [];

    public string? listName;

    private readonly List<ZuSelectionListDisplay> _listDisplays = [];
    private readonly OverrideList _fallback = new();
    [NotStored] private OverrideList? _assignedList;

    static ZuSelectionListOverride() => StaticState.OnReset(s_namedLists.Clear);

    public sealed class OverrideList(SelectionList? list = null)
    {
        public readonly SelectionList list = list ?? new SelectionList();

        public void UpdateIfNeeded() => list.Update(Clock.UnscaledDelta);
    }

    public SelectionList ActiveList
    {
        // A list that was set wins over the name, and the private fallback serves when there is
        // neither, so the result is never null. The named list is looked up on each read, so after
        // a reset of the dictionary the next read makes a new one.
        get => (_assignedList ?? GetOrCreateOverrideList(listName) ?? _fallback).list;
        set => _assignedList = new OverrideList(value);
    }

    /// <summary>None without a name.</summary>
    public static OverrideList? GetOrCreateOverrideList(string? name)
    {
        if (name.IsNullOrEmpty()) return null;
        // Made on first request: whoever asks first, the filler or the display, both get the same
        // list.
        if (!s_namedLists.TryGetValue(name!, out var named)) s_namedLists[name!] = named = new OverrideList();
        return named;
    }

    /// <inheritdoc cref="GetOrCreateOverrideList"/>
    public static SelectionList? GetOrCreateList(string? name) => GetOrCreateOverrideList(name)?.list;

    public void RegisterDisplay(ZuSelectionListDisplay display) => _listDisplays.AddUnique(display);

    public void UnRegisterDisplay(ZuSelectionListDisplay display) => _listDisplays.Remove(display);

    protected override void OnUpdate()
    {
        var list = ActiveList;
        list.Update(Clock.UnscaledDelta);
        for (var i = 0; i < _listDisplays.Count; i++) _listDisplays[i].UpdateList(list);
    }
}
