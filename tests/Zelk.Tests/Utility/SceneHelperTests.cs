/*
 * Checks the helpers that look up components, children, names and enumeration values on scene
 * objects. Each test builds a small tree of objects under a running host and asks the helpers
 * about it, often after destroying or deactivating part of it. The expectations fix what a helper
 * answers when something is missing: null, an empty text, zero or a fallback, but no exception.
 */
namespace Zelk.Tests.Utility;

public sealed class SceneHelperTests : IDisposable
{
    /// <summary>
    /// xUnit creates a new instance of the class for each test, so each test gets its own host, and
    /// Dispose ends it before the next one starts.
    /// </summary>
    private readonly TestHost _host = new();

    public void Dispose() => _host.Dispose();

    private interface IPart;

    /// <summary>
    /// Implements the interface so that lookups can be tried by interface as well as by concrete
    /// type.
    /// </summary>
    private sealed class Part : Behaviour, IPart;

    /// <summary>
    /// The values have gaps and a negative member, so a number such as 4 has no name, and the
    /// greatest value, 3, differs from the number of members.
    /// </summary>
    private enum Sign { Minus = -5, Plus = 3 }

    [Fact]
    public void A_destroyed_object_counts_as_missing()
    {
        var sceneObject = new SceneObject("o");
        var part = sceneObject.Add<Part>();
        Assert.True(part.IsNotNull(out var alive));
        Assert.Same(part, alive);
        Assert.False(part.IsNotNullCast(out Transform? _));
        EngineObject.DestroyNow(sceneObject);

        // The variable still holds a reference after the destruction. IsNotNull treats the dead
        // object as missing and clears its result, while IsNotNullClass looks at the reference
        // alone and still answers true.
        Assert.False(part.IsNotNull(out alive));
        Assert.Null(alive);
        Assert.True(part.IsNotNullClass(out _));
        Assert.Null(sceneObject.GetOrCreateComponent<Part>());
        Assert.False(part.TryGetComponentInParent(out Transform? _));
        Assert.Equal("", sceneObject.GetName());
        Assert.Equal("Null", sceneObject.GetDebugHierarchyName());
        Assert.Equal(0, part.GetInstanceIdOrZero());
        // Nothing is asserted here: the call only has to get past a destroyed object without
        // throwing.
        sceneObject.SetActiveIfNeeded(false);
    }

    [Fact]
    public void Components_are_found_above_and_below_inactive_ones_too()
    {
        var root = new SceneObject("root", typeof(Part));
        // Only root and leaf carry a Part. The searches below start at middle, which has none, so
        // each result must come from above or below it.
        var leaf = new SceneObject("leaf", new SceneObject("middle", root.Transform).Transform, typeof(Part));
        // Switching off the root makes the whole tree inactive, so a search limited to active
        // objects would find nothing.
        root.SetActive(false);
        Assert.True(leaf.Transform.Parent.TryGetComponentInParent(out IPart? above));
        Assert.Same(root.Get<Part>(), above);
        Assert.True(leaf.Transform.Parent.TryGetComponentInChildren(out IPart? below));
        Assert.Same(leaf.Get<Part>(), below);
        Assert.False(leaf.Transform.Parent.HasComponent<IPart>());
        // The object given as root is left out of the path; without one, the path begins at the
        // topmost object.
        Assert.Equal("middle/leaf", leaf.GetDebugHierarchyName(root.Transform));
        Assert.Equal("root/middle/leaf", leaf.GetDebugHierarchyName());
    }

    [Fact]
    public void A_cached_component_is_looked_up_again_only_when_it_has_died()
    {
        var sceneObject = new SceneObject("o");
        Part? cached = null;
        Assert.Null(sceneObject.Transform.SetComponentIfNull(ref cached));
        var first = sceneObject.Add<Part>();
        var second = sceneObject.Add<Part>();
        Assert.Same(first, sceneObject.Transform.SetComponentIfNull(ref cached));
        EngineObject.DestroyNow(first);
        // The cached reference is not null but points to a destroyed component, so a plain null
        // check would keep it. The new lookup finds the second Part.
        Assert.Same(second, sceneObject.Transform.SetComponentIfNull(ref cached));
    }

