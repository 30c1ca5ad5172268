namespace Zelk.UI;

/// <summary>Shows which key gives a command, on the device that the player holds: its picture, or its name where it has none.</summary>
public sealed class CommandHint : Behaviour
{
    private const float Margin = 10f, Gap = 5f, HeightAbove = 8.5f, SizeAbove = 0.9f;

    public ZelkCommands command = ZelkCommands.Submit;

    /// <summary>A command of menus whose key does the same on keyboards, and is better known.</summary>
    public ZelkCommands? onKeyboard;

    /// <summary>What the player does when the hint is of use.</summary>
    public ActionSets actionSet = ActionSets.Menu;
    public CustomUIText? text;

    /// <summary>What stands before the key and leaves it the room that its name takes.</summary>
    public RectTransform? beside;

    /// <summary>It is not seen where the player's device has no such key.</summary>
    public bool besideSpeaksOfKey;

    /// <summary>Only while that is selected, for what the key does there.</summary>
    public ZuNavigable? shownWhileSelected;

    /// <summary>In upright windows the key stands above its button, where the words need the whole width.</summary>
    public bool isAboveUpright;

    [NotStored] private (ZelkCommands Command, IGameController? Device, int DeviceCount, int KeyChangeCount)? _known;
    [NotStored] private float _letterScale = 1f;
    [NotStored] private bool _isAbove;

    /// <summary>Those of one player; none for whoever uses the menus.</summary>
    public IReadOnlyList<IGameController>? Controllers { private get; set; }

    /// <summary>After all that changes keys in this frame.</summary>
    protected override void OnLateUpdate()
    {
        if (shownWhileSelected.IsAlive()) SceneObject.GetOrAdd<CanvasGroup>().Alpha = shownWhileSelected.IsSelected ? 1f : 0f;
        var controllers = Controllers ?? ZuNavigable.CurrentActiveDefaultMenuControllers;
        var changes = 0;
        foreach (var controller in new BasicListEnumerator<IGameController>(controllers)) changes += controller.KeyChangeCount;
        var shown = (command, controllers.GetFirstElementOrDefault(), controllers.Count, changes);
        var scale = FontAssetSystem.LetterScale;
        var hasMoved = isAboveUpright && Utils.UpdateValue(ref _isAbove, BuildCondition.BuildFlags.IsPortraitAspect.IsFlagActive());
        if ((_known == shown && _letterScale == scale && !hasMoved) || !text.IsAlive()) return;
        // Larger letters are for the words beside the key: its name would take their room.
        text.FontSize *= _letterScale / scale;
        (_known, _letterScale) = (shown, scale);
        text.Text = GetName(controllers) ?? "";
        var rect = (RectTransform)Transform;
        rect.SetSize(0, text.PreferredWidth + Margin);
        if (hasMoved) Move(rect);
        var takesRoom = !_isAbove && text.Text != "";
        if (beside.IsAlive()) beside.OffsetMax = new Vector2(rect.AnchoredPosition.X - (takesRoom ? rect.Rect.width + Gap : 0f), beside.OffsetMax.Y);
        if (besideSpeaksOfKey) beside.Alive()?.SceneObject.SetActiveIfNeeded(text.Text != "");
        if (SceneObject.Get<SlantedRectangle>() is { } ground) ground.Enabled = text.Text != "" && !text.Text.StartsWith('<');
    }

    private void Move(RectTransform rect)
    {
        rect.AnchorMin = rect.AnchorMax = new Vector2(1f, _isAbove ? 1f : 0.5f);
        rect.AnchoredPosition = new Vector2(rect.AnchoredPosition.X, _isAbove ? HeightAbove : 0f);
        rect.LocalScale = new Vector3(_isAbove ? SizeAbove : 1f);
    }

    private string? GetName(IReadOnlyList<IGameController> controllers)
    {
        IKey? best = null;
        foreach (var controller in new BasicListEnumerator<IGameController>(controllers))
        {
            var asked = onKeyboard is { } known && controller.GetControllerType() == GameControllerType.Keyboard
                ? (ActionSets.Menu, known)
                : (actionSet, command);
            foreach (var key in new BasicListEnumerator<IKey>(controller.GetKeyHandles(asked.Item1, asked.Item2)))
                if (best == null || key.GetDisplayPriority() < best.GetDisplayPriority()) best = key;
        }
        return best?.GetName().TrimEnd();
    }
}
