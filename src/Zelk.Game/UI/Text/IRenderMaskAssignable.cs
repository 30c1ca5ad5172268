namespace Zelk.UI;

/// <summary>Draws through meshes of its own, which shall be seen by some cameras only.</summary>
public interface IRenderMaskAssignable
{
    void SetRenderingLayerMask(uint mask);
}
