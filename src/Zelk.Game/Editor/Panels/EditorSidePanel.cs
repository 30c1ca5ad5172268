namespace Zelk.Editor;

/// <summary>A panel beside the track, which the player can put away. Its arrow stays.</summary>
public abstract class EditorSidePanel : Behaviour
{
    /// <summary>Its first child is an arrow that points to the right.</summary>
    public Button? hideButton;

    /// <summary>All that is hidden.</summary>
    public SceneObject? controls;

    [NotStored] private bool isHidden;
    [NotStored] private float? originalPanelWidth;

    /// <summary>Which way the arrow points while the panel is seen: 1 to the right.</summary>
    protected abstract float ArrowWhenShown { get; }

    public void OnHideButtonPressed()
    {
        isHidden = !isHidden;
        var rect = (RectTransform)Transform;
        originalPanelWidth ??= rect.Rect.width;
        controls.SetActiveIfNeeded(!isHidden);
        rect.SetSize(0, isHidden ? 0f : originalPanelWidth.Value);
        if (hideButton.Alive()?.Transform is { ChildCount: > 0 } button)
            button.GetChild(0).LocalScale = new Vector3(isHidden ? -ArrowWhenShown : ArrowWhenShown, 1f, 1f);
    }

    protected override void OnCreated() => hideButton.Alive()?.Clicked.Add(OnHideButtonPressed);
}
