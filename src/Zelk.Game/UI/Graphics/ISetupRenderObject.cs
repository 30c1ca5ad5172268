namespace Zelk.UI;

/// <summary>On the root of a template that looks different for each key: it adapts the copy.</summary>
public interface ISetupRenderObject
{
    void SetupObject(IUniqueRenderObjectKey? uniqueKey, ObjectRenderedToTextureHandle handle);
}
