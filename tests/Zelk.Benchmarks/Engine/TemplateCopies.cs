/*
 * Measures copying a tree of objects whose components hold values, text, references, lists and
 * curves. The template is built once, when the class is constructed, and each run copies it
 * afresh.
 */
namespace Zelk.Benchmarks.Engine;

/// <summary>What it costs to copy a template of 200 components.</summary>
[MemoryDiagnoser]
public class TemplateCopies
{
    private readonly SceneObject _template = Build();

    public sealed class Widget : Behaviour
    {
        public Vector2 size;
        public Color color = Color.White;
        public string text = "text";
        public Transform? target;
        public List<int> numbers = [1, 2, 3];
        public Curve curve = Curve.Linear(0f, 0f, 1f, 1f);
        [Stored] private float _speed = 2f;

        public float Speed => _speed;
    }

    /// <summary>
    /// Destroying the copy is part of the measured time, and keeps copies from piling up between
    /// runs.
    /// </summary>
    [Benchmark]
    public void Copy() => EngineObject.DestroyNow(SceneObject.Instantiate(_template));

    private static SceneObject Build()
    {
        using var scope = TemplateScope.Open();
        var root = new SceneObject("root");
        for (var i = 0; i < 200; i++) new SceneObject("part", root.Transform, typeof(Widget)).Get<Widget>()!.target = root.Transform;
        return root;
    }
}
