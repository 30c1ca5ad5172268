namespace Brenko.Engine;

/// <summary>Something that a rectangular mask above it cuts off.</summary>
public interface IClippable
{
    SceneObject SceneObject { get; }

    RectTransform RectTransform { get; }

    /// <summary>The tree or a mask has changed: register with the mask that lies above now.</summary>
    void RecalculateClipping();

    /// <summary>Hides what lies wholly outside.</summary>
    /// <param name="clipRect">In the space of the root canvas.</param>
    /// <param name="validRect">False when the masks leave nothing over.</param>
    void Cull(Rect clipRect, bool validRect);

    void SetClipRect(Rect clipRect, bool validRect);

    void SetClipSoftness(Vector2 clipSoftness);
}
