namespace Zelk.Rendering;

/// <summary>While one of these is seen, a soft copy of the picture is there for the interface.</summary>
public sealed class GrabFrameConstantly : Component
{
    private static readonly List<GrabFrameConstantly> s_active = [];

    static GrabFrameConstantly() => StaticState.OnReset(s_active.Clear);

    public static bool IsAnySeen
    {
        get
        {
            foreach (var part in s_active)
                if (CanvasGroup.FindAbove(part.Transform) is not { } group || group.GetInheritedAlpha() > 0f) return true;
            return false;
        }
    }

    protected override void OnEnable() => s_active.Add(this);

    protected override void OnDisable() => s_active.Remove(this);
}
