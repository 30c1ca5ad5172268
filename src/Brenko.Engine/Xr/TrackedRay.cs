namespace Brenko.Engine;

/// <summary>Points at menus that stand in the world, along the forward direction of its object.</summary>
public sealed class TrackedRay : Behaviour
{
    private readonly List<RaycastHit> _hits = [];

    /// <summary>What the ray of a hand meets.</summary>
    /// <param name="Normal">Toward the viewer.</param>
    public readonly record struct Hit(RaycastHit Interface, Vector3 Position, Vector3 Normal)
    {
        public bool IsValid => Interface.IsValid;
    }

    /// <summary>The foremost graphic that the ray meets; not valid when it meets none.</summary>
    public Hit FindHit()
    {
        CanvasHits.Find(new Ray(Transform.Position, Transform.Forward), _hits);
        if (_hits.Count == 0) return default;
        var first = _hits[0];
        _hits.Clear();
        return ScreenSpace.ToWorldPoint(first.Graphic.RectTransform, first.ScreenPosition, first.Camera, out var place)
            ? new Hit(first, place, -first.Graphic.RectTransform.Forward) : default;
    }
}
