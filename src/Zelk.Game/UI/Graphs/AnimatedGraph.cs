namespace Zelk.UI;

/// <summary>Shows samples as a picture that grows in while <see cref="currentTime"/> goes from 0 to 1.</summary>
public abstract class AnimatedGraph : MaskableGraphic
{
    private const float SmallestSample = 0.0001f;

    /// <summary>Between bars, where there is room.</summary>
    public float spacing = 5f;
    public Curve animCurve = Curve.Linear(0f, 0f, 1f, 1f);
    public ColorPalette? colorPaletteToUse;

    /// <summary>For each colour of the graph, which one of the palette.</summary>
    public int[] paletteSelectionRemap = [3, 0, 1, 2];
    public float currentTime;

    [NotStored] public List<float> dataSamples = [];

    /// <summary>How many samples at the end are nothing.</summary>
    [NotStored] public int dataSamplesAtWithZeroValue;

    /// <summary>In place of the graph's own colour, for as many bars as there are.</summary>
    [NotStored] public List<Color32> elementColors = [];

    protected float sum;
    private float _currentRenderingTime = -1f;

    public float AnimationTime => animCurve.Evaluate(currentTime);

    /// <param name="instantComplete">For graphs that move by themselves.</param>
    public virtual void Setup(IReadOnlyList<float> samples, bool instantComplete)
    {
        dataSamples.Clear();
        dataSamples.AddRange(samples);
        dataSamplesAtWithZeroValue = dataSamples.Count - 1 - dataSamples.FindLastIndex(static s => s > SmallestSample);
        sum = 0f;
        foreach (var sample in dataSamples)
            sum += sample;
        SetVerticesDirty();
    }

    public Color GetColorForIndex(int index)
    {
        if (!colorPaletteToUse.IsAlive())
            return Color.White;
        var colors = colorPaletteToUse.Colors;
        return colors.Length == 0 ? Color.Clear : colors[GetPaletteIndex(index).Repeat(colors.Length)];
    }

    public Color GetColorForValue(float value) => GetColorForIndex((int)(value / 10f + 1f));

    protected int GetPaletteIndex(int index) => paletteSelectionRemap.GetClampedElementOrDefault(index);

    protected override void OnUpdate() => RebuildIfMoved();

    protected override void OnAnimated() => RebuildIfMoved();

    private void RebuildIfMoved()
    {
        if (Utils.UpdateValue(ref _currentRenderingTime, currentTime))
            SetVerticesDirty();
    }
}
