/*
 * Tests the life of background copies: made from a template, switched on and off, let go, parked
 * and used again. The constructor sets up a host, a camera and a manager for each test, and the
 * helpers Template, State and Place build a template, describe a spot for a copy and put it there.
 * Recorder writes its callbacks into a shared list, by which their order is checked. Much of the
 * clearing up is done as a frame ends, so many checks only hold after the host has stepped.
 */
using Zelk.Backgrounds;
using Zelk.Chart;
using Zelk.Framework;
using Zelk.Rendering;
using Zelk.Tests.Chart;

namespace Zelk.Tests.Backgrounds;

/// <summary>What is placed in a layer, how it comes to life, and how it is used again.</summary>
public class SpawningTests
{
    /// <summary>
    /// Static, because the recorders are created by the spawning code and cannot be handed a list.
    /// It outlives a single test, so the constructor empties it.
    /// </summary>
    private static readonly List<string> Calls = [];

    /// <summary>
    /// Field initialisers run before the constructor's body, so the host exists before the camera
    /// and the manager are made.
    /// </summary>
    private readonly TestHost _host = new();
    private readonly BackgroundActiveLayer _layer;

    public SpawningTests()
    {
        Calls.Clear();
        new SceneObject("Camera").Add<Camera>();
        BackgroundManager.CreateInstance();
        _layer = BackgroundManager.Instance!.ActiveLayers[0];
    }

    [Fact]
    public void Behaviours_run_in_copies_and_never_in_templates()
    {
        // The recorder is added while the template scope is open, and the empty list proves that
        // this wakes nothing.
        var template = Template(static root => root.Add<Recorder>());
        Assert.Empty(Calls);
        var instance = Place(template, 1);
        Assert.Equal(["first", "activate"], Calls);
        _host.Step();
        // Switching the asset and switching its scene object have to lead to the same callbacks.
        // "first" comes once in the life of a copy, not with each activation.
        instance.DeactivateAsset();
        instance.ActivateAsset();
        Assert.Equal(["first", "activate", "deactivate", "activate"], Calls);
        instance.SceneObject.SetActive(false);
        instance.SceneObject.SetActive(true);
        Assert.Equal(["first", "activate", "deactivate", "activate", "deactivate", "activate"], Calls);
        // Going off and on again must not have made a second copy.
        Assert.Equal(1, BackgroundAssetInstance.CurrentCreationCount);
    }

    [Fact]
    public void A_reference_ends_when_its_instance_is_moved_by_somebody_else()
    {
        var template = Template(static root => root.Add<Recorder>());
        var reference = Place(template, 1).GetReference();
        var instance = reference.Value!;
        var same = reference;
        // An unchanged state leaves the copy where it is, so both references stay good. With index
        // 2 the same copy is taken for another spot: the reference passed by ref follows it, while
        // the older one must give null and not lead to a copy that now serves somebody else.
        BackgroundAssetInstance.InstantiateBackgroundAsset(ref same, State(template, 1));
        Assert.Same(instance, reference.Value);
        BackgroundAssetInstance.InstantiateBackgroundAsset(ref same, State(template, 2));
        Assert.Same(instance, same.Value);
        Assert.Null(reference.Value);
        Assert.True(reference.InstanceRecreatedOrTemplateChanged);
    }

