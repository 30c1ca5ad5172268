/*
 * Checks the system that renders copies of scene objects into a shared texture for pictures and
 * texts. A caller asks for a handle by template, optional key and whether the object stands still,
 * then adds targets that state a preferred resolution. The next host step packs the places and
 * draws. The constructor gives the system its settings and prepares a template with a key-aware
 * component, an animator and a particle child, so the tests can see what a copy keeps.
 */
using Zelk.UI;

namespace Zelk.Tests.UI;

/// <summary>Objects of the world that pictures and texts show.</summary>
public sealed class ObjectPictureTests : IDisposable
{
    private readonly TestHost _host = new(graphics: true);
    private readonly SceneObjectsToRenderTexture _system = new();
    private readonly SceneObject _template = new("Thing");

    public ObjectPictureTests()
    {
        _system.InitSettings(DataAsset.Create<SceneObjectsToRenderTextureSettings>());
        _template.Add<Adapts>();
        _template.Add<Animator>();
        new SceneObject("Sparks", _template.Transform).Add<ParticleSystem>();
    }

    public void Dispose()
    {
        // The system is shut down while the host it draws with still exists.
        _system.Shutdown();
        _host.Dispose();
    }

    [Fact]
    public void A_picture_is_as_large_as_who_asks_for_most_within_limits()
    {
        var thing = Ask(null, 10);
        var before = SceneObjectsToRenderTexture.PackingGenerationId;
        _host.Step();
        // The request for 10 is raised to the lower limit of 24, and the first step packs once.
        Assert.Equal((24, before + 1), (thing.PackedRect.width, SceneObjectsToRenderTexture.PackingGenerationId));
        var (small, large) = (new Frame(64), new Frame(128));
        thing.AddTarget(small);
        thing.AddTarget(large);
        _host.Step();
        // The largest request decides. Two targets added before one step cost one new packing, not
        // two.
        Assert.Equal(128, thing.PackedRect.width);
        _system.MaxIconWidthHeight = 100;
        _host.Step();
        Assert.Equal(100, thing.PackedRect.width);
        thing.renderTargets.Clear();
        _host.Step();
        Assert.False(thing.ObjectBeingRendered.ActiveSelf);
        // Four changes were each followed by a step: the first request, the larger targets, the
        // new limit and the removal of the targets. Each led to one packing.
        Assert.Equal(before + 4, SceneObjectsToRenderTexture.PackingGenerationId);
    }

    [Fact]
    public void Each_key_has_a_copy_that_adapts_to_it()
    {
        var (one, other) = (new Key("one"), new Key("other"));
        Assert.NotSame(Ask(one, 50), Ask(other, 50));
        // Keys are records and compare by value, so a new key with the same name finds the
        // existing copy.
        Assert.Same(Ask(one, 50), _system.GetTemplateRenderHandle(_template, new Key("one"), isStatic: false));
        Assert.Equal("one", Ask(one, 50).ObjectBeingRendered.Get<Adapts>()!.Key);
        // No copy was asked for without a key here, and this lookup returns null instead of making
        // one.
        Assert.Null(_system.GetTemplateRenderHandle(_template, null, isStatic: false));
    }

    [Fact]
    public void What_stands_still_is_drawn_once()
    {
        var thing = _system.GetOrAddTemplateRenderHandle(_template, null, isStatic: true)!;
        thing.AddTarget(new Frame(50));
        _host.Step();
        Assert.True(SceneObjectsToRenderTexture.IsDrawing);
        _host.Step();
        Assert.False(SceneObjectsToRenderTexture.IsDrawing);
        // Inactive objects are searched too, so the particles must be gone from the still copy and
        // not merely switched off.
        Assert.Null(thing.ObjectBeingRendered.FindInDescendants<ParticleSystem>(inactiveToo: true));
        Assert.Null(thing.ObjectBeingRendered.Get<Animator>());
    }

    /// <summary>
    /// The place starts at 0.5 with a size of 0.5. A part starting at y 0.5 moves it to 0.5 + 0.5 *
    /// 0.5 = 0.75, and the excessive size of 2 is cut at the place's edge, leaving a height of
    /// 0.25. With an empty part the border counts: 0.5 halves the size to 0.25 around the same
    /// middle, so x is 0.625.
    /// </summary>
    [Theory]
    [InlineData(0f, 0f, 0f, 1f, 1f, "0.5 0.5 0.5 0.5")]
    [InlineData(0f, 0f, 0.5f, 2f, 2f, "0.5 0.75 0.5 0.25")]
    [InlineData(0.5f, 0f, 0f, 0f, 0f, "0.625 0.625 0.25 0.25")]
    public void An_object_may_cover_only_a_part_of_its_place(float border, float x, float y, float width, float height, string expected)
    {
        var settings = _template.Add<RenderedSceneObjectSettings>();
        (settings.tightBorderScale, settings.tightPacking) = (border, new Rect(x, y, width, height));
        var tight = settings.GetTightPart(new Rect(0.5f, 0.5f, 0.5f, 0.5f));
        Assert.Equal(expected, $"{tight.x} {tight.y} {tight.width} {tight.height}");
    }

    /// <summary>
    /// Adds a target on every call, even when the handle exists already, so repeated calls raise
    /// the number of targets but not of copies.
    /// </summary>
    private ObjectRenderedToTextureHandle Ask(Key? key, int size)
    {
        var handle = _system.GetOrAddTemplateRenderHandle(_template, key, isStatic: false)!;
        handle.AddTarget(new Frame(size));
        return handle;
    }

    private sealed record Key(string Name) : IUniqueRenderObjectKey;

    private sealed record Frame(int PreferredResolution) : IRenderableFromRenderTexture
    {
        public void PrepareForHandle(ObjectRenderedToTextureHandle? handle)
        {
        }
    }

    private sealed class Adapts : Behaviour, ISetupRenderObject
    {
        public string? Key { get; private set; }

        public void SetupObject(IUniqueRenderObjectKey? uniqueKey, ObjectRenderedToTextureHandle handle) => Key = uniqueKey?.Name;
    }
}
