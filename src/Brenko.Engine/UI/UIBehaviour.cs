namespace Brenko.Engine;

/// <summary>A component of the user interface, on an object with a rectangle.</summary>
[NeedsRect]
public abstract class UIBehaviour : Behaviour
{
    public RectTransform RectTransform => (RectTransform)Transform;

    /// <summary>The nearest enabled canvas on the object or above it. Null outside any.</summary>
    protected Canvas? FindCanvas()
    {
        for (var at = Transform; at is not null; at = at.Parent)
            if (at.SceneObject.Get<Canvas>() is { IsActiveAndEnabled: true } canvas) return canvas;
        return null;
    }
}
