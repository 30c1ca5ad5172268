namespace Brenko.Engine;

/// <summary>
/// Brings all canvases up to date once a frame: layout first, then clipping, then the meshes of what has changed.
/// Nobody registers without a change, so a screen at rest costs nothing here.
/// </summary>
public static class CanvasUpdates
{
    // A layout may mark another one. Two that mark each other for ever must not hold the frame.
    private const int MostPasses = 8;

    private static readonly CanvasQueue Layouts = new();
    private static readonly CanvasQueue Graphics = new();

    static CanvasUpdates() => StaticState.OnReset(static () =>
    {
        Layouts.Clear();
        Graphics.Clear();
        IsRebuildingLayout = false;
        MeshesBuilt = 0;
    });

    public static bool IsRebuildingLayout { get; private set; }

    /// <summary>Meshes that were built since the start: a screen at rest leaves this number alone.</summary>
    public static long MeshesBuilt { get; internal set; }

    public static void RegisterForLayout(ICanvasElement element) => Layouts.Add(element);

    public static void RegisterForGraphics(ICanvasElement element) => Graphics.Add(element);

    /// <summary>Does now what would be done at the end of the frame, for whoever needs sizes at once.</summary>
    public static void ForceUpdateNow()
    {
        Canvas.FitAllToScreen();
        for (var pass = 0; pass < MostPasses && Layouts.Count > 0; pass++) UpdateLayout();
        Canvas.RefreshOrders();
        RectMask.ClipAll();
        Graphics.Run(CanvasPhase.Graphics, CanvasPhase.Graphics);
    }

    private static void UpdateLayout()
    {
        IsRebuildingLayout = true;
        try
        {
            Layouts.Run(CanvasPhase.BeforeLayout, CanvasPhase.AfterLayout);
        }
        finally
        {
            IsRebuildingLayout = false;
        }
    }
}
