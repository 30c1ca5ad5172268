/*
 * Draws the remembered hits and their average as quads in one mesh. OnLateUpdate calls DrawMarks
 * after it has recorded new hits and moved _smoothedState and _smoothedAverage, which decide how
 * fresh the marks look and where the average stands. DrawMarks makes the mesh if there is none,
 * lets AddQuad fill the shared arrays from the front, and hands them over with as many indices as
 * were used. OnDestroy gets rid of the mesh through DisposeMeshData.
 */
namespace Zelk.Rendering;

/// <summary>The marks, built anew every frame into arrays that are made once.</summary>
public sealed partial class HudTimingAccuracyBar
{
    private static readonly int MainTex = ShaderIds.Of("_MainTex");

    private Mesh? _dynamicMesh;
    private Vector3[] _meshVertexData = [];
    private Vector4[] _meshUvData = [];
    private Color[] _meshColorData = [];
    private int[] _meshIndexData = [];

    /// <summary>Room for the average's two marks, and two to spare.</summary>
    private int QuadCount => maxNotesDisplayed + 4;

    private void CreateMeshData()
    {
        DisposeMeshData();
        _dynamicMesh = new Mesh { Name = "Hits" };
        _meshVertexData = new Vector3[QuadCount * 4];
        _meshUvData = new Vector4[QuadCount * 4];
        _meshColorData = new Color[QuadCount * 4];
        _meshIndexData = new int[QuadCount * 6];
        for (var quad = 0; quad < QuadCount; quad++)
        {
            var first = quad * 4;
            // Two triangles over the corners in the order AddQuad writes them: lower left, lower
            // right, upper left, upper right. Quad 1 gets 4, 5, 6, 6, 5, 7. This depends on the
            // quad's number alone, so it is done once per mesh.
            ReadOnlySpan<int> corners = [first, first + 1, first + 2, first + 2, first + 1, first + 3];
            corners.CopyTo(_meshIndexData.AsSpan(quad * 6));
        }
        Get<MeshRenderer>()?.Material.SetTexture(MainTex, sprite.Alive()?.Texture ?? Texture.White);
        Get<MeshFilter>().SetSharedMesh(_dynamicMesh);
    }

    private void DisposeMeshData()
    {
        DestroyNow(_dynamicMesh);
        _dynamicMesh = null;
    }

    private void DrawMarks(Rect bar)
    {
        if (!_dynamicMesh.IsAlive()) CreateMeshData();
        // Without a sprite the size is zero, so the corners share one point of the white texture.
        var uv = sprite.Alive()?.Uv ?? new Rect(0f, 1f, 0f, 0f);
        var color = (Color32)colorTint;
        color.ApplyColorPaletteIndex(this.GetGlobalPalettePixelPos());
        var quad = 0;
        var hits = _previousHitStates.ActiveRange;
        for (var i = hits.max - 1; i >= hits.min; i--)
        {
            // A mark just added starts near 1, unseen, and comes to 0 as _smoothedState catches
            // up. Older ones are negative and measured against maxNotesDisplayed: with 30, the
            // fourth newest settles at -0.1 and is 0.9 fresh.
            var age = (float)(i + 1 - _smoothedState);
            if (age < 0f) age /= maxNotesDisplayed;
            var fresh = 1f - MathF.Min(MathF.Abs(age), 1f);
            // Full height when fresh, half from 0.75 downwards; 0.9 gives 0.8 of the bar's height.
            var height = bar.height * 0.5f * (1f + ((fresh - 0.75f) * 4f).Clamp01());
            var alpha = (byte)MathF.Round(color.a * fresh.Clamp01());
            var center = new Vector2(GetPlace(bar, _previousHitStates[i].offset), bar.Center.Y);
            var faded = new Color32(color.r, color.g, color.b, alpha);
            AddQuad(ref quad, center, new(displayedNoteWidth, height), faded, uv);
        }

        var average = GetPlace(bar, _smoothedAverage);
        var size = new Vector2(displayedNoteWidth * 2f, bar.height * 0.5f);
        var half = uv.height * 0.5f;
        // The average's marks are centred on the bar's lower and upper edge, each with that half
        // of the sprite.
        AddQuad(ref quad, new(average, bar.yMin), size, color, new Rect(uv.x, uv.y, uv.width, half));
        AddQuad(ref quad, new(average, bar.yMax), size, color, new Rect(uv.x, uv.y + half, uv.width, half));

        // Quads left from earlier frames stay in the arrays but are not drawn: 10 hits and the
        // average use 12 quads, so 72 indices.
        _dynamicMesh!.SetVertices(_meshVertexData).SetUvs(0, _meshUvData).SetColors(_meshColorData)
            .SetIndices(_meshIndexData.AsSpan(0, quad * 6));
        _dynamicMesh.Bounds = new Bounds(new Vector3(bar.Center, 0f), new Vector3(bar.Size, 0f));
    }

    /// <summary>Where on the bar an offset in seconds lies.</summary>
    private static float GetPlace(Rect bar, float offset)
    {
        // An offset beyond this range is drawn at the bar's end; 0 falls in the middle.
        var end = (float)GetTickRange().max.ToSeconds();
        return bar.x + bar.width * MathUtils.UnlerpClamped(-end, end, offset);
    }

    private void AddQuad(ref int quadIndex, Vector2 center, Vector2 size, Color color, Rect uv)
    {
        if (quadIndex >= QuadCount) return;
        var first = quadIndex++ * 4;
        for (var corner = 0; corner < 4; corner++)
        {
            var place = new Vector2(corner & 1, corner >> 1);
            _meshVertexData[first + corner] = new Vector3(center + (place - new Vector2(0.5f)) * size, 0f);
            _meshUvData[first + corner] = new Vector4(uv.Min + place * uv.Size, 0f, 0f);
            _meshColorData[first + corner] = color;
        }
    }
}
