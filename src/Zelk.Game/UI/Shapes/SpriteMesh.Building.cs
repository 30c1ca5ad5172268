/*
 * Builds the sprite's grid in two stages, each with a record of what it was last built for.
 * UpdateMesh is the way in: CreateMeshData makes arrays, indices and mesh when the mesh is gone or
 * the divisions differ, then FillMesh writes positions, UVs and colours when the look differs. A
 * new grid clears the remembered look, because its arrays start out zeroed and have to be filled
 * again.
 */
namespace Zelk.UI;

public partial class SpriteMesh
{
    /// <summary>Shaders may move the corners far away before any camera may take the mesh for out of sight.</summary>
    private const float BoundsGrowth = 1000f;

    private Mesh? _dynamicMesh;
    private Vector3[] _positions = [];
    private Vector4[] _uvs = [];
    private Color[] _colors = [];
    private BuiltForDimensions _builtForDimensions;
    private BuiltForDynamicProperties _builtForDynamicProperties;

    /// <summary>A grid of quads, numbered row by row.</summary>
    public readonly record struct BuiltForDimensions(int XDivisions, int YDivisions)
    {
        public int QuadCount => XDivisions * YDivisions;

        /// <summary>
        /// Neighbouring quads share corners, so a grid of 2 by 1 quads has 3 * 2 = 6 vertices, not
        /// 8.
        /// </summary>
        public int VertexCount => (XDivisions + 1) * (YDivisions + 1);

        public int GetIndex(int column, int row) => row * (XDivisions + 1) + column;

        /// <summary>
        /// Remainder and whole-number division undo GetIndex. In a 2 by 1 grid vertex 4 is column
        /// 1, row 1, which gives (0.5, 1). Both divisions must be at least 1, which UpdateMesh sees
        /// to.
        /// </summary>
        public Vector2 GetNormalizedPositionForVertex(int vertex) =>
            new((float)(vertex % (XDivisions + 1)) / XDivisions, (float)(vertex / (XDivisions + 1)) / YDivisions);

        /// <summary>Its four corners, named by column and row.</summary>
        public void GetQuadIndices(int quad, out int v00, out int v01, out int v10, out int v11)
        {
            // Quads are counted XDivisions to a row, vertices one more. In a 2 by 1 grid quad 1
            // gets v00 = 1, v01 = 4, v10 = 2 and v11 = 5.
            var (row, column) = Math.DivRem(quad, XDivisions);
            (v00, v01) = (GetIndex(column, row), GetIndex(column, row + 1));
            (v10, v11) = (v00 + 1, v01 + 1);
        }
    }

    /// <summary>All that the corners follow from.</summary>
    public readonly record struct BuiltForDynamicProperties(Sprite? Sprite, Rect Rect, Vector4 SpriteUvs, Color32 Color)
    {
        public Bounds Bounds => new(new Vector3(Rect.Center, 0f), new Vector3(Rect.Size, 0f));

        /// <summary>
        /// SpriteUvs holds the lower corner in X and Y and the upper one in Z and W; the place,
        /// from 0 to 1, blends between them.
        /// </summary>
        public (Vector3 Position, Vector4 Uv) GetVertData(Vector2 place) => (
            new Vector3(Rect.Min + place * Rect.Size, 0f),
            new Vector4(
                SpriteUvs.X + (SpriteUvs.Z - SpriteUvs.X) * place.X, SpriteUvs.Y + (SpriteUvs.W - SpriteUvs.Y) * place.Y, 0f, 0f));
    }

    public void UpdateMesh()
    {
        var isHidden = disableIfNoAlpha && colorTint.a <= 0f;
        if (_meshRenderer.IsAlive())
            _meshRenderer.Enabled = !isHidden;
        // A hidden mesh keeps its old records, so whatever changed meanwhile is noticed at the
        // first update after it shows again.
        if (isHidden)
            return;
        var dimensions = new BuiltForDimensions(Math.Max(xDivisions, 1), Math.Max(yDivisions, 1));
        if (!_dynamicMesh.IsAlive() || _builtForDimensions != dimensions)
            CreateMeshData(dimensions);
        if (Utils.UpdateValue(ref _builtForDynamicProperties, GetDynamicProperties()) && _meshRenderer.IsAlive())
            FillMesh(_builtForDynamicProperties);
    }

    private BuiltForDynamicProperties GetDynamicProperties()
    {
        var color = (Color32)colorTint;
        color.ApplyColorPaletteIndex(this.GetGlobalPalettePixelPos());
        // Without a sprite, the upper left corner of the white texture.
        var uv = sprite.Alive()?.Uv ?? new Rect(0f, 1f, 0f, 0f);
        // The window is a share of the sprite's own area: for a sprite from 0.5 to 1 in the
        // texture, a window from 0 to 0.5 gives 0.5 to 0.75.
        Vector2 from = uv.Min + uv.Size * minUV, to = uv.Min + uv.Size * maxUV;
        return new BuiltForDynamicProperties(sprite, RectTransform.Rect, new Vector4(from.X, from.Y, to.X, to.Y), color);
    }

    private void FillMesh(BuiltForDynamicProperties look)
    {
        // Such a shader gets the area through the material, so the vertices must run from 0 to 1
        // or it would be applied twice. Only the parameter is changed; the remembered look keeps
        // the real UVs for the next comparison.
        if (_meshRenderer!.SharedMaterial.Alive()?.Has(MainTexUvs) == true)
        {
            SetMaterialVector(MainTexUvs, look.SpriteUvs);
            look = look with { SpriteUvs = new Vector4(0f, 0f, 1f, 1f) };
        }

        for (var i = 0; i < _positions.Length; i++)
            (_positions[i], _uvs[i]) = look.GetVertData(_builtForDimensions.GetNormalizedPositionForVertex(i));
        Array.Fill(_colors, look.Color);
        SetMaterialTexture(MainTex, sprite.Alive()?.Texture ?? Texture.White);
        _dynamicMesh!.SetVertices(_positions).SetUvs(0, _uvs).SetColors(_colors);
        _dynamicMesh.Bounds = new Bounds(look.Bounds.center, look.Bounds.Size + new Vector3(BoundsGrowth));
    }

    private void CreateMeshData(BuiltForDimensions dimensions)
    {
        (_builtForDimensions, _builtForDynamicProperties) = (dimensions, default);
        _positions = new Vector3[dimensions.VertexCount];
        _uvs = new Vector4[dimensions.VertexCount];
        _colors = new Color[dimensions.VertexCount];
        var indices = new List<int>(dimensions.QuadCount * 6);
        for (var quad = 0; quad < dimensions.QuadCount; quad++)
        {
            dimensions.GetQuadIndices(quad, out var v00, out var v01, out var v10, out var v11);
            indices.AddQuad(v00, v01, v10, v11);
        }

        // A living mesh is used again. Its vertices are all at zero here, only to give the indices
        // something to refer to.
        _dynamicMesh = _dynamicMesh.Alive() ?? new Mesh { Name = "Sprite" };
        _dynamicMesh.SetVertices(_positions).SetIndices(indices.ToArray());
        Get<MeshFilter>().SetSharedMesh(_dynamicMesh);
    }
}
