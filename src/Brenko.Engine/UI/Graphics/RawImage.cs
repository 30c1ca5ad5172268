/*
 * Draws a texture over the whole rectangle, with UvRect choosing the part shown. A new texture
 * marks only the material and a new UvRect only the mesh, as neither depends on the other.
 */
namespace Brenko.Engine;

/// <summary>Shows any texture, whole or in part.</summary>
public class RawImage : MaskableGraphic
{
    [Stored] private Texture? _texture;
    [Stored] private Rect _uvRect = new(0f, 0f, 1f, 1f);

    public override Texture? MainTexture => _texture.Alive();

    public Texture? Texture
    {
        get => _texture.Alive();
        set
        {
            if (_texture == value) return;
            _texture = value;
            SetMaterialDirty();
        }
    }

    public Rect UvRect
    {
        get => _uvRect;
        set
        {
            if (_uvRect == value) return;
            _uvRect = value;
            SetVerticesDirty();
        }
    }

    /// <summary>
    /// UvRect goes in unclamped: a width of 2 gives texture coordinates up to 2.
    /// </summary>
    protected override void OnPopulateMesh(MeshBuilder mesh) => mesh.AddQuad(GetPixelAdjustedRect(), VertexColor, _uvRect);
}
