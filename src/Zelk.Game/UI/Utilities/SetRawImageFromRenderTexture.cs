/*
 * Keeps a raw image filled with the texture that SceneObjectsToRenderTexture renders for a
 * template object. The setters choose the template, and Refresh, run on enable and in each update,
 * asks the renderer for the matching handle, joins it as a target and copies its texture to the
 * image. The handle outlives a disable, but this object is its target only while enabled.
 */
namespace Zelk.UI;

/// <summary>Shows an object of the world, drawn live, in a picture of the interface.</summary>
public class SetRawImageFromRenderTexture : UIBehaviour, IRenderableFromRenderTexture
{
    public SceneObjectAssetReference objectToRender = new();
    public RawImage? rawImage;

    /// <summary>It does not move, so it is drawn once.</summary>
    public bool isStatic;

    [NotStored] public bool useAssetOverride;
    [NotStored] public SceneObject? assetOverride;
    [NotStored] public IUniqueRenderObjectKey? uniqueKeyOverride;

    private ObjectRenderedToTextureHandle? _handle;

    public int PreferredResolution
    {
        get
        {
            if (!rawImage.IsAlive())
                return 0;
            var size = RectTransform.Rect.Size;
            // The longer side counts. A comparison with NaN is false, so a height of NaN is tested
            // for by itself and leaves the width.
            var side = size.X >= size.Y || float.IsNaN(size.Y) ? size.X : size.Y;
            return (side * SceneObjectsToRenderTexture.GetResolutionScale(rawImage)).RoundToInt();
        }
    }

    public void SetSceneObject(SceneObject? template) => SetSceneObjectWithUniqueKey(template, null);

    /// <summary>
    /// The override wins even when the template is null. On a disabled object the choice is only
    /// stored, and OnEnable picks it up.
    /// </summary>
    public void SetSceneObjectWithUniqueKey(SceneObject? template, IUniqueRenderObjectKey? key)
    {
        (useAssetOverride, assetOverride, uniqueKeyOverride) = (true, template, key);
        RefreshIfShown();
    }

    public void SetSceneObjectAssetReference(SceneObjectAssetReference reference)
    {
        (objectToRender, useAssetOverride, assetOverride, uniqueKeyOverride) = (reference, false, null, null);
        RefreshIfShown();
    }

    public void SetTriggerOnRenderObjectAnimation(int triggerHash) => _handle?.SetTrigger(triggerHash);

    public void ResetAnimatorOnRenderObject() => _handle?.ResetAnimator();

    /// <summary>
    /// A null argument hides the image; the texture and its region come from the stored handle, so
    /// Refresh must change that first.
    /// </summary>
    public void PrepareForHandle(ObjectRenderedToTextureHandle? handle)
    {
        if (!rawImage.IsAlive())
            return;
        rawImage.Enabled = handle != null;
        if (_handle == null)
            return;
        rawImage.Texture = _handle.RenderTexture;
        rawImage.UvRect = _handle.uvs;
    }

    protected override void OnCreated()
    {
        rawImage = rawImage.Alive() ?? Get<RawImage>();
        if (rawImage != null)
            rawImage.Enabled = false;
    }

    protected override void OnEnable()
    {
        // Refresh skips a handle that has not changed, so the one kept from before the disable
        // must be joined again here.
        _handle?.AddTarget(this);
        Refresh();
    }

    protected override void OnUpdate() => Refresh();

    protected override void OnDisable()
    {
        _handle?.RemoveTarget(this);
        if (rawImage.IsAlive())
            rawImage.Enabled = false;
    }

    private void RefreshIfShown()
    {
        if (IsActiveAndEnabled)
            Refresh();
    }

    private void Refresh()
    {
        if (SceneObjectsToRenderTexture.Instance is not { } renderer)
            return;
        var template = useAssetOverride ? assetOverride : objectToRender.GetLoadedAsset();
        ChangeHandle(renderer.GetOrAddTemplateRenderHandle(template, uniqueKeyOverride, isStatic));
        PrepareForHandle(_handle);
    }

    private void ChangeHandle(ObjectRenderedToTextureHandle? handle)
    {
        // Refresh comes here in each update, so an unchanged handle must not be left and joined
        // again.
        if (handle == _handle)
            return;
        _handle?.RemoveTarget(this);
        _handle = handle;
        _handle?.AddTarget(this);
    }
}