    [Fact]
    public void A_getter_never_looks_twice()
    {
        var sceneObject = new SceneObject("o");
        var getter = new LocalComponentGetter<Part>();
        Assert.False(getter.HasLookedForValue);
        // The failed lookup is remembered too, which is why the getter still answers null after a
        // Part has been added.
        Assert.False(getter.TryGetValue(sceneObject.Transform, out _));
        sceneObject.Add<Part>();
        Assert.Null(getter.GetValue(sceneObject.Transform));
        // A new getter finds the Part on the starting object itself, so the search through the
        // parents includes that object.
        Assert.True(new ParentComponentGetter<IPart>().TryGetValue(sceneObject.Transform, out _));
    }

    [Fact]
    public void Only_the_first_of_several_components_is_kept()
    {
        var sceneObject = new SceneObject("o", typeof(Part), typeof(Part), typeof(Part));
        var first = sceneObject.Get<Part>();
        Assert.Same(first, sceneObject.EnsureOnlyOneComponent<Part>());
        // A frame runs before the components are compared, so the test does not demand that the
        // surplus ones vanish within the call itself.
        _host.Step();
        Assert.Equal([sceneObject.Transform, first!], sceneObject.Components);
    }

    [Fact]
    public void Children_are_found_or_made()
    {
        SceneObject template;
        // What is created while the scope is open becomes a template outside the scene; its copies
        // made below do belong to the scene.
        using (TemplateScope.Open())
            template = new SceneObject("item", typeof(Part));
        Assert.False(template.IsPartOfScene());

        var parent = new SceneObject("parent").Transform;
        var named = parent.GetOrCreateChildWithName("a");
        Assert.Same(named, parent.GetOrCreateChildWithName("a"));
        Assert.Same(named, parent.GetOrCreateChildAtIndex(0));
        // One child exists, so asking for index 5 appends a single child, which lands at index 1.
        Assert.Equal(1, parent.GetOrCreateChildAtIndex(5, typeof(Part))!.Transform.SiblingIndex);
        Assert.Null(parent.GetOrInstantiateTemplateChildAtIndex(template, -1));
        // Unlike the call with index 5, this one fills up to the index: two children exist, copies
        // are made for 2, 3 and 4, and the count becomes 5. The refused index -1 added none.
        var part = parent.GetOrInstantiateChildAtIndex(template.Get<Part>(), 4);
        Assert.Equal(4, part!.Transform.SiblingIndex);
        Assert.Equal(5, parent.ChildCount);
        Assert.True(part.IsPartOfScene());
    }

    [Fact]
    public void Names_are_read_once()
    {
        var sceneObject = new SceneObject("before");
        var names = new ObjectNameCache();
        // The first request stores the name, so the later renaming goes unnoticed.
        names.GetNameForObject(sceneObject);
        sceneObject.Name = "after";
        Assert.Equal("before", names.GetNameForObject(sceneObject));
        Assert.Equal("", names.GetNameForObject(null));
    }

    [Fact]
    public void Enumerations_are_read_by_name_and_number()
    {
        Assert.Equal("Plus", EnumUtils.GetNameForEnumValue(Sign.Plus));
        Assert.Null(EnumUtils.GetNameForEnumValue((Sign)4));
        Assert.Equal(Sign.Minus, "Minus".AsEnum(Sign.Plus));
        // Names are matched by case, so "minus" is unknown and the fallback Plus is returned.
        Assert.Equal(Sign.Plus, "minus".AsEnum(Sign.Plus));
        Assert.Equal(3, EnumUtils.GetMaxValue<Sign>());
    }
}
