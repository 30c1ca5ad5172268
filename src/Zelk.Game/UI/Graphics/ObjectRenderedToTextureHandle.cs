namespace Zelk.UI;

/// <summary>One live object in the shared texture, and who shows it.</summary>
public class ObjectRenderedToTextureHandle
{
    public readonly HashSet<IRenderableFromRenderTexture> renderTargets = [];

    /// <summary>The object's part of the texture, from 0 to 1, and what of it the object really covers.</summary>
    public Rect uvs, tightUvs;

    public RenderTexture? RenderTexture { get; set; }

    public void AddTarget(IRenderableFromRenderTexture target) => renderTargets.Add(target);

    public void RemoveTarget(IRenderableFromRenderTexture target) => renderTargets.Remove(target);

    public void SetTrigger(int triggerHash)
    {
    }

    public void ResetAnimator()
    {
    }
}
