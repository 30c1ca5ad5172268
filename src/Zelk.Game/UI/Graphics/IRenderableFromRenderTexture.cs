namespace Zelk.UI;

/// <summary>Shows an object that is drawn live into a shared texture.</summary>
public interface IRenderableFromRenderTexture
{
    /// <summary>How large it shows the object, in pixels.</summary>
    int PreferredResolution { get; }

    /// <summary>The object was drawn, perhaps at another place.</summary>
    void PrepareForHandle(ObjectRenderedToTextureHandle? handle);
}
