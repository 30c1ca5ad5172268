namespace Brenko.Engine;

/// <summary>A band along the way that its object has come. It starts at the object.</summary>
public sealed class TrailRenderer : StripRenderer
{
    private readonly List<(Vector3 Position, float Age)> _points = [];
    private HookList.Entry? _entry;
    private bool _wasEmitting;

    /// <summary>Off, the band grows no longer and fades away.</summary>
    [field: Stored] public bool Emitting { get; set; } = true;

    /// <summary>Seconds until the band has left a place.</summary>
    [field: Stored] public float Time { get; set; } = 1f;

    [field: Stored] public float MinVertexDistance { get; set; } = 0.05f;

    [field: Stored] public bool UnscaledTime { get; set; }

    public void Clear() => _points.Clear();

    internal void Step()
    {
        var delta = UnscaledTime ? Clock.UnscaledDelta : Clock.Delta;
        for (var i = 0; i < _points.Count; i++) _points[i] = (_points[i].Position, _points[i].Age + delta);
        var living = _points.Count;
        while (living > 0 && _points[living - 1].Age >= Time) living--;
        _points.RemoveRange(living, _points.Count - living);
        // A new band does not hang on to the rest of the old one.
        if (Emitting && !_wasEmitting) Clear();
        _wasEmitting = Emitting;
        if (!Emitting) return;
        // The first point rides along with the object until it is far enough from the second.
        var here = Transform.Position;
        var isFar = _points.Count < 2 || Vector3.Distance(_points[1].Position, here) >= MinVertexDistance;
        if (isFar) _points.Insert(0, (here, 0f));
        else _points[0] = (here, 0f);
    }

    private protected override int PointCount => _points.Count;

    private protected override Vector3 GetPoint(int index) => _points[index].Position;

    private protected override float GetPlace(int index) => Time > 0f ? Numbers.Clamp01(_points[index].Age / Time) : 0f;

    protected internal override void OnEnable()
    {
        base.OnEnable();
        _entry = EffectStep.Effects.Add(this);
    }

    protected internal override void OnDisable()
    {
        base.OnDisable();
        _entry?.Remove();
        Clear();
    }
}
