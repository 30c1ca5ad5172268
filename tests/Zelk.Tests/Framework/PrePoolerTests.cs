/*
 * Tests that the pool makes its copies ahead, hands them out again and makes more when it runs
 * dry. The constructor sets the pool size before it registers the template, and Constructed counts
 * each copy made, which tells new copies from reused ones.
 */
using Zelk.Framework;

namespace Zelk.Tests.Framework;

public sealed class PrePoolerTests : IDisposable
{
    private readonly TestHost _host = new();
    private readonly ZelkPrePooler _pooler = new();
    private readonly SceneObject _template;

    public PrePoolerTests()
    {
        ContentStore.AddTemplate("t_test", "Note", "1", static () =>
        {
            var template = new SceneObject("Note", typeof(RectTransform), typeof(Constructed));
            template.RectTransform!.SizeDelta = new Vector2(30, 40);
            return template;
        });
        _template = ContentStore.Load<SceneObject>("1")!;
        // The size is found by the name of the template, "Note", and has to be known before the
        // template is registered, since that is when the two copies are made.
        _pooler.InitSettings(new ZelkPrePoolerSettings { refPoolSizes = [new() { assetName = "Note", size = 2 }] });
        _pooler.RegisterPooledObject(_template);
    }

    public void Dispose() => _host.Dispose();

    [Fact]
    public void Copies_are_made_ahead_and_come_back()
    {
        Assert.Equal(2, Constructed.Count);
        var parent = new SceneObject("parent", typeof(RectTransform));
        // Two copies are waiting and the third is made on demand, which brings the count from 2 to
        // 3.
        var copies = Enumerable.Range(0, 3).Select(_ => _pooler.GetPooledInstance(_template, parent.Transform)!)
            .ToArray();
        Assert.Equal((3, 3), (Constructed.Count, copies.Distinct().Count()));
        Assert.All(copies, copy => Assert.Equal((parent.Transform, false, new Vector2(30, 40)),
            (copy.Transform.Parent, copy.ActiveSelf, copy.RectTransform!.SizeDelta)));

        copies[1].SetActive(true);
        foreach (var copy in copies) _pooler.ReturnToPool(_template, copy);
        // The copy returned last comes out first. The destroyed one in the middle is passed over,
        // so copies[0] follows without a new copy being made.
        Assert.Same(copies[2], _pooler.GetPooledInstance(_template));
        EngineObject.DestroyNow(copies[1]);
        Assert.Same(copies[0], _pooler.GetPooledInstance(_template));
        Assert.Equal(3, Constructed.Count);
        Assert.Null(_pooler.GetPooledInstance(null));
    }

    private sealed class Constructed : Component, IDeepConstruct
    {
        /// <summary>
        /// Registers the reset once for the class, so the count does not carry over.
        /// </summary>
        static Constructed() => StaticState.OnReset(static () => Count = 0);

        public static int Count { get; private set; }

        public void DeepConstruct() => Count++;
    }
}
