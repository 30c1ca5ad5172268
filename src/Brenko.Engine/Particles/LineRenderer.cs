/*
 * Holds a resizable list of points and gives the strip base class each one as a world position,
 * with its place along the band from 0 to 1.
 */
namespace Brenko.Engine;

/// <summary>A band through points that somebody sets.</summary>
public sealed class LineRenderer : StripRenderer
{
    [Stored] private List<Vector3> _points = [Vector3.Zero, Vector3.UnitZ];

    /// <summary>Points are places in the world, not in the object's own space.</summary>
    [field: Stored] public bool InWorldSpace { get; set; } = true;

    public int PositionCount
    {
        get => _points.Count;
        // Grows and shrinks at the end, so points that remain keep their index; new ones lie at
        // the origin.
        set
        {
            while (_points.Count > value) _points.RemoveAt(_points.Count - 1);
            while (_points.Count < value) _points.Add(Vector3.Zero);
        }
    }

    public Vector3 GetPosition(int index) => _points[index];

    public void SetPosition(int index, Vector3 position) => _points[index] = position;

    private protected override int PointCount => _points.Count;

    private protected override Vector3 GetPoint(int index) =>
        InWorldSpace ? _points[index] : Transform.PointToWorld(_points[index]);

    /// <summary>
    /// Goes by index, not by distance: the second of five points is at 0.25 however far away it
    /// lies.
    /// </summary>
    private protected override float GetPlace(int index) => index / (float)(_points.Count - 1);
}
