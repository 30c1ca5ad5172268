using Zelk.UI;

namespace Zelk.Scenes;

/// <summary>Lets a list be wider than the narrow field that it hangs on, towards the middle of the window.</summary>
public sealed class WiderThanParent : Behaviour
{
    public float width;

    protected override void OnEnable()
    {
        if (Transform is not RectTransform { Parent: RectTransform parent } rect) return;
        var more = Math.Max(width - parent.Rect.width, 0f);
        var isOnRight = parent.RectTransformToScreenSpace().Center.X > Game.ScreenDimensions.X / 2f;
        rect.OffsetMin = rect.OffsetMin with { X = isOnRight ? -more : 0f };
        rect.OffsetMax = rect.OffsetMax with { X = isOnRight ? 0f : more };
    }
}
