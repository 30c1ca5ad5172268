/*
 * Pairs a graphic with its canvas; check IsValid before SceneObject, which throws on a default
 * hit.
 */
namespace Brenko.Engine;

/// <summary>Something below a pointer.</summary>
public readonly record struct RaycastHit(Graphic Graphic, Canvas Canvas, Vector2 ScreenPosition)
{
    public SceneObject SceneObject => Graphic.SceneObject;

    public bool IsValid => Graphic.IsAlive();

    public Camera? Camera => Canvas.Alive()?.EventCamera;
}
