namespace Zelk.Rendering;

/// <summary>
/// As large as what the player sees of the dome: what hangs on its edges stays in the window, whatever shape that has.
/// The dome stands one unit before the eye.
/// </summary>
public sealed class DomeHudView : Behaviour, IDomeHudLayout
{
    /// <summary>As in the shader that bends the display.</summary>
    private const float DomeRadius = 1100f;

    /// <summary>Of an upright window, in which all is larger; each of several players has about as much.</summary>
    private const float NarrowScale = 1.2f;

    /// <summary>How far from the middle things stand at the upper edge.</summary>
    private const float ReachAtTop = 135f;
    private static readonly Vector2 SharedSize = new(384f, 424f);

    [NotStored] private DomeHud? _hud;
    [NotStored] private Seen? _seen;

    /// <param name="Zoom">How much larger all is drawn by the player's wish.</param>
    /// <param name="Lift">And how much higher, in halves of the window.</param>
    private readonly record struct Seen(Vector2 Screen, int Layout, bool IsShared, float Zoom, float Lift);

    public void Layout(DomeHud domeHud)
    {
        _hud = domeHud;
        OnUpdate();
    }

    protected override void OnUpdate()
    {
        if (_hud?.PlayState is not { } playState) return;
        var (tuning, zoom) = (GameplayVariables.Instance, playState.GetZoomAmount());
        var seen = new Seen(Game.ScreenDimensions, _hud.HudLayout, playState.IsLocalMultiplayer,
            tuning.GetZoomScale(zoom), tuning.camProjectionOffset.Y * zoom);
        if (seen == _seen) return;
        _seen = seen;
        var isNarrow = seen.IsShared || seen.Screen.X < seen.Screen.Y;
        // The player wants the track nearer, not this.
        var scale = (isNarrow ? NarrowScale : 1f) / seen.Zoom;
        var rect = (RectTransform)Transform;
        rect.LocalScale = new Vector3(scale);
        var (size, middle) = seen.IsShared ? (SharedSize, 0f) : GetView(seen, scale);
        (rect.SizeDelta, rect.AnchoredPosition) = (size / scale, new Vector2(0f, middle));
    }

    /// <returns>How large it is, and how high its middle lies.</returns>
    private (Vector2 Size, float Middle) GetView(in Seen seen, float scale)
    {
        var aspect = seen.Screen.X / MathF.Max(seen.Screen.Y, 1f);
        var lens = MainCamera.CalculateFieldOfViewForAspect(GameplayVariables.Instance.camFieldOfView, aspect);
        var half = MathF.Tan(lens * 0.5f * MathUtils.DegreesToRadians);
        var distance = 1f / Transform.Parent!.Get<DomeHudPlace>()!.SizeInWindow;
        var isUpright = _hud!.LayoutsUsingCylinder.Contains(seen.Layout);
        var (top, bottom) = (GetReach(half * (1f / seen.Zoom - seen.Lift)), GetReach(half * (1f / seen.Zoom + seen.Lift)));
        return (new Vector2(2f * Unbend(half * aspect / seen.Zoom, distance), top + bottom), (top - bottom) * 0.5f);

        // Upright layouts are not bent over the player's head, but what stands aside is nearer there, too.
        float GetReach(float slope) => isUpright
            ? slope * (distance - DomeRadius * (1f - MathF.Cos(ReachAtTop * scale / DomeRadius)))
            : Unbend(slope, distance);
    }

    /// <summary>How far from the middle something stands flat that is seen under this slope when it is bent.</summary>
    private static float Unbend(float slope, float distance)
    {
        var beyond = slope * (distance - DomeRadius) / (DomeRadius * MathF.Sqrt(1f + slope * slope));
        return DomeRadius * (MathF.Atan(slope) + MathF.Asin(beyond));
    }
}
