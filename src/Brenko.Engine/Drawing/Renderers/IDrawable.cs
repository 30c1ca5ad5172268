namespace Brenko.Engine;

/// <summary>Something that the lists of a frame can hold: a renderer of the world or a run of a canvas's elements.</summary>
public interface IDrawable
{
    int Layer { get; }

    /// <summary>Which groups of cameras see it, beside the layer.</summary>
    uint RenderingLayerMask { get; }
    int SortingLayer { get; }
    int SortingOrder { get; }

    /// <summary>The last word on the order, for elements of one canvas.</summary>
    int CanvasOrder { get; }

    /// <summary>Where it stands, to sort by distance.</summary>
    Vector3 Center { get; }

    int MaterialCount { get; }

    Material? GetMaterial(int index);

    void Draw(RenderContext context, int materialIndex);
}
