namespace Zelk.Scenes;

/// <summary>Makes a panel as high as the list in it, up to a limit from which on the list scrolls.</summary>
internal sealed class FitsList : Behaviour, ILayoutSelfController
{
    public ZuSelectionListDisplay? display;

    /// <summary>Of everything round the list, and the most of all.</summary>
    public float around, most;

    public void SetLayoutHorizontal() { }

    /// <summary>For who lays the panel out to know where in the list to begin.</summary>
    public void SetLayoutVertical() => Fit();

    protected override void OnEnable() => Fit();

    protected override void OnUpdate() => Fit();

    private void Fit()
    {
        if (!display.IsAlive()) return;
        var height = MathF.Min(around + display.CurrentList.items.Count * display.defaultHeight, most);
        var rect = (RectTransform)Transform;
        if (rect.SizeDelta.Y != height) rect.SizeDelta = rect.SizeDelta with { Y = height };
    }
}
