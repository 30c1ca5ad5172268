namespace Brenko.Engine;

/// <summary>The order in which a canvas draws: depth first, so that children lie over their parents.</summary>
public sealed partial class Canvas
{
    private static int _orderVersion;

    private readonly List<CanvasRenderer> _renderers = [];
    private int _orderedForTree = -1, _orderedForVersion = -1;

    /// <summary>From back to front.</summary>
    internal List<CanvasRenderer> Renderers
    {
        get
        {
            if (_orderedForTree == RectTransform.TreeVersion && _orderedForVersion == _orderVersion) return _renderers;
            _orderedForTree = RectTransform.TreeVersion;
            _orderedForVersion = _orderVersion;
            _renderers.Clear();
            if (IsActiveAndEnabled && Drawer == this) Collect(Transform, CanvasGroup.FindAbove(Transform));
            foreach (var renderer in _renderers) renderer.Graphic?.OnOrderChanged();
            OrderChanges++;
            return _renderers;
        }
    }

    /// <summary>Grows with every new order.</summary>
    internal int OrderChanges { get; private set; }

    /// <summary>Below zero when the first one is drawn before the second.</summary>
    internal static int CompareOrder(Canvas a, Canvas b)
    {
        var flat = (a.Mode == CanvasMode.Overlay).CompareTo(b.Mode == CanvasMode.Overlay);
        if (flat != 0) return flat;
        var layer = a.SortingLayer.CompareTo(b.SortingLayer);
        if (layer != 0) return layer;
        var order = a.SortingOrder.CompareTo(b.SortingOrder);
        return order != 0 ? order : -a.DistanceToCamera().CompareTo(b.DistanceToCamera());
    }

    /// <summary>Something that canvases draw or group by was enabled or disabled.</summary>
    internal static void MarkOrderChanged() => _orderVersion++;

    /// <summary>Lets every graphic know the canvas and the mask that it lies below now.</summary>
    internal static void RefreshOrders()
    {
        for (var i = 0; i < ActiveCanvases.Count; i++) _ = ActiveCanvases[i].Renderers;
    }

    private float DistanceToCamera() =>
        EventCamera is { } camera ? Vector3.Dot(Transform.Position - camera.Transform.Position, camera.Transform.Forward) : 0f;

    private void Collect(Transform at, CanvasGroup? group)
    {
        var o = at.SceneObject;
        if (!o.ActiveInHierarchy) return;
        if (at != Transform && o.Get<Canvas>() is { IsActiveAndEnabled: true, _overrideSorting: true }) return;
        if (o.Get<CanvasGroup>() is { IsActiveAndEnabled: true } own) group = own;
        if (o.Get<CanvasRenderer>() is { } renderer)
        {
            renderer.Group = group;
            _renderers.Add(renderer);
        }
        for (var i = 0; i < at.ChildCount; i++) Collect(at.GetChild(i), group);
    }
}
