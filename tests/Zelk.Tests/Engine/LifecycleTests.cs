/*
 * Checks the order in which hooks run when objects are made, activated, stepped, copied and
 * destroyed. Recorder components write lines such as "a.enable" to the shared list Calls. Saw
 * compares the whole list and then empties it, so each call covers just what happened since the
 * list was last cleared. The constructor clears it too, because the list is static and outlives a
 * test.
 */
namespace Zelk.Tests.Engine;

public sealed class LifecycleTests : IDisposable
{
    private static readonly List<string> Calls = [];
    private readonly TestHost _host = new();

    public LifecycleTests() => Calls.Clear();

    public void Dispose() => _host.Dispose();

    private class Recorder : Behaviour
    {
        public string tag = "a";
        public SceneObject? target;
        [NotStored] public Action? WhenCreated, WhenEnabled;

        /// <summary>
        /// The line is written before the callback runs, so a callback that throws or deactivates
        /// the object still leaves its hook on record.
        /// </summary>
        protected override void OnCreated() { Say("created"); WhenCreated?.Invoke(); }
        protected override void OnEnable() { Say("enable"); WhenEnabled?.Invoke(); }
        protected override void OnStart() => Say("start");
        protected override void OnUpdate() => Say("update");
        protected override void OnLateUpdate() => Say("late");
        protected override void OnDisable() => Say("disable");
        protected override void OnDestroy() => Say("destroy");

        private void Say(string what) => Calls.Add($"{tag}.{what}");
    }

    private sealed class Second : Recorder
    {
        /// <summary>
        /// Field initializers of the base class run first, so this replaces the "a" set there.
        /// </summary>
        public Second() => tag = "b";
    }

    private static void Saw(params string[] expected)
    {
        Assert.Equal(expected, Calls);
        Calls.Clear();
    }

    [Fact]
    public void Hooks_run_component_by_component_and_only_once_active()
    {
        var parent = new SceneObject("parent");
        parent.SetActive(false);
        // An object made below an inactive parent runs nothing, not even OnCreated, until it first
        // becomes active.
        var child = new SceneObject("child", parent.Transform, typeof(Recorder), typeof(Second));
        Saw();

        parent.SetActive(true);
        // Creation and enabling go together for one component before the next one has its turn.
        Saw("a.created", "a.enable", "b.created", "b.enable");

        _host.Step();
        // Within a frame the order is by phase instead: every start, then every update, then every
        // late update.
        Saw("a.start", "b.start", "a.update", "b.update", "a.late", "b.late");

        child.Get<Recorder>()!.Enabled = false;
        _host.Step();
        Saw("a.disable", "b.update", "b.late");

        // The disabled Recorder stays silent when the parent is switched off and on, and Second is
        // not created again.
        parent.SetActive(false);
        parent.SetActive(true);
        Saw("b.disable", "b.enable");
    }

    [Fact]
    public void A_hook_may_deactivate_its_own_ancestor_while_it_is_being_activated()
    {
        var root = new SceneObject("root");
        root.SetActive(false);
        var first = new SceneObject("first", root.Transform, typeof(Recorder));
        _ = new SceneObject("second", root.Transform, typeof(Second));
        // The callback switches the root off while SetActive(true) is still going through the
        // children. The first is disabled again at once, and the second must not be created at
        // all, so no "b" line appears.
        first.Get<Recorder>()!.WhenEnabled = () => root.SetActive(false);

        root.SetActive(true);

        Saw("a.created", "a.enable", "a.disable");
        Assert.False(root.ActiveInHierarchy);
    }

    [Fact]
    public void Deferred_destruction_waits_for_the_end_of_the_frame_and_immediate_does_not()
    {
        var o = new SceneObject("o", typeof(Recorder));
        var recorder = o.Get<Recorder>()!;
        // The object is active from the start, so its creation and enabling are already recorded
        // and have to be cleared away.
        Calls.Clear();

        // Destroy leaves the object alive for now: it still starts and updates in the coming frame
        // and is disabled and destroyed only after the late update.
        EngineObject.Destroy(o);
        Assert.NotNull(o.Alive());
        _host.Step();
        Saw("a.start", "a.update", "a.late", "a.disable", "a.destroy");
        // The variable still holds the component; Alive gives null for one that has been
        // destroyed.
        Assert.Null(recorder.Alive());

        var parent = new SceneObject("parent");
        var child = new SceneObject("child", parent.Transform, typeof(Second));
        Calls.Clear();
        // DestroyNow takes the child along and has run its hooks by the time it returns.
        EngineObject.DestroyNow(parent);
        Saw("b.disable", "b.destroy");
        Assert.False(child.IsAlive());
        Assert.Empty(Scene.Roots);
    }

    [Fact]
    public void A_copy_below_an_inactive_parent_runs_no_hook_and_refers_to_itself()
    {
        SceneObject template;
        var outside = new SceneObject("outside");
        // Objects made inside the scope run no hooks, so the empty Saw further down speaks for the
        // template as well as for its copy.
        using (TemplateScope.Open())
        {
            template = new SceneObject("template", typeof(Recorder));
            var part = new SceneObject("part", template.Transform, typeof(Second));
            // One reference points inside the template and the next one outside it. In the copy
            // the first must lead to the copied part, while the second stays as it is.
            template.Get<Recorder>()!.target = part;
            part.Get<Second>()!.target = outside;
            part.Transform.LocalPosition = new Vector3(1f, 2f, 3f);
        }
        var parent = new SceneObject("hidden");
        parent.SetActive(false);

        var copy = SceneObject.Instantiate(template, parent.Transform);

        Saw();
        var copiedPart = copy.Transform.GetChild(0).SceneObject;
        Assert.Same(copiedPart, copy.Get<Recorder>()!.target);
        Assert.Same(outside, copiedPart.Get<Second>()!.target);
        Assert.Equal(new Vector3(1f, 2f, 3f), copiedPart.Transform.Position);
        parent.SetActive(true);
        Saw("a.created", "a.enable", "b.created", "b.enable");
    }

    [Fact]
    public void A_failing_hook_is_logged_and_stops_nobody_else()
    {
        _host.ExpectErrors();
        var o = new SceneObject("o");
        o.SetActive(false);
        o.Add<Recorder>().WhenCreated = () => throw new InvalidOperationException("broken");
        o.Add<Second>();

        o.SetActive(true);

        // The exception from OnCreated keeps neither the same component from being enabled nor the
        // next one from being created.
        Saw("a.created", "a.enable", "b.created", "b.enable");
        Assert.Contains("broken", Assert.Single(_host.Errors));
    }

    [Fact]
    public void Objects_made_during_an_update_join_in_the_next_frame()
    {
        var maker = new SceneObject("maker").Add<Maker>();
        _host.Step();
        // What is made during an update is created, enabled and started in the same frame and gets
        // its late update, but its first OnUpdate comes one frame later.
        Saw("b.created", "b.enable", "b.start", "b.late");
        _host.Step();
        Saw("b.update", "b.late");
        Assert.True(maker.Made);
    }

    private sealed class Maker : Component
    {
        public bool Made { get; private set; }

        protected override void OnUpdate()
        {
            if (!Made) _ = new SceneObject("made", typeof(Second));
            // Without this flag every frame would make another object and the second Saw would
            // find more lines.
            Made = true;
        }
    }
}
