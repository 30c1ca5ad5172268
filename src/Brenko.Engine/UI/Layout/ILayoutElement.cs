namespace Brenko.Engine;

/// <summary>Says how large an object wants to be. -1 has no wish and leaves it to others on the same object.</summary>
public interface ILayoutElement
{
    float MinWidth { get; }
    float PreferredWidth { get; }

    /// <summary>Its share of the space that is left over.</summary>
    float FlexibleWidth { get; }
    float MinHeight { get; }
    float PreferredHeight { get; }
    float FlexibleHeight { get; }

    /// <summary>Of several on one object the highest counts; of equal ones, the larger wish.</summary>
    int LayoutPriority { get; }

    /// <summary>Before the widths are read; those of the children are up to date.</summary>
    void CalculateLayoutInputHorizontal() { }

    /// <summary>Before the heights are read; all widths are settled.</summary>
    void CalculateLayoutInputVertical() { }
}
