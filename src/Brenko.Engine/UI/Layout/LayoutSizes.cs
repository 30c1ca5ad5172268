/*
 * Answers what size a rectangle asks for by reading its active ILayoutElement components. The
 * three public methods all go through Find, which lets the highest priority decide; nothing is
 * cached, so each call reads the components again.
 */
namespace Brenko.Engine;

/// <summary>How large an object wants to be, from all its components together. Axis 0 is the width, 1 the height.</summary>
public static class LayoutSizes
{
    public static float Min(RectTransform rect, int axis) => Find(rect, axis, Wish.Min);

    /// <summary>
    /// Never below the minimum: a minimum of 50 and a preferred size of 30 give 50.
    /// </summary>
    public static float Preferred(RectTransform rect, int axis) =>
        MathF.Max(Find(rect, axis, Wish.Min), Find(rect, axis, Wish.Preferred));

    public static float Flexible(RectTransform rect, int axis) => Find(rect, axis, Wish.Flexible);

    private enum Wish { Min, Preferred, Flexible }

    private static float Find(RectTransform rect, int axis, Wish wish)
    {
        // With no usable answer the result stays 0.
        var (best, priority) = (0f, int.MinValue);
        var components = rect.SceneObject.Components;
        for (var i = 0; i < components.Count; i++)
        {
            if (components[i] is not ILayoutElement element || components[i] is Behaviour { IsActiveAndEnabled: false }) continue;
            if (element.LayoutPriority < priority) continue;
            var value = Read(element, axis, wish);
            // A negative value means no opinion and leaves the priority as it was. Priority 0 with
            // 10 and 30 gives 30, even if priority 1 says -1; if priority 1 says 20, the result is
            // 20.
            if (value < 0f) continue;
            best = element.LayoutPriority > priority ? value : MathF.Max(best, value);
            priority = element.LayoutPriority;
        }
        return best;
    }

    private static float Read(ILayoutElement element, int axis, Wish wish) => (axis, wish) switch
    {
        (0, Wish.Min) => element.MinWidth,
        (0, Wish.Preferred) => element.PreferredWidth,
        (0, _) => element.FlexibleWidth,
        (_, Wish.Min) => element.MinHeight,
        (_, Wish.Preferred) => element.PreferredHeight,
        _ => element.FlexibleHeight,
    };
}
