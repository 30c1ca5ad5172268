using System.Runtime.InteropServices;

namespace Zelk.UI;

/// <summary>
/// Several values around a middle. Those that are 0 are left out, and the others share the circle; every change glides.
/// Of fewer than three there would be no shape, so that some stay although they are 0.
/// </summary>
public sealed partial class RadarGraph : Behaviour
{
    private const float Smallest = 0.001f;
    private const int FewestAxes = 3;

    private static readonly int BaseColor = ShaderIds.Of("_BaseColor");

    /// <summary>Half the width of a line in the middle, as a share of the size.</summary>
    public float lineThickness = 0.1f;

    /// <summary>From the middle to a corner.</summary>
    public float size = 1f;

    /// <summary>How far the parts lie before each other.</summary>
    public float zOffset = -0.01f;

    /// <summary>The share of the way that is left after 1/60 s.</summary>
    public float changeRate = 0.8f;
    public ColorPalette? colorPalette;
    public int backingColorIndex, graphColorIndex, lineColorIndex;
    public Material? backingMaterial, graphMaterial, lineMaterial;

    [NotStored] private float[] graphValues = [0.5f, 1f, 1f, 0.8f, 0.5f];
    private readonly List<float> valuesToDisplay = [];
    [NotStored] private bool[] _isAxis = [];
    [NotStored] private float[] animatedValues = [];
    [NotStored] private Vector3[] verts = [];
    [NotStored] private Mesh? _mesh;
    [NotStored] private Material?[] materials = [];
    [NotStored] private int lastGraphLength = -1;

    /// <summary>The outer end of each line as it is drawn now, and where it goes.</summary>
    [field: NotStored] public Vector3[] cornerPoints { get; private set; } = [];

    [field: NotStored] public Vector3[] cornerPointsFinal { get; private set; } = [];

    public IReadOnlyList<float> Values => graphValues;

    /// <param name="values">From 0 to 1. The graph keeps the array.</param>
    public void SetValues(float[] values)
    {
        graphValues = values;
        valuesToDisplay.Clear();
        if (_isAxis.Length != values.Length) _isAxis = new bool[values.Length];
        var count = values.Count(static value => MathF.Abs(value) > Smallest);
        var missing = count == 0 ? 0 : FewestAxes - count;
        for (var i = 0; i < values.Length; i++)
        {
            _isAxis[i] = MathF.Abs(values[i]) > Smallest || missing-- > 0;
            if (_isAxis[i]) valuesToDisplay.Add(values[i]);
        }
        if (lastGraphLength != values.Length) GenerateMesh();
    }

    /// <summary>Whether the value has a line of its own.</summary>
    public bool IsAxis(int index) => _isAxis.GetElementOrDefault(index);

    public void SetColors()
    {
        if (colorPalette.Alive() is not { Colors.Length: > 0 } palette || materials.Length == 0) return;
        Show(0, backingColorIndex);
        Show(1, graphColorIndex);
        Show(2, lineColorIndex);

        void Show(int part, int index) =>
            materials[part].Alive()?.SetColor(BaseColor, palette.Colors[index.Clamp(0, palette.Colors.Length - 1)]);
    }

    protected override void OnStart()
    {
        if (lastGraphLength == -1) SetValues(new float[5]);
    }

    protected override void OnUpdate()
    {
        if (!_mesh.IsAlive()) return;
        var rest = MathF.Pow(changeRate, Clock.UnscaledDelta * 60f).Clamp01();
        var count = graphValues.Length;
        var shown = -1;
        for (var i = 0; i < count; i++)
        {
            // One that is left out takes the place of the one before it.
            if (_isAxis[i]) shown++;
            MoveAxis(i, shown, rest);
        }
        _mesh.SetVertices(verts);
        SetColors();
    }

    protected override void OnDestroy()
    {
        foreach (var material in materials) Destroy(material);
        materials = [];
        Destroy(_mesh);
    }

    private void MoveAxis(int i, int shown, float rest)
    {
        var count = graphValues.Length;
        var angle = shown / (float)(valuesToDisplay.Count >= 2 ? valuesToDisplay.Count : 1) * 2f * MathF.PI;
        var way = new Vector3(MathF.Sin(angle), MathF.Cos(angle), 0f);
        var wanted = shown >= 0 && shown < valuesToDisplay.Count ? valuesToDisplay[shown] : 0f;
        var value = animatedValues[i] = (wanted + rest * (animatedValues[i] - wanted)).Clamp01();
        verts[count + 1 + i] = way * (size * value) + new Vector3(0f, 0f, zOffset);

        cornerPointsFinal[i] = way * size;
        cornerPoints[i] = Vector3.Lerp(cornerPointsFinal[i], cornerPoints[i], rest);
        verts[i] = Vector3.Lerp(cornerPointsFinal[i], verts[i], rest) with { Z = 0f };
        var line = new Vector3(0f, 0f, 3f * zOffset);
        Ease(ref verts[2 * count + 2 + i], way * (-lineThickness * size) + line);
        Ease(ref verts[3 * count + 3 + i], way * size + line);

        void Ease(ref Vector3 point, Vector3 target) => point = Vector3.Lerp(target, point, rest);
    }
}
