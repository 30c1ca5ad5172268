namespace Brenko.Engine;

/// <summary>
/// Where graphics are drawn. A canvas below another one belongs to its picture, unless it has an order of its own.
/// </summary>
public sealed partial class Canvas : UIBehaviour
{
    [Stored] private CanvasMode _mode;
    [Stored] private Camera? _worldCamera;
    [Stored] private float _planeDistance = 100f;
    [Stored] private int _sortingLayer;
    [Stored] private int _sortingOrder;
    [Stored] private bool _overrideSorting;

    private static readonly List<Canvas> ActiveCanvases = [];

    static Canvas()
    {
        Hook();
        StaticState.OnReset(static () =>
        {
            ActiveCanvases.Clear();
            Hook();
        });

        static void Hook()
        {
            FrameLoop.Add(FramePhase.Canvases, CanvasUpdates.ForceUpdateNow);
            FrameLoop.Add(FramePhase.Canvases, UpdatePictures);
        }
    }

    public CanvasMode Mode
    {
        get => Root._mode;
        set
        {
            _mode = value;
            FitToScreen();
        }
    }

    /// <summary>The camera whose view a canvas fills, or through which one in the world is touched.</summary>
    public Camera? WorldCamera
    {
        get => Root._worldCamera.Alive();
        set
        {
            _worldCamera = value;
            FitToScreen();
        }
    }

    /// <summary>The camera that maps between screen and canvas. None for overlays, where both are the same.</summary>
    public Camera? EventCamera => Mode == CanvasMode.Overlay ? null : WorldCamera ?? Camera.Main;

    public float PlaneDistance
    {
        get => _planeDistance;
        set
        {
            _planeDistance = value;
            FitToScreen();
        }
    }

    /// <summary>Layers are drawn one after the other; within one, <see cref="SortingOrder"/> decides.</summary>
    public int SortingLayer
    {
        get => Drawer._sortingLayer;
        set => _sortingLayer = value;
    }

    public int SortingOrder
    {
        get => Drawer._sortingOrder;
        set => _sortingOrder = value;
    }

    /// <summary>Lifts a canvas out of the order of the one above it: a list that opens over everything else.</summary>
    public bool OverrideSorting
    {
        get => _overrideSorting;
        set
        {
            _overrideSorting = value;
            MarkOrderChanged();
        }
    }

    public bool IsRoot => FindAbove() is null;

    /// <summary>The outermost canvas, which may be this one.</summary>
    public Canvas Root
    {
        get
        {
            var root = this;
            while (root.FindAbove() is { } above) root = above;
            return root;
        }
    }

    /// <summary>Enabled canvases that draw, in the order in which they were enabled.</summary>
    internal static IReadOnlyList<Canvas> All => ActiveCanvases;

    /// <summary>The canvas in whose order this one's graphics are drawn.</summary>
    internal Canvas Drawer => _overrideSorting || FindAbove() is not { } above ? this : above.Drawer;

    protected internal override void OnEnable()
    {
        ActiveCanvases.Add(this);
        MarkOrderChanged();
        FitToScreen();
    }

    protected internal override void OnDisable()
    {
        ActiveCanvases.Remove(this);
        HideBatches();
        MarkOrderChanged();
    }

    protected internal override void OnDestroy() => _painter?.Release();

    protected internal override void OnParentChanged() => FitToScreen();

    private Canvas? FindAbove() => Transform.Parent?.SceneObject.FindInAncestors<Canvas>();
}
