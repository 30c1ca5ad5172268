/*
 * Encodes a text as a QR code and draws each dark module as a quad of its own. Setting Payload or
 * enabling the graphic leads to UpdateIfNeeded, which has GenerateCode fill _code and then marks
 * the graphic for building; OnPopulateMesh only reads _code. _generatedForPayload remembers which
 * text _code belongs to, so that the encoding runs once per change.
 */
using Net.Codecrete.QrCodeGenerator;

namespace Zelk.UI;

/// <summary>Shows a link as a code for phones, made of round dots.</summary>
public class QRCodeDisplay : PaletteGraphic
{
    /// <summary>Smaller codes look lost, and are no easier to read.</summary>
    private const int SmallestVersion = 5;
    private const float HalfDot = 0.5f;

    /// <summary>A link always looks the same, in every build and on every machine.</summary>
    private const int Pattern = 2;

    /// <summary>Shown while there is a link.</summary>
    public SceneObject[] enableWithCode = [];

    [Stored] private string? _payload;
    [NotStored] private string? _generatedForPayload;
    [NotStored] private QrCode? _code;

    public string? Payload
    {
        get => _payload;
        set
        {
            _payload = value;
            UpdateIfNeeded();
        }
    }

    public override Material? DefaultMaterial => GraphicsSystem.Settings?.slantedRectangleMaterial;

    /// <summary>Of each side; 0 without a code.</summary>
    public int ModuleCount => _code?.Size ?? 0;

    /// <summary>From the upper left corner.</summary>
    public bool IsDark(int x, int y) => _code?.GetModule(x, y) == true;

    public void UpdateIfNeeded()
    {
        // While the graphic is inactive a new payload is only kept; OnEnable calls this again and
        // catches up.
        if (!IsActiveAndEnabled || _payload == _generatedForPayload) return;
        GenerateCode();
        SetVerticesDirty();
        SetMaterialDirty();
    }

    public void OpenLink() => PlayerServiceManager.Instance?.OpenURL(_payload ?? "", preferExternal: true);

    protected override void OnEnable()
    {
        base.OnEnable();
        // Needed apart from UpdateIfNeeded, which returns early when the payload is the one
        // already encoded.
        ShowWithCode();
        UpdateIfNeeded();
    }

    protected override void OnPopulateMesh(MeshBuilder mesh)
    {
        // Comes before the null check, so that losing the code also removes its dots.
        mesh.Clear();
        if (_code == null) return;
        var rect = GetPixelAdjustedRect();
        var side = MathF.Min(rect.width, rect.height);
        // The code is a centred square. In a rectangle of 370 by 500 a code of 37 modules gets
        // cells of 10, with 65 left free above and below.
        var (corner, cell) = (rect.Center - new Vector2(side / 2f), side / _code.Size);
        var vertex = MakeVertex();
        vertex.uv2 = new Vector4(0f, HalfDot, HalfDot, 0f);
        // Modules count rows from the top but the mesh goes upwards, hence the flip: of 37 rows,
        // row 0 is drawn at height 36.
        for (var x = 0; x < _code.Size; x++)
            for (var y = 0; y < _code.Size; y++)
                if (_code.GetModule(x, y)) AddDot(mesh, vertex, corner + new Vector2(x, _code.Size - 1 - y) * cell, cell);
    }

    private static void AddDot(MeshBuilder mesh, in UiVertex vertex, Vector2 corner, float size)
    {
        var first = mesh.VertexCount;
        Add(mesh, vertex, 0f, 0f);
        Add(mesh, vertex, 0f, 1f);
        Add(mesh, vertex, 1f, 1f);
        Add(mesh, vertex, 1f, 0f);
        mesh.AddTriangle(first, first + 1, first + 2);
        mesh.AddTriangle(first + 2, first + 3, first);

        void Add(MeshBuilder into, in UiVertex template, float x, float y) => into.AddVertex(template.WithPositionAndUV(
            new Vector3(corner.X + x * size, corner.Y + y * size, 0f), new Vector4(x - HalfDot, y - HalfDot, 0f, 0f)));
    }

    private void GenerateCode()
    {
        (_generatedForPayload, _code) = (_payload, null);
        // Goes by the payload and not by _code, so it can run before the encoding.
        ShowWithCode();
        if (_payload.IsNullOrEmpty()) return;
        try
        {
            _code = QrCode.EncodeTextAdvanced(
                _payload!, QrCode.Ecc.Medium, minVersion: SmallestVersion, encodingInfo: new EncodingInfo { ForcedDataMask = Pattern });
        }
        catch (DataTooLongException)
        {
            // _code stays null, so nothing is drawn. The payload already counts as done, so the
            // same link is not tried again at each call.
            Log.Warning("A link is too long for a code.");
        }
    }

    private void ShowWithCode()
    {
        foreach (var o in enableWithCode) o.Alive()?.SetActiveIfNeeded(_payload.IsNotNullOrEmpty());
    }
}
