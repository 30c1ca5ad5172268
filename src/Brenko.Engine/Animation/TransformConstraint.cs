namespace Brenko.Engine;

/// <summary>
/// Keeps its object where others are, or between them by their weights. What has no source stays where it is.
/// </summary>
public sealed class TransformConstraint : Behaviour
{
    public struct Source(Transform? transform, float weight = 1f)
    {
        public Transform? transform = transform;
        public float weight = weight;
    }

    [Stored] private List<Source> _sources = [];

    private HookList.Entry? _entry;

    /// <summary>Follows their places.</summary>
    [field: Stored] public bool Position { get; set; } = true;

    /// <summary>Follows their turns.</summary>
    [field: Stored] public bool Rotation { get; set; } = true;

    /// <summary>In the sources' space, from them to the object.</summary>
    [field: Stored] public Vector3 PositionOffset { get; set; }

    public Source GetSource(int index) => _sources[index];

    /// <summary>A slot past the end is made, with empty ones before it.</summary>
    public void SetSource(int index, Source source)
    {
        while (_sources.Count <= index) _sources.Add(default);
        _sources[index] = source;
    }

    internal void Step()
    {
        var (position, rotation, total) = (Vector3.Zero, Quaternion.Identity, 0f);
        for (var i = 0; i < _sources.Count; i++)
        {
            var (source, weight) = (_sources[i].transform.Alive(), _sources[i].weight);
            if (source is null || weight <= 0f) continue;
            total += weight;
            position += source.PointToWorld(PositionOffset) * weight;
            rotation = Quaternion.Slerp(rotation, source.Rotation, weight / total);
        }
        if (total <= 0f) return;
        if (Position) Transform.Position = position / total;
        if (Rotation) Transform.Rotation = rotation;
    }

    protected internal override void OnEnable() => _entry = AnimationStep.Constraints.Add(this);

    protected internal override void OnDisable() => _entry?.Remove();
}
