namespace Brenko.Engine;

/// <summary>The sun of the scene: the last one enabled shines along its forward direction.</summary>
public sealed class Light : Behaviour
{
    private static readonly List<Light> Lights = [];

    [Stored] private Color _color = Color.White;
    [Stored] private float _intensity = 1f;

    static Light() => StaticState.OnReset(Lights.Clear);

    public static Light? Main => Lights.Count > 0 ? Lights[^1] : null;

    public Color Color { get => _color; set => _color = value; }

    public float Intensity { get => _intensity; set => _intensity = value; }

    protected internal override void OnEnable() => Lights.Add(this);

    protected internal override void OnDisable() => Lights.Remove(this);
}