    [Fact]
    public void What_is_let_go_is_taken_back_first_and_parked_at_the_end_of_the_frame()
    {
        var owner = Place(Template(static _ => { }), 0);
        var template = Template(static root => root.Add<Recorder>());
        var (first, second) = (Place(template, 1, owner), Place(template, 2, owner));
        // Both are let go within one frame. The last one let go is taken first, here the second,
        // and having been taken back it must not be parked when the frame ends.
        BackgroundAssetInstance.DestroyAssetInstance(first);
        BackgroundAssetInstance.DestroyAssetInstance(second);
        Assert.Same(second, Place(template, 3, owner));
        _host.Step();
        Assert.Equal("Graveyard", first.Transform.Parent!.Name);
        Assert.True(second.SceneObject.ActiveInHierarchy);
        // After the frame only the first is left, and it has to come back out of the graveyard and
        // be active again.
        Assert.Same(first, Place(template, 4, owner));
        Assert.True(first.SceneObject.ActiveInHierarchy);

        // What was made from an older template is not used again.
        BackgroundAssetInstance.DestroyAssetInstance(first);
        _host.Step();
        // The parked copy still has the shape of the old template, so the next request must build
        // a new one.
        BackgroundAssetInstance.OnTemplateChanged(template.Asset!);
        Assert.NotSame(first, Place(template, 5, owner));
    }

    [Fact]
    public void A_template_may_hold_itself_only_so_often()
    {
        var template = Template(static _ => { });
        var depth = 0;
        // Each round places the template inside the copy from the round before. Five succeed, the
        // sixth yields no value and breaks off with depth still at 5. The bound of 10 only keeps
        // the test from running on without end.
        for (BackgroundAssetInstance? at = null; depth < 10; depth++)
        {
            var state = new SpawnState(_layer, template, null, at, at?.Transform ?? _layer.InstancesContainer, 0, false,
                0f, OrientedScaledPoint.Default);
            if (BackgroundAssetInstance.InstantiateBackgroundAsset(state).Value is not { } next) break;
            at = next;
        }
        Assert.Equal(5, depth);
        // A copy scaled down to almost nothing is refused before it is made.
        var flat = OrientedScaledPoint.Default with { scale = new Vector3(0.0005f, 0f, 0f) };
        Assert.False(new SpawnState(_layer, template, null, null, _layer.InstancesContainer, 0, false, 0f,
            flat).CanCreate);
    }

    /// <summary>
    /// The end is exclusive: -5 to 14 means 19 copies. With a step of 2 they stand from -10 to 26,
    /// and with a step of -5 from 25 down to -10, so the row reaches farther ahead than behind
    /// whichever way it counts. Sideways, a step of 3 gives -30 to 30.
    /// </summary>
    [Theory]
    [InlineData(0f, 2f, -5, 14)]
    [InlineData(3f, 0f, -10, 11)]
    [InlineData(0f, -5f, -5, 3)]
    public void A_row_reaches_as_far_as_one_sees(float x, float z, int from, int to)
    {
        var inner = Template(static _ => { });
        // The inner template is finished before the outer one is begun, since the row only holds a
        // reference to it.
        var row = Place(Template(root =>
        {
            var loader = new SceneObject("Row", root.Transform).Add<RepeatedBackgroundTemplateLoader>();
            (loader.template, loader.offsetPerInstance) = (inner, new Vector3(x, 0f, z));
        }), 0).SceneObject.FindInDescendants<RepeatedBackgroundTemplateLoader>()!;
        Assert.Equal(new IntRange(from, to), row.GetIndexRangeToCreateIn());
        Assert.Equal(to - from, row.Transform.ChildCount);
        row.DeactivateBehaviour();
        Assert.Equal(0, row.ActiveRange.Length);
    }

