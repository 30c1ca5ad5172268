namespace Zelk.Rendering;

public sealed partial class MainCamera
{
    private const float LowestAspect = 8f / 9f;

    static MainCamera() => StaticState.OnReset(static () => (Instance, OnCurrentCameraChanged) = (null, null));

    /// <summary>Another camera shows the game now.</summary>
    public static event Action<Camera?>? OnCurrentCameraChanged;

    /// <summary>Widens the view on narrow screens, so that as much is seen from left to right.</summary>
    /// <param name="fov">From bottom to top, in degrees.</param>
    /// <param name="aspect">Of the picture; none for that of the screen.</param>
    public static float CalculateFieldOfViewForAspect(float fov, float? aspect = null, float? lowestAspect = null)
    {
        var seen = aspect ?? Game.ScreenDimensions.X / Game.ScreenDimensions.Y;
        var lowest = lowestAspect ?? LowestAspect;
        return seen < lowest
            ? 2f * MathF.Atan(lowest / seen * MathF.Tan(fov * 0.5f * Numbers.DegreesToRadians)) * Numbers.RadiansToDegrees
            : fov;
    }
}
