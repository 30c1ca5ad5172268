/*
 * Holds the settings of an image and marks what has to be made again when one of them changes;
 * setting an equal value marks nothing. Mode, fill and aspect alter only the mesh, whereas a new
 * sprite also alters the texture and the wished size. Layout reads that wish through
 * ILayoutElement.
 */
namespace Brenko.Engine;

/// <summary>Shows a sprite: stretched, with borders that keep their size, or filled up to a share.</summary>
public partial class Image : MaskableGraphic, ILayoutElement
{
    public enum ImageMode
    {
        Simple = 0,

        /// <summary>The sprite's borders keep their size; what lies between them is stretched.</summary>
        Sliced = 1,

        /// <summary>Only a share of the picture is there, from one side on.</summary>
        Filled = 3,
    }

    public enum FillSide
    {
        Left = 0,
        Bottom = 1,
        Right = 2,
        Top = 3,
    }

    [Stored] private Sprite? _sprite;
    [Stored] private ImageMode _mode;
    [Stored] private FillSide _fillFrom;
    [Stored] private float _fillAmount = 1f;
    [Stored] private bool _preserveAspect;

    public Sprite? Sprite
    {
        get => _sprite.Alive();
        set
        {
            if (_sprite == value) return;
            _sprite = value;
            // The sprite decides the texture, the texture coordinates and the preferred size, so
            // material, mesh and layout are all marked.
            SetAllDirty();
        }
    }

    public ImageMode Mode
    {
        get => _mode;
        set
        {
            if (_mode == value) return;
            _mode = value;
            SetVerticesDirty();
        }
    }

    public FillSide FillFrom
    {
        get => _fillFrom;
        set
        {
            if (_fillFrom == value) return;
            _fillFrom = value;
            SetVerticesDirty();
        }
    }

    public float FillAmount
    {
        get => _fillAmount;
        set
        {
            // Clamped before the comparison, so setting 1.5 on a full image changes nothing and
            // marks nothing.
            value = Numbers.Clamp01(value);
            if (_fillAmount == value) return;
            _fillAmount = value;
            SetVerticesDirty();
        }
    }

    public bool PreserveAspect
    {
        get => _preserveAspect;
        set
        {
            if (_preserveAspect == value) return;
            _preserveAspect = value;
            SetVerticesDirty();
        }
    }

    public override Texture? MainTexture => Sprite?.Texture.Alive();

    float ILayoutElement.MinWidth => 0f;
    /// <summary>
    /// One unit for each pixel of the sprite; PixelsPerUnit plays no part here. Without a sprite
    /// the wish is 0, not the -1 that would leave it to others.
    /// </summary>
    float ILayoutElement.PreferredWidth => Sprite?.Rect.width ?? 0f;
    float ILayoutElement.FlexibleWidth => -1f;
    float ILayoutElement.MinHeight => 0f;
    float ILayoutElement.PreferredHeight => Sprite?.Rect.height ?? 0f;
    float ILayoutElement.FlexibleHeight => -1f;
    int ILayoutElement.LayoutPriority => 0;
}