    [Fact]
    public void A_row_that_comes_back_has_no_copies_left_from_before()
    {
        var inner = Template(static _ => { });
        var outer = Template(root =>
        {
            var loader = new SceneObject("Row", root.Transform).Add<RepeatedBackgroundTemplateLoader>();
            (loader.template, loader.offsetPerInstance) = (inner, new Vector3(0f, 0f, 2f));
        });
        var owner = Place(Template(static _ => { }), 0);
        var holder = Place(outer, 1, owner);
        var row = holder.SceneObject.FindInDescendants<RepeatedBackgroundTemplateLoader>()!;
        // A step of 2 gives indices -5 to 13, so 19 copies.
        Assert.Equal(19, row.Transform.ChildCount);

        BackgroundAssetInstance.DestroyAssetInstance(holder);
        _host.Step();
        // The holder comes back with its row inside. If its old copies had stayed, there would be
        // 38 now.
        Assert.Same(holder, Place(outer, 2, owner));
        _host.Step();
        Assert.Equal(19, row.Transform.ChildCount);

        // Wider steps need fewer copies.
        row.offsetPerInstance = new Vector3(0f, 0f, 5f);
        row.ReactivateBehaviour();
        // Copies no longer needed leave with the end of the frame, so the children are counted
        // only after a step.
        _host.Step();
        Assert.Equal(row.ActiveRange.Length, row.Transform.ChildCount);

        BackgroundAssetInstance.DestroyAssetInstance(holder);
        _host.Step();
        // This time the step changes while the holder is parked. The row has to go by the new
        // range when it wakes, not by the number of copies it had before.
        row.offsetPerInstance = new Vector3(0f, 0f, 10f);
        Assert.Same(holder, Place(outer, 3, owner));
        _host.Step();
        Assert.Equal(row.ActiveRange.Length, row.Transform.ChildCount);
    }

    [Fact]
    public void What_a_song_puts_in_place_of_a_template_ends_with_the_song()
    {
        var settings = new SongsOwn();
        // The settings have to be in place before the loader is first activated, as it asks them
        // which template to use.
        new BackgroundSystem().InitSettings(settings);
        var inner = Template(static _ => { });
        var loader = Place(Template(root =>
        {
            var markers = new SceneObject("Markers", root.Transform).Add<BackgroundTemplateLoadInChildren>();
            markers.template = inner;
            for (var i = 0; i < 3; i++)
                new SceneObject("Marker", markers.Transform).Transform.LocalPosition = new Vector3(i, 0f, 0f);
        }), 0).SceneObject.FindInDescendants<BackgroundTemplateLoadInChildren>()!;
        // There is one copy for each marker, numbered in the markers' order and standing at the
        // marker's position.
        Assert.Equal([(0, 0f), (1, 1f), (2, 2f)], Placed().Select(static p =>
            (p.SpawnState.localIndex, p.Transform.Position.X)));
        Assert.All(Placed(), p => Assert.Same(inner.Asset, p.SpawnState.template));

        settings.Template = Template(static _ => { });
        // Changing the setting does not touch copies that already stand; the loader asks again
        // when it is reactivated.
        loader.ReactivateBehaviour();
        _host.Step();
        Assert.All(Placed(), p => Assert.Same(settings.Template.Asset, p.SpawnState.template));
        settings.Template = null;
        loader.ReactivateBehaviour();
        _host.Step();
        Assert.All(Placed(), p => Assert.Same(inner.Asset, p.SpawnState.template));

        // Looks the copies up afresh at each call, because reactivating may replace them. They are
        // expected in a container that is the loader's first child.
        BackgroundAssetInstance[] Placed()
        {
            var container = loader.Transform.GetChild(0);
            return [.. Enumerable.Range(0, container.ChildCount).Select(
                i => container.GetChild(i).Get<BackgroundAssetInstance>()!)];
        }
    }

    [Fact]
    public void A_ground_that_comes_back_late_gets_a_new_mesh()
    {
        var ground = Place(Template(static root =>
        {
            // In the statement after this one, the left side is evaluated from left to right, so
            // the ground is added before Get looks for it.
            root.Add<MeshRenderer>().SharedMaterial = new Material();
            (root.Add<FacetedGroundMesh>().countX, root.Get<FacetedGroundMesh>()!.countY) = (2, 2);
        }), 1);
        var shown = ground.SceneObject.Get<MeshFilter>()!;
        Assert.True(shown.SharedMesh.IsAlive());
        ground.SceneObject.SetActive(false);
        // The mesh lies unused for 102 frames, then four others are asked for, none of them 2 by
        // 2. One frame later the cache must have dropped it, though the ground's filter still
        // points to it. Waking the ground has to notice this and fetch a living mesh.
        _host.Step(102);
        for (var count = 1; count < 5; count++)
            CachedMesh.GetMeshForSettings(new CachedMeshSettings { CountX = count, CountY = 1, Scale = 1f });
        _host.Step();
        Assert.False(shown.SharedMesh.IsAlive());
        ground.SceneObject.SetActive(true);
        Assert.True(shown.SharedMesh.IsAlive());
    }

