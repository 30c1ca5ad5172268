namespace Zelk.UI;

/// <summary>Shows the button that uses the control, on the controller that the player holds.</summary>
public partial class ZuNavigable
{
    private const float FadeSpeed = 8f;

    private static readonly List<IGameController> _currentActiveDefaultMenuControllers = [];
    private static int _lastUpdatedControllersOnFrame;

    public GlyphType glyphType;
    public Image? glyph;

    [NotStored] private CanvasGroup? _glyphCanvasGroup;
    [NotStored] private float _glyphInAmount;
    [NotStored] private Sprite? _originalGlyphSprite;

    public enum GlyphType
    {
        None = 0,

        /// <summary>Fades in when the controller has a picture for the command.</summary>
        ShowIfNeeded = 1,

        /// <summary>Takes the place of the icon, which comes back without a picture.</summary>
        ReplaceIcon = 2,
    }

    /// <summary>Those whose buttons menus show.</summary>
    public static IReadOnlyList<IGameController> CurrentActiveDefaultMenuControllers
    {
        get
        {
            if (!Utils.UpdateValue(ref _lastUpdatedControllersOnFrame, Clock.Frame)) return _currentActiveDefaultMenuControllers;
            _currentActiveDefaultMenuControllers.Clear();
            if (InputMapping.LastControllerInput is { } last) _currentActiveDefaultMenuControllers.Add(last);
            return _currentActiveDefaultMenuControllers;
        }
    }

    public static (Sprite? Sprite, bool IsAllWhite) GetGlyphTex(ZelkCommands command) =>
        command == ZelkCommands.None ? default : GetGlyphTexFromControllers(command, CurrentActiveDefaultMenuControllers);

    public static (Sprite? Sprite, bool IsAllWhite) GetGlyphTexFromControllers(
        ZelkCommands command, IReadOnlyList<IGameController>? controllers)
    {
        foreach (var controller in new BasicListEnumerator<IGameController>(controllers))
            if (controller.ProvidesGlyphInfo && GetGlyphTexForController(command, controller) is { Sprite: not null } found)
                return found;
        return default;
    }

    public static (Sprite? Sprite, bool IsAllWhite) GetGlyphTexForController(ZelkCommands command, IGameController controller)
    {
        foreach (var key in new BasicListEnumerator<IKey>(controller.GetKeyHandles(ActionSets.Menu, command)))
            if (key is IKeyWithGlyphs pictured && GlyphTextureCache.GetSprite(pictured.PathToGlyphImage, out var sprite, out var isAllWhite))
                return (sprite, isAllWhite);
        return default;
    }

    private static void ForgetControllers()
    {
        _currentActiveDefaultMenuControllers.Clear();
        _lastUpdatedControllersOnFrame = 0;
    }

    private void UpdateGlyph(bool instant)
    {
        if (!glyph.IsAlive())
        {
            _glyphInAmount = 0f;
            return;
        }
        var command = glyphType == GlyphType.None ? ZelkCommands.None : triggerWithInput;
        var (sprite, isAllWhite) = localPlayerOverride < 1 || command == ZelkCommands.None
            ? GetGlyphTex(command)
            : GetGlyphTexFromControllers(command, ActiveControllers);
        _glyphInAmount = glyphType == GlyphType.ReplaceIcon
            ? 1f
            : _glyphInAmount.MoveUnilateralTowards(sprite != null, instant ? 1f : FadeSpeed * Clock.UnscaledDelta);
        ShowGlyph(glyph, sprite, isAllWhite);
        FadeGlyph(glyph.Transform.Parent!.SceneObject);
    }

    private void ShowGlyph(Image image, Sprite? sprite, bool isAllWhite)
    {
        // Without a picture of its own it fades away with the last one.
        var wanted = sprite ?? image.Sprite;
        if (glyphType == GlyphType.ReplaceIcon)
        {
            _originalGlyphSprite ??= image.Sprite;
            wanted = sprite ?? _originalGlyphSprite;
        }
        if (wanted == image.Sprite) return;
        image.Sprite = wanted;
        if (image.SceneObject.Get<HdrMeshEffect>() is { } colour)
            colour.Palette = sprite != null && !isAllWhite
                ? ColorSystem.Settings?.whitePalette
                : ColorSystem.Settings?.ColorPalettes.GetFirstElementOrDefault();
    }

    private void FadeGlyph(SceneObject holder)
    {
        holder.SetActiveIfNeeded(_glyphInAmount > 0f);
        if (_glyphInAmount <= 0f) return;
        _glyphCanvasGroup ??= holder.GetOrAdd<CanvasGroup>();
        if (_glyphCanvasGroup.Alpha == _glyphInAmount) return;
        holder.Transform.LocalScale = new Vector3(ZuSelectionListDisplay.ScaleForAlpha(_glyphInAmount));
        _glyphCanvasGroup.Alpha = _glyphInAmount;
    }
}
