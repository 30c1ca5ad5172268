namespace Brenko.Engine;

/// <summary>
/// States and the ways between them, shared by all animators that run on it. Made in code:
/// <code>
/// var controller = new AnimatorController("button").Bool("Selected");
/// var layer = controller.Layer("Base");
/// var normal = layer.State("Normal");
/// var selected = layer.State("Selected", grow);
/// normal.To(selected, fade: 0.1f).When("Selected");
/// selected.To(normal, fade: 0.2f).WhenNot("Selected");
/// </code>
/// </summary>
public sealed class AnimatorController : EngineObject
{
    private readonly List<AnimatorParameter> _parameters = [];
    private readonly List<AnimatorLayer> _layers = [];
    private readonly Dictionary<int, int> _places = [];

    public AnimatorController(string name = "") => Name = name;

    /// <summary>In the order in which they were declared.</summary>
    public IReadOnlyList<AnimatorParameter> Parameters => _parameters;

    public IReadOnlyList<AnimatorLayer> Layers => _layers;

    internal ClipValues Values { get; } = new();

    public AnimatorController Float(string name, float first = 0f) => Declare(name, AnimatorParameter.Kind.Float, first);

    public AnimatorController Int(string name, int first = 0) => Declare(name, AnimatorParameter.Kind.Int, first);

    public AnimatorController Bool(string name, bool first = false) => Declare(name, AnimatorParameter.Kind.Bool, first ? 1f : 0f);

    /// <summary>A switch that falls back when it has led to another state.</summary>
    public AnimatorController Trigger(string name) => Declare(name, AnimatorParameter.Kind.Trigger, 0f);

    /// <summary>Adds a layer, which covers those before it where its clips say something.</summary>
    public AnimatorLayer Layer(string name, float weight = 1f)
    {
        if (_layers.Exists(l => l.Name == name)) throw new ArgumentException($"{this} has two layers called '{name}'.");
        var layer = new AnimatorLayer(this, name, weight);
        _layers.Add(layer);
        return layer;
    }

    /// <summary>-1 when there is no such parameter.</summary>
    public int IndexOf(int hash) => _places.GetValueOrDefault(hash, -1);

    internal int Require(string name) => IndexOf(Animator.Hash(name)) is var place and >= 0
        ? place
        : throw new ArgumentException($"{this} declares no parameter '{name}'.");

    private AnimatorController Declare(string name, AnimatorParameter.Kind kind, float first)
    {
        var parameter = new AnimatorParameter(name, kind, first);
        if (!_places.TryAdd(parameter.Hash, _parameters.Count)) throw new ArgumentException($"{this} declares '{name}' twice.");
        _parameters.Add(parameter);
        return this;
    }
}
