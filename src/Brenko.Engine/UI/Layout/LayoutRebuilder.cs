/*
 * Gathers requests for layout so that a tree is laid out once however often it is marked.
 * MarkForRebuild climbs to the topmost rectangle that layout groups connect, keeps one rebuilder
 * for it in Marked and registers that with CanvasUpdates. Rebuild expects its phases in order:
 * first the mark goes, then the tree is laid out, then the rebuilder returns to Idle.
 * ForceRebuildNow does the layout itself and can be called without any mark.
 */
namespace Brenko.Engine;

/// <summary>
/// Lays out a tree of rectangles: the widths that everybody wants from the leaves up, the widths that they get from the
/// root down, then the same for heights.
/// </summary>
public sealed class LayoutRebuilder : ICanvasElement
{
    private static readonly Dictionary<RectTransform, LayoutRebuilder> Marked = [];
    private static readonly Stack<LayoutRebuilder> Idle = new();

    private RectTransform _root = null!;

    static LayoutRebuilder() => StaticState.OnReset(Marked.Clear);

    private LayoutRebuilder() { }

    Transform ICanvasElement.Transform => _root;

    /// <summary>
    /// Lays out again before the next picture whatever this rectangle's size has a say in: all groups that lie one above
    /// the other from here.
    /// </summary>
    public static void MarkForRebuild(RectTransform? rect)
    {
        if (!rect.IsAlive() || !rect.SceneObject.IsInScene) return;
        // The climb ends at the first parent without an active group. With A over B over C and
        // groups on A and B, marking C gives A; if B has no group, the root stays C.
        var root = rect;
        while (root.Parent is RectTransform parent && HasGroup(parent)) root = parent;
        // With no group above and no controller of its own, nothing would set a size, so nothing
        // is queued.
        if ((root == rect && !HasController(rect)) || Marked.ContainsKey(root)) return;
        var rebuilder = Idle.TryPop(out var idle) ? idle : new LayoutRebuilder();
        rebuilder._root = root;
        Marked.Add(root, rebuilder);
        CanvasUpdates.RegisterForLayout(rebuilder);
    }

    /// <summary>Lays out a tree at once, for whoever needs its sizes now.</summary>
    public static void ForceRebuildNow(RectTransform? rect)
    {
        if (!rect.IsAlive()) return;
        // Widths are finished in the whole tree before heights begin, because a height may depend
        // on the width, as with wrapped text.
        for (var axis = 0; axis < 2; axis++)
        {
            Calculate(rect, axis);
            Control(rect, axis);
        }
    }

    public void Rebuild(CanvasPhase phase)
    {
        // The mark goes before the layout starts, so a change made during it can register the same
        // root again.
        if (phase == CanvasPhase.BeforeLayout) Marked.Remove(_root);
        if (phase == CanvasPhase.Layout) ForceRebuildNow(_root);
        if (phase == CanvasPhase.AfterLayout) Idle.Push(this);
    }

    private static void Calculate(RectTransform rect, int axis)
    {
        if (!rect.SceneObject.ActiveInHierarchy) return;
        // Children come first, so that a group finds their sizes ready when it works out its own.
        for (var i = 0; i < rect.ChildCount; i++)
            if (rect.GetChild(i) is RectTransform child) Calculate(child, axis);
        var components = rect.SceneObject.Components;
        for (var i = 0; i < components.Count; i++)
        {
            if (components[i] is not ILayoutElement element || components[i] is Behaviour { IsActiveAndEnabled: false }) continue;
            if (axis == 0) element.CalculateLayoutInputHorizontal();
            else element.CalculateLayoutInputVertical();
        }
    }

    private static void Control(RectTransform rect, int axis)
    {
        if (!rect.SceneObject.ActiveInHierarchy) return;
        // Controllers that size their own rectangle run before those that place children, which
        // need the final size. Only then are the children's own controllers run.
        Control(rect, axis, ownRect: true);
        Control(rect, axis, ownRect: false);
        for (var i = 0; i < rect.ChildCount; i++)
            if (rect.GetChild(i) is RectTransform child) Control(child, axis);
    }

    private static void Control(RectTransform rect, int axis, bool ownRect)
    {
        var components = rect.SceneObject.Components;
        for (var i = 0; i < components.Count; i++)
        {
            if (components[i] is not ILayoutController controller || components[i] is Behaviour { IsActiveAndEnabled: false }) continue;
            if (controller is ILayoutSelfController != ownRect) continue;
            if (axis == 0) controller.SetLayoutHorizontal();
            else controller.SetLayoutVertical();
        }
    }

    private static bool HasGroup(RectTransform rect)
    {
        var components = rect.SceneObject.Components;
        for (var i = 0; i < components.Count; i++)
            if (components[i] is ILayoutGroup and not Behaviour { IsActiveAndEnabled: false }) return true;
        return false;
    }

    private static bool HasController(RectTransform rect)
    {
        var components = rect.SceneObject.Components;
        for (var i = 0; i < components.Count; i++)
            if (components[i] is ILayoutController and not Behaviour { IsActiveAndEnabled: false }) return true;
        return false;
    }
}
