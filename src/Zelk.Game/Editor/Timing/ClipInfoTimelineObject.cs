/*
 * Turns clicks and drags on a marker into calls to the ClipInfoEditorPanel above it, which decides
 * what they do; the marker itself moves nothing. ObjectIndex tells the panel which marker of the
 * clip is meant, and SetHighlighted shows whether it is chosen. While a drag lasts, the marker
 * holds a block on keyboard input, with _isDragging as its record of that.
 */
namespace Zelk.Editor;

/// <summary>Shows one marker of a clip on a timeline, where it can be chosen and dragged.</summary>
public abstract class ClipInfoTimelineObject : Behaviour, IPointerClickHandler, IBeginDragHandler, IDragHandler, IEndDragHandler
{
    private const int HighlightedText = 3;
    private const int PlainText = 0;

    public Graphic[] highlightImages = [];
    public HdrMeshEffect[] highlightTexts = [];
    public Color highlightedColor = Color.White;
    public Color unhighlightedColor = Color.White;

    [NotStored] private ParentComponentGetter<ClipInfoEditorPanel> _parentEditor;
    [NotStored] private bool _isDragging;

    public ClipInfoEditorPanel? parentEditor => _parentEditor.GetValue(this);

    /// <summary>Of its marker in the clip.</summary>
    [field: NotStored] public int ObjectIndex { get; set; }

    public RectTransform RectTransform => SceneObject.RectTransform!;

    public void SetHighlighted(bool highlighted)
    {
        foreach (var image in highlightImages) image.Color = highlighted ? highlightedColor : unhighlightedColor;
        foreach (var text in highlightTexts) text.ColorIndex = highlighted ? HighlightedText : PlainText;
    }

    public void OnPointerClick(PointerEventData eventData)
    {
        // The end of a drag is a click, too.
        if (!eventData.IsDragging && eventData.Button == PointerButton.Left) parentEditor?.OnObjectClicked(this);
    }

    public void OnBeginDrag(PointerEventData eventData)
    {
        KeyboardInputService.Block(ref _isDragging, true);
        parentEditor?.OnBeginDragObject(this);
    }

    /// <summary>
    /// Only the sideways part is passed on, as a step since the last event and not as a place.
    /// </summary>
    public void OnDrag(PointerEventData eventData) => parentEditor?.OnObjectDrag(this, eventData.Delta.X);

    public void OnEndDrag(PointerEventData eventData)
    {
        parentEditor?.OnEndDragObject(this);
        KeyboardInputService.Block(ref _isDragging, false);
    }

    /// <summary>
    /// A marker destroyed in the middle of a drag may get no OnEndDrag, and the keyboard would stay
    /// blocked.
    /// </summary>
    protected override void OnDestroy() => KeyboardInputService.Block(ref _isDragging, false);
}
