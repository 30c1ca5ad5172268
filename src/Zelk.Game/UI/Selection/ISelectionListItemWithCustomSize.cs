namespace Zelk.UI;

/// <summary>An entry that is longer or shorter than others.</summary>
public interface ISelectionListItemWithCustomSize
{
    /// <summary>None for the usual size.</summary>
    float? GetSize(ZuSelectionListDisplay display);
}
