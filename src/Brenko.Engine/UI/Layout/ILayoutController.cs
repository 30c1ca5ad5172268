namespace Brenko.Engine;

/// <summary>Sets sizes and places: widths first, then, with all widths settled, heights.</summary>
public interface ILayoutController
{
    void SetLayoutHorizontal();

    void SetLayoutVertical();
}
