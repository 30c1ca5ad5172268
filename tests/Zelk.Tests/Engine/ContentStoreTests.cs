namespace Zelk.Tests.Engine;

public sealed class ContentStoreTests : IDisposable
{
    private const string First = "00000000000000000000000000000001";
    private const string Second = "00000000000000000000000000000002";
    private const string Template = "00000000000000000000000000000003";
    private const string Third = "00000000000000000000000000000004";

    private readonly TestHost _host = new();
    private readonly string _delivered = Paths.Content;

    public ContentStoreTests() => Paths.Content = Path.Combine(_host.DataFolder, "content");

    public void Dispose()
    {
        Paths.Content = _delivered;
        _host.Dispose();
    }

    [StoredType("Test.Node")]
    private sealed class Node : DataAsset
    {
        public int value;
        public Node? next;
        public Marker? marker;
        [NotStored] public int enabled;

        protected override void OnEnable() => enabled++;
    }

    private sealed class Marker : Component
    {
        public int size;
        public Action? clicked;
        private int _forgotten;

        public void Forget() => _forgotten = size;
        public void Click() => size++;
    }

    private static void Write(string path, string text)
    {
        path = Path.Combine(Paths.Content, path);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllText(path, text);
    }

    private static string File1(string data, string guid = First) =>
        $"{{\"type\":\"Test.Node\",\"guid\":\"{guid}\",\"data\":{data}}}";

