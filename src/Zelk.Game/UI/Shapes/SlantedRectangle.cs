namespace Zelk.UI;

/// <summary>
/// The shape that menus are made of: a rectangle with round corners and slanted sides, filled, or as a ring, or only as
/// far round as an angle. Its mesh is a few corners that tell a shader where the outline runs.
/// </summary>
public partial class SlantedRectangle : PaletteGraphic
{
    [Stored] private ExtendPastBoundsInDirectionFlags _extendPastBoundsInDirection;
    [Stored] private Texture? m_Texture;
    [Stored] private SlantFitType _slantFit;
    [Stored] private float _slant;
    [Stored] private float _radius;
    [Stored] private float _outerOffset;
    [Stored] private float _innerRadius;
    [Stored] private float _innerRadiusFillAmount = 1f;
    [Stored] private float _radialFillAmount = 1f;
    public bool enableScrollBacking;
    [Stored] private bool _slideInEdgesWhenShrinking;

    public ExtendPastBoundsInDirectionFlags ExtendPastBoundsInDirection
    {
        get => _extendPastBoundsInDirection;
        set => Change(ref _extendPastBoundsInDirection, value);
    }

    public Texture? Texture
    {
        get => m_Texture;
        set
        {
            if (!Utils.SetIfDifferent(ref m_Texture, value))
                return;
            SetVerticesDirty();
            SetMaterialDirty();
        }
    }

    public SlantFitType SlantFit { get => _slantFit; set => Change(ref _slantFit, value); }

    /// <summary>How far left and right side lean to the right, in degrees.</summary>
    public float Slant
    {
        get => _slant;
        set
        {
            var wasSlanted = HasSlant;
            this.UpdateShapeValue(ref _slant, value);
            if (HasSlant != wasSlanted)
                SetMaterialDirty();
        }
    }

    /// <summary>Of the corners.</summary>
    public float Radius { get => _radius; set => this.UpdateShapeValue(ref _radius, value); }

    /// <summary>How far the shape grows beyond its rectangle.</summary>
    public float OuterOffset { get => _outerOffset; set => this.UpdateShapeValue(ref _outerOffset, value); }

    /// <summary>How thick the border is when the shape is a ring.</summary>
    public float InnerRadius { get => _innerRadius; set => this.UpdateShapeValue(ref _innerRadius, value); }

    /// <summary>From the ring at 0 to the filled shape at 1.</summary>
    public float InnerRadiusFillAmount { get => _innerRadiusFillAmount; set => this.UpdateShapeValue(ref _innerRadiusFillAmount, value); }

    /// <summary>How far round the shape is there, from 0 to 1.</summary>
    public float RadialFillAmount
    {
        get => _radialFillAmount;
        set
        {
            // Only a shape that is not whole pays for the angle, in a material of its own.
            if (value < 1f != _radialFillAmount < 1f)
                SetMaterialDirty();
            this.UpdateShapeValue(ref _radialFillAmount, value);
        }
    }

    /// <summary>When the corners do not fit, their radius stays and the edges move in.</summary>
    public bool SlideInEdgesWhenShrinking
    {
        get => _slideInEdgesWhenShrinking;
        set => Change(ref _slideInEdgesWhenShrinking, value);
    }

    public override Texture? MainTexture => m_Texture.Alive();

    public override Material? DefaultMaterial =>
        GraphicsSystem.GetModifiedMaterial(GraphicsSystem.Settings?.slantedRectangleMaterial, new ShaderModValues(0, Keywords));

    // Upright shapes are spared the arithmetic, in a material of their own.
    private bool HasSlant => MathF.Abs(_slant) > 0.001f;

    private string Keywords => (enableScrollBacking, HasSlant, _radialFillAmount < 1f) switch
    {
        (false, false, false) => "",
        (true, false, false) => "USE_SCROLL_BACKING",
        (false, true, false) => "HAS_SLANT",
        (false, false, true) => "HAS_FILL_BASED_ON_ANGLE",
        (true, true, false) => "USE_SCROLL_BACKING;HAS_SLANT",
        (true, false, true) => "USE_SCROLL_BACKING;HAS_FILL_BASED_ON_ANGLE",
        (false, true, true) => "HAS_SLANT;HAS_FILL_BASED_ON_ANGLE",
        (true, true, true) => "USE_SCROLL_BACKING;HAS_SLANT;HAS_FILL_BASED_ON_ANGLE",
    };

    protected override void OnAnimated()
    {
        SetMaterialDirty();
        SetVerticesDirty();
    }

    private void Change<T>(ref T field, T value) where T : struct
    {
        if (Utils.UpdateStruct(ref field, value))
            SetVerticesDirty();
    }
}
