namespace Zelk.UI;

/// <summary>On the root of an object that does not fill its place in the shared texture: says which part of it does.</summary>
public sealed class RenderedSceneObjectSettings : Behaviour
{
    private const float Tiny = 0.001f;

    /// <summary>Between 0 and 1 it leaves out the border all round.</summary>
    public float tightBorderScale;

    /// <summary>In shares of the place.</summary>
    public Rect tightPacking = new(0f, 0f, 1f, 1f);

    public Rect GetTightPart(Rect place)
    {
        var tight = place;
        if (MathF.Abs(tightPacking.width) > Tiny || MathF.Abs(tightPacking.height) > Tiny)
        {
            Vector2 from = Clamp(tightPacking.xMin, tightPacking.yMin), to = Clamp(tightPacking.xMax, tightPacking.yMax);
            tight = new Rect(place.x + from.X * place.width, place.y + from.Y * place.height, (to.X - from.X) * place.width, (to.Y - from.Y) * place.height);
        }
        if (tightBorderScale is <= 0f or >= 1f) return tight;
        var size = tight.Size * tightBorderScale;
        return new Rect(tight.Center - size / 2f, size);

        static Vector2 Clamp(float x, float y) => new(x.Clamp01(), y.Clamp01());
    }
}