    [Fact]
    public void Assets_that_refer_to_each_other_load_once()
    {
        Write("a/first.json", File1($"{{\"value\":5,\"next\":{{\"guid\":\"{Second}\"}},\"marker\":{{\"guid\":\"{Template}\"}}}}"));
        Write("b/second.json", File1($"{{\"next\":{{\"guid\":\"{First}\"}}}}", Second));
        ContentStore.AddTemplate("a", "sign", Template, static () => new SceneObject("", typeof(Marker)));

        var first = ContentStore.Load<Node>(First)!;

        Assert.Same(first, first.next!.next);
        Assert.Same(first, ContentStore.Load<Node>("a", "first"));
        Assert.Equal(("first", First, 5, 1), (first.Name, first.Guid, first.value, first.enabled));
        Assert.True(first.marker!.SceneObject.IsTemplate);
        Assert.Equal($"{{\"value\":5,\"next\":{{\"guid\":\"{Second}\"}},\"marker\":{{\"guid\":\"{Template}\"}}}}", ObjectJson.ToJson(first));

        ContentStore.FindBundle("a")!.Unload();
        Assert.True(first.IsDestroyed);
        Assert.Equal(5, ContentStore.Load<Node>(First)!.value);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Whole_bundles_load_on_the_way(bool inBackground)
    {
        ContentStore.ReadsInBackground = inBackground;
        Write("a/2.json", File1("{\"value\":2}", Second));
        Write("a/1.json", File1("{\"value\":1}"));
        var load = ContentStore.FindBundle("a")!.LoadAllAsync();
        Assert.False(load.IsDone);
        SpinWait.SpinUntil(() =>
        {
            _host.Step();
            return load.IsDone;
        }, TimeSpan.FromSeconds(20));
        Assert.Equal([1, 2], load.Assets.Cast<Node>().Select(static n => n.value));
        Assert.Same(load.Main, ContentStore.FindBundle("a")!.LoadAsync(First, typeof(Node)).Main);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_picture_goes_with_the_last_who_uses_it(bool isLinked)
    {
        ContentStore.ReadsInBackground = false;
        Directory.CreateDirectory(Path.Combine(Paths.Content, "a"));
        File.Copy(Path.Combine(_delivered, "t_songs", "NoCover.png"), Path.Combine(Paths.Content, "a", "cover.png"));
        var bundle = ContentStore.FindBundle("a")!;
        var guid = bundle.Entries[0].Guid;
        var loads = new[] { bundle.LoadAsync(guid, typeof(Texture)), bundle.LoadAsync(guid, typeof(Texture)) };
        _host.Step(2);
        var picture = loads[0].Main!;
        if (isLinked) Assert.Same(picture, ContentStore.Load<Texture>(guid));
        loads[0].GiveBack();
        Assert.False(picture.IsDestroyed);
        loads[1].GiveBack();
        Assert.Equal(!isLinked, picture.IsDestroyed);
        Assert.True(ContentStore.Load<Texture>(guid)!.IsAlive());
    }

    [Fact]
    public void What_came_from_elsewhere_goes_with_the_last_who_uses_it_or_refers_to_it()
    {
        ContentStore.ReadsInBackground = false;
        Write("a/own.json", File1("{}", Second));
        Write("../pack/first.json", File1($"{{\"next\":{{\"guid\":\"{Third}\"}}}}"));
        Write("../pack/third.json", File1($"{{\"next\":{{\"guid\":\"{Second}\"}}}}", Third));
        var pack = ContentStore.AddFolder(new ContentIndex(Path.Combine(_host.DataFolder, "pack")), isForeign: true);
        var (first, third) = (pack.LoadAsync(First, typeof(Node)), pack.LoadAsync(Third, typeof(Node)));
        _host.Step(2);
        var nodes = new[] { (Node)first.Main!, (Node)third.Main!, ContentStore.Load<Node>(Second)! };
        third.GiveBack();
        Assert.All(nodes, static node => Assert.False(node.IsDestroyed));
        first.GiveBack();
        Assert.Equal([true, true, false], nodes.Select(static node => node.IsDestroyed));
        Assert.Same(nodes[2], ContentStore.Load<Node>(First)!.next!.next);
    }

    [Fact]
    public void A_broken_file_costs_only_itself()
    {
        _host.ExpectErrors();
        Write("a/broken.json", File1("{\"value\":\"x\"}"));
        Write("a/stranger.json", "{\"value\":1}");
        Write("a/twin.json", File1("{}"));
        Write("a/good.json", File1($"{{\"value\":3,\"next\":{{\"guid\":\"{First}\"}}}}", Second));
        var good = ContentStore.Load<Node>(Second)!;
        Assert.Equal(3, good.value);
        Assert.Null(good.next);
        foreach (var name in new[] { "broken", "stranger", "twin" })
            Assert.Contains(_host.Errors, e => e.Contains(name));
    }

    [Fact]
    public void Resources_are_found_by_folder_and_name()
    {
        Write("resources/References/B.json", File1("{\"value\":2}", Second));
        Write("resources/References/A.json", File1("{\"value\":1}"));
        Write("resources/words.txt", "some");
        Assert.Equal(2, Resources.Load<Node>("References/B")!.value);
        Assert.Null(Resources.Load<Node>("B"));
        Assert.Equal([1, 2], Resources.LoadAll<Node>("References").Select(static n => n.value));
        Assert.Equal("some", Resources.LoadText("words"));
    }

#if DEBUG
    [Fact]
    public void A_template_that_copies_would_cripple_is_told_or_refused()
    {
        _host.ExpectErrors();
        Write("a/x.json", File1("{}"));
        var warnings = new List<string>();
        Log.Written += (level, text) => { if (level == LogLevel.Warning) warnings.Add(text); };
        ContentStore.AddTemplate("a", "forgetful", Template, static () =>
        {
            var marker = new SceneObject("").Add<Marker>();
            marker.size = 4;
            marker.clicked = marker.Click;
            marker.Forget();
            return marker.SceneObject;
        });
        Assert.NotNull(ContentStore.Load<SceneObject>(Template));
        Assert.Contains("_forgotten", Assert.Single(warnings));

        ContentStore.AddTemplate("a", "closed", Second, static () =>
        {
            var marker = new SceneObject("").Add<Marker>();
            marker.clicked = () => marker.size++;
            return marker.SceneObject;
        });
        Assert.Null(ContentStore.Load<SceneObject>(Second));
        Assert.Contains(_host.Errors, static e => e.Contains("closure"));
    }
#endif
}
