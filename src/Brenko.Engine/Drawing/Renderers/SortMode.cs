namespace Brenko.Engine;

/// <summary>What decides after sorting layer and order.</summary>
public enum SortMode
{
    /// <summary>For what covers: the less is drawn behind it, the better.</summary>
    NearFirst,

    /// <summary>For what is seen through.</summary>
    FarFirst,

    /// <summary>The order of elements in their canvas, before the distance.</summary>
    CanvasOrder,
}
