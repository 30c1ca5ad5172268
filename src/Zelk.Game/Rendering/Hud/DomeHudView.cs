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

    private readonly record struct Seen(Vector2 Screen, int Layout, bool IsShared, float Zoom);

    public void Layout(DomeHud domeHud)
    {
        _hud = domeHud;
        OnUpdate();
    }

    protected override void OnUpdate()
    {
        if (_hud?.PlayState is not { } playState) return;
        var zoom = GameplayVariables.Instance.GetZoomScale(playState.GetZoomAmount());
        var seen = new Seen(Game.ScreenDimensions, _hud.HudLayout, playState.IsLocalMultiplayer, zoom);
        if (seen == _seen) return;
        _seen = seen;
        var isNarrow = seen.IsShared || seen.Screen.X < seen.Screen.Y;
        var scale = isNarrow ? NarrowScale : 1f;
        var rect = (RectTransform)Transform;
        rect.LocalScale = new Vector3(scale);
        rect.SizeDelta = (seen.IsShared ? SharedSize : GetSize(seen, scale)) / scale;
    }

    private Vector2 GetSize(in Seen seen, float scale)
    {
        var aspect = seen.Screen.X / MathF.Max(seen.Screen.Y, 1f);
        var lens = MainCamera.CalculateFieldOfViewForAspect(GameplayVariables.Instance.camFieldOfView, aspect);
        var up = MathF.Tan(lens * 0.5f * Numbers.DegreesToRadians) / seen.Zoom;
        var distance = 1f / Transform.Parent!.LocalScale.X;
        var height = Unbend(up, distance);
        // Upright layouts are not bent over the player's head, but what stands aside is nearer there, too.
        if (_hud!.LayoutsUsingCylinder.Contains(seen.Layout))
            height = up * (distance - DomeRadius * (1f - MathF.Cos(ReachAtTop * scale / DomeRadius)));
        return 2f * new Vector2(Unbend(up * aspect, distance), height);
    }

    /// <summary>How far from the middle something stands flat that is seen under this slope when it is bent.</summary>
    private static float Unbend(float slope, float distance)
    {
        var beyond = slope * (distance - DomeRadius) / (DomeRadius * MathF.Sqrt(1f + slope * slope));
        return DomeRadius * (MathF.Atan(slope) + MathF.Asin(beyond));
    }
}
