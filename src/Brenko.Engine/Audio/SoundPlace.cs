namespace Brenko.Engine;

/// <summary>How loud something in the scene is for each ear.</summary>
public static class SoundPlace
{
    /// <summary>Nearer than this, nothing gets louder.</summary>
    private const float NearDistance = 1f;

    /// <summary>Left and right, as loud in sum wherever it stands; half as loud at twice the distance.</summary>
    public static Vector2 GetGains(Transform listener, Vector3 position)
    {
        var toSound = listener.PointToLocal(position);
        var distance = toSound.Length();
        var side = distance > 0f ? toSound.X / distance : 0f;
        var (right, left) = MathF.SinCos((side + 1f) * 0.25f * MathF.PI);
        return new Vector2(left, right) * (MathF.Sqrt(2f) / MathF.Max(distance / NearDistance, 1f));
    }
}