    [Fact]
    public void There_is_one_particle_for_each_child_however_many_there_were()
    {
        var group = Place(Template(static root =>
        {
            for (var i = 0; i < 5; i++)
                new SceneObject("Child", root.Transform).Transform.LocalPosition = new Vector3(i, 0f, 0f);
            // With emission off and a life of 100, particles neither appear nor die by themselves
            // during the test, so the count depends on the spawner alone.
            var particles = new SceneObject("Particles", root.Transform).Add<ParticleSystem>();
            (particles.EmissionEnabled, particles.StartLifetime) = (false, 100f);
            root.Add<SpawnParticlesAtChildPositions>().spawnOnSystem = particles;
        }), 1);
        // Looks at the copy's own system, so the link set in the template must have been carried
        // over to it. The root has six children, but the one that carries the system gets no
        // particle.
        var particles = group.SceneObject.FindInDescendants<ParticleSystem>()!;
        Assert.Equal(5, particles.ParticleCount);
        // Makes nine particles. Reactivating must clear them all before placing five again; merely
        // adding would give fourteen.
        particles.Emit(4);
        group.SceneObject.Get<SpawnParticlesAtChildPositions>()!.ReactivateBehaviour();
        Assert.Equal([0f, 1f, 2f, 3f, 4f], particles.Particles.ToArray().Select(static p => p.position.X));
    }

    /// <summary>
    /// Returns null in spite of its type if the copy is refused, so use it only where creation has
    /// to succeed.
    /// </summary>
    private BackgroundAssetInstance Place(SceneObjectAssetReference template, int index,
        BackgroundAssetInstance? parent = null) =>
        BackgroundAssetInstance.InstantiateBackgroundAsset(State(template, index, parent)).Value!;

    /// <summary>
    /// Without a parent the copy goes into the layer's container. The index tells one spot from
    /// another: the same template with another index is another state.
    /// </summary>
    private SpawnState State(SceneObjectAssetReference template, int index, BackgroundAssetInstance? parent = null) =>
        new(
        _layer, template, null, parent, parent?.Transform ?? _layer.InstancesContainer, index, false, 0f,
        OrientedScaledPoint.Default);

    /// <summary>
    /// Builds the tree while the scope is open, which keeps its behaviours asleep. The scope closes
    /// only after the reference has been made, as a using declaration ends after the return value
    /// is worked out.
    /// </summary>
    private static SceneObjectAssetReference Template(Action<SceneObject> fill)
    {
        using var scope = TemplateScope.Open();
        var root = new SceneObject("Template");
        fill(root);
        return TestSongs.Refer<SceneObjectAssetReference>(root);
    }

    /// <summary>
    /// Plays the part of a song that swaps templates: while Template is set it stands in for
    /// whichever template is asked for, and null lets the requested one through.
    /// </summary>
    private sealed class SongsOwn : BackgroundSystemSettings
    {
        public SceneObjectAssetReference? Template { get; set; }

        public override SceneObjectAssetReference? GetAsset(PlayableTrackDataHandle? handle,
            SceneObjectAssetReference? template) =>
            Template ?? template;
    }

    private sealed class Recorder : BackgroundBehaviour
    {
        protected override void OnFirstActivatingBackgroundAsset() => Calls.Add("first");

        protected override void OnActivatingBackgroundAsset() => Calls.Add("activate");

        protected override void OnDeactivatingBackgroundAsset() => Calls.Add("deactivate");
    }
}
