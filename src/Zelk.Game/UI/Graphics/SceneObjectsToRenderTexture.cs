/*
 * Keeps an inactive copy of each requested world object under a studio object far below the world,
 * where a camera of its own can picture it for the UI. Callers ask by template, optional key and
 * static flag, or by sprite index, which is first turned into an object through the settings. Both
 * ways end in the same dictionary, so a repeated request yields the same handle.
 * InitSettings_Internal has to run before a handle can be made, because the copies hang under the
 * studio it builds; Shutdown_Internal takes that studio down again.
 */
namespace Zelk.UI;

/// <summary>Draws objects of the world into one texture that graphics and texts take their pictures from.</summary>
public partial class SceneObjectsToRenderTexture : GameSystemSingleton<SceneObjectsToRenderTexture, SceneObjectsToRenderTextureSettings>
{
    /// <summary>Out of the way of everything that other cameras see.</summary>
    private static readonly Vector3 Studio = new(0f, -5000f, 0f);

    /// <summary>
    /// The key holds the template, not its copy. The static flag is part of it, so one template
    /// asked for both ways gets two handles and two copies.
    /// </summary>
    private readonly Dictionary<(IUniqueRenderObjectKey?, SceneObject, bool), ObjectRenderedToTextureHandle> _objectsToRender = [];
    private readonly List<ObjectRenderedToTextureHandle> _handles = [], _packedHandles = [];
    private readonly Packing _packing = new();
    private SceneObject? _studio;
    private Camera? _renderCam;
    private SceneObject?[]? _spriteIndexToSceneObject;
    private float _currentPadding = -1f;
    private int _maxIconWidthHeight = 256;
    private bool _needsPlaces;

    /// <summary>
    /// These values belong to no instance and would outlive it, so a registered reset puts them
    /// back.
    /// </summary>
    static SceneObjectsToRenderTexture() => StaticState.OnReset(static () =>
        (SpriteAsset, renderTexture, PackingGenerationId) = (null, null, 1));

    /// <summary>The sprites of texts that stand for objects.</summary>
    public static SpriteAsset? SpriteAsset { get; set; }

    /// <summary>Moves when the objects lie elsewhere in the texture.</summary>
    public static int PackingGenerationId { get; protected set; } = 1;

    public static RenderTexture? renderTexture { get; protected set; }

    /// <summary>Off, the pictures stay as they are.</summary>
    public bool AllowedToRender { get; set; } = true;

    /// <summary>The largest picture of one object, in pixels.</summary>
    public int MaxIconWidthHeight
    {
        get => _maxIconWidthHeight;
        // Sizes below 1 are stored as 1. The |= runs its right side even when the flag is already
        // up, so the new size is stored either way, and setting an unchanged size does not clear a
        // request that still waits.
        set => _needsPlaces |= Utils.UpdateValue(ref _maxIconWidthHeight, Math.Max(value, 1));
    }

    /// <summary>Something in the texture is drawn in this frame.</summary>
    public static bool IsDrawing => Instance?._renderCam.Alive()?.Enabled == true;

    /// <summary>Pixels of a picture for each unit that a graphic is wide.</summary>
    public static float GetResolutionScale(Graphic? graphic) => 1f;

    public ObjectRenderedToTextureHandle? GetTemplateRenderHandle(SceneObject? template, IUniqueRenderObjectKey? uniqueKey, bool isStatic) =>
        template.IsAlive() ? _objectsToRender.GetValueOrDefault((uniqueKey, template, isStatic)) : null;

    public virtual ObjectRenderedToTextureHandle? GetOrAddTemplateRenderHandle(
        SceneObject? template, IUniqueRenderObjectKey? uniqueKey, bool isStatic)
    {
        // Null means that the template is gone or that no studio stands yet; nothing is remembered
        // then, so a later call can still succeed.
        if (!template.IsAlive() || !_studio.IsAlive()) return null;
        if (GetTemplateRenderHandle(template, uniqueKey, isStatic) is { } known) return known;
        var container = new SceneObject(uniqueKey == null ? template.Name : $"{template.Name} ({uniqueKey.Name})", _studio.Transform);
        var copy = SceneObject.Instantiate(template, container.Transform);
        // Switched off before the parts are set up; nothing in this method turns the copy on
        // again.
        copy.SetActive(false);
        var handle = new ObjectRenderedToTextureHandle(container, copy, isStatic);
        using (var adapting = ListPool<ISetupRenderObject>.GetBorrowBlock())
        {
            copy.GetAll(adapting.List);
            foreach (var part in adapting.List) part.SetupObject(uniqueKey, handle);
        }
        // Comes after the setup, so that children added by a part get the layer too. The camera's
        // mask holds this layer alone.
        foreach (var part in copy.Transform.AllChildrenTransformsRecursive()) part!.SceneObject.Layer = Layers.RenderTexture;
        // Add throws on a key it already has; the lookup at the top has returned by then for a
        // known one.
        _objectsToRender.Add((uniqueKey, template, isStatic), handle);
        _handles.Add(handle);
        return handle;
    }

    public virtual ObjectRenderedToTextureHandle? GetOrAddUniqueRenderHandleForSpriteIndex(int spriteIndex) =>
        GetOrAddTemplateRenderHandle(GetObjectForSpriteIndex(spriteIndex), null, isStatic: false);

    public SceneObject? GetObjectForSpriteIndex(int spriteIndex)
    {
        // Entry i belongs to sprite i of the table. Of several objects with the same name the last
        // one wins, and a sprite without one keeps its place as null: sprites A, B, C with objects
        // for A and C give a, null, c. While the sprites or the settings are missing nothing is
        // stored, and the next call tries again.
        if (_spriteIndexToSceneObject == null && SpriteAsset.Alive() is { } sprites && Settings is { } settings)
            _spriteIndexToSceneObject = [.. sprites.spriteCharacterTable.Select(sprite =>
                Array.FindLast(settings.namedObjects, named => named.name == sprite.name).sceneObject)];
        return _spriteIndexToSceneObject?.GetElementOrDefault(spriteIndex);
    }

    protected override void InitSettings_Internal()
    {
        if (Settings is not { } settings) return;
        _studio = new SceneObject("Objects in texts");
        _studio.Transform.Position = Studio;
        var eye = new SceneObject("Camera", _studio.Transform);
        // Near plane 0 and a far plane at twice cameraDistance put whatever stands cameraDistance
        // away in the middle of the depth range: 10 gives 0 to 20. The camera starts disabled, so
        // IsDrawing is false until it is switched on.
        _renderCam = eye.Add<Camera>();
        (_renderCam.Orthographic, _renderCam.NearClipPlane, _renderCam.FarClipPlane) = (true, 0f, settings.cameraDistance * 2f);
        (_renderCam.CullingMask, _renderCam.ClearsColor, _renderCam.Enabled) = (Layers.RenderTexture.Mask, true, false);
        // Alpha 0 leaves the space around the objects see-through.
        _renderCam.Background = new Color(0f, 0f, 0f, 0f);
        _renderCam.Depth = -10f;
        FrameLoop.Add(FramePhase.BeforeCanvases, UpdateCamAndObjects);
    }

    protected override void Shutdown_Internal()
    {
        // Removed first, so that the callback does not meet the objects destroyed below. With
        // _studio null afterwards, requests for handles return null.
        FrameLoop.Remove(FramePhase.BeforeCanvases, UpdateCamAndObjects);
        EngineObject.Destroy(_studio);
        EngineObject.Destroy(renderTexture);
        (_studio, _renderCam, renderTexture) = (null, null, null);
    }
}
