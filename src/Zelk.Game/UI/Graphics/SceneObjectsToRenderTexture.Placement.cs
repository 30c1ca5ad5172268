/*
 * Decides whether the objects need new places, lays them out in a new texture, and switches the
 * camera on when there is something to draw. UpdateCamAndObjects updates the handles, calls
 * Arrange if needed, then tells every target; Arrange gets its layout from DoPacking.
 */
namespace Zelk.UI;

/// <summary>Where each object stands before the camera, and so in the texture.</summary>
public partial class SceneObjectsToRenderTexture
{
    private void UpdateCamAndObjects()
    {
        // Leaves before _needsPlaces is cleared, so a request waits until camera and settings
        // exist.
        if (_renderCam.Alive() is not { } camera || Settings is not { } settings) return;
        var isMoving = false;
        var needsPlaces = Utils.UpdateValue(ref _currentPadding, settings.padding) | _needsPlaces;
        _needsPlaces = false;
        foreach (var handle in _handles)
        {
            // Update comes first, as it sets the WasRendered that HasMoved reads. The |= operator
            // calls both for every handle, whatever the earlier ones returned.
            needsPlaces |= handle.Update(_maxIconWidthHeight);
            isMoving |= handle.HasMoved();
        }
        if (needsPlaces) Arrange(camera, settings);
        camera.Enabled = AllowedToRender && (isMoving || needsPlaces) && _packedHandles.Count > 0;
        if (_packedHandles.Count == 0 && !needsPlaces) return;
        foreach (var handle in _handles)
            foreach (var target in handle.renderTargets) target.PrepareForHandle(handle);
        CustomTextHelper.UpdateSpriteRenderingTexts();
    }

    /// <summary>A unit of the world is a pixel here.</summary>
    private void Arrange(Camera camera, SceneObjectsToRenderTextureSettings settings)
    {
        PackingGenerationId++;
        var size = DoPacking(settings.padding);
        // With nothing packed the root is empty, and the previous texture stays.
        if (size == default) return;
        EngineObject.Destroy(renderTexture);
        renderTexture = new RenderTexture(size.x, size.y, hasDepth: true) { Name = "Objects in texts" };
        camera.TargetTexture = renderTexture;
        // Orthographic size is half the visible height, so size.y units fill size.y pixels.
        camera.OrthographicSize = size.y * 0.5f;
        (camera.FarClipPlane, camera.Transform.LocalPosition) =
            (2f * size.y + settings.cameraDistance, new Vector3(size.x * 0.5f, size.y * 0.5f, -size.y));
        foreach (var handle in _packedHandles)
        {
            var place = handle.PackedRect;
            handle.Container.Transform.LocalPosition = new Vector3(place.x + place.width * 0.5f, place.y + place.height * 0.5f, 0f);
            handle.Container.Transform.LocalScale = new Vector3(place.width);
            handle.Place(new Rect((float)place.x / size.x, (float)place.y / size.y, (float)place.width / size.x, (float)place.height / size.y), renderTexture);
        }
    }

    /// <returns>The size of the texture that they need.</returns>
    private Int2 DoPacking(float padding)
    {
        _packing.Clear();
        _packedHandles.Clear();
        foreach (var handle in _handles)
        {
            handle.PackedRect = default;
            if (handle.WasRendered) _packedHandles.Add(handle);
        }
        // Descending, because Packing expects the largest first.
        _packedHandles.Sort(static (a, b) => b.PreferredResolution.CompareTo(a.PreferredResolution));
        foreach (var handle in _packedHandles)
        {
            var size = handle.PreferredResolution;
            // Padding is a share of the object's size, rounded up and added on both sides: size 24
            // with padding 0.1 gives 3, so a square of 30 is reserved and the object starts 3
            // pixels in.
            var free = (size * padding).CeilToInt();
            var place = _packing.Add(size + 2 * free);
            if (place.width > 0) handle.PackedRect = new RectInt(place.x + free, place.y + free, size, size);
        }
        var all = _packing.Root.Rect;
        return new Int2(all.width, all.height);
    }
}
