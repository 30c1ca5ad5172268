/*
 * Draws one judgement with the letters of its type's text: the type lends it from a pool, reset
 * and pointed at that text, and the log moves and fades it until Release hands it back.
 */
namespace Zelk.Rendering;

/// <summary>One judgement on its way up the log.</summary>
public sealed class AccuracyLogInstance
{
    public readonly AccuracyLogType parent;
    public readonly SceneObject sceneObject;

    /// <summary>On the wheel's clock, once the log has seen it.</summary>
    public float? spawnedAtTime;

    private readonly TextRenderer _renderer;
    /// <summary>
    /// Starts at 1, the opposite of what Reset asks for, so that the first reset really writes the
    /// tint.
    /// </summary>
    private float alpha = 1f;

    public AccuracyLogInstance(AccuracyLogType parent)
    {
        this.parent = parent;
        sceneObject = new SceneObject("Accuracy", parent.Transform) { Layer = Layers.Hud };
        _renderer = sceneObject.Add<TextRenderer>();
    }

    public void Reset()
    {
        (sceneObject.Transform.LocalPosition, sceneObject.Transform.LocalScale) = (Vector3.Zero, Vector3.One);
        sceneObject.SetActiveIfNeeded(true);
        spawnedAtTime = null;
        SetAlpha(0f);
    }

    public void Show(CustomText text, uint renderingLayerMask)
    {
        _renderer.Original = text.TextRenderer;
        _renderer.RenderingLayerMask = renderingLayerMask;
    }

    public void SetAlpha(float newAlpha)
    {
        if (Utils.UpdateValue(ref alpha, newAlpha)) _renderer.Tint = Color.White.WithAlpha(newAlpha);
    }

    public void Release() => parent.Pool!.Release(this);
}
