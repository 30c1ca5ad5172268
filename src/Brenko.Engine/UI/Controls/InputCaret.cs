/*
 * Draws the caret or the selection of one InputField from the positions that the field holds. The
 * field makes it with Create and calls Show whenever caret, selection or focus may have changed;
 * Show restarts the blinking, scrolls the text and asks for a new mesh. OnLateUpdate asks for
 * another when the blink turns, and OnPopulateMesh then reads the field's positions and its
 * laid-out text. It stores no position itself, only whether it is shown, whether it is lit and
 * when the blinking began.
 */
namespace Brenko.Engine;

/// <summary>Draws the caret of a text field, or the selection behind its text, and keeps the caret in view.</summary>
internal sealed class InputCaret : MaskableGraphic, ILayoutIgnorer
{
    /// <summary>
    /// One cycle takes 1 / 0.85, about 1.18 seconds, and the caret is lit for the first half of it.
    /// </summary>
    private const float BlinksPerSecond = 0.85f;

    private InputField _field = null!;
    private SdfText _text = null!;
    private double _shownSince;
    private bool _isShown, _isLit;

    public bool IgnoreLayout => true;

    public static InputCaret Create(InputField field, SdfText text)
    {
        // Cameras see by layers: it is seen where the text is.
        var child = new SceneObject("Caret", text.Transform.Parent, typeof(RectTransform)) { HideFlags = HideFlags.DontSave, Layer = text.SceneObject.Layer };
        // Taking the text's index puts the caret just before the text, so that the selection is
        // drawn under the letters.
        child.Transform.SiblingIndex = text.Transform.SiblingIndex;
        // Field and text are set only after Add returns, so code that runs within Add can't use
        // them yet.
        var caret = child.Add<InputCaret>();
        (caret._field, caret._text, caret.RaycastTarget) = (field, text, false);
        return caret;
    }

    /// <summary>The caret has moved: it is lit at once.</summary>
    public void Show(bool shown)
    {
        _isShown = shown;
        _shownSince = Clock.UnscaledNow;
        _isLit = true;
        if (shown) FollowCaret();
        SetVerticesDirty();
    }

    protected internal override void OnLateUpdate()
    {
        if (!_isShown) return;
        // 0.5 seconds after Show this is 0.425 and lit, after 0.7 it is 0.595 and dark, after 1.2
        // it wraps from 1.02 to 0.02 and is lit again.
        var lit = (Clock.UnscaledNow - _shownSince) * BlinksPerSecond % 1.0 < 0.5;
        if (lit == _isLit) return;
        _isLit = lit;
        SetVerticesDirty();
    }

    protected override void OnPopulateMesh(MeshBuilder mesh)
    {
        if (!_isShown || !_text.IsAlive() || _field.LaidOutText() is not { } info) return;
        CopyPlace();
        var (from, to) = (Math.Min(_field.SelectionAnchorPosition, _field.SelectionFocusPosition),
            Math.Max(_field.SelectionAnchorPosition, _field.SelectionFocusPosition));
        // A selection takes the place of the caret and does not blink.
        if (from != to) AddSelection(mesh, info, from, to);
        else if (_isLit)
        {
            var (x, bottom, top) = _field.FindPlace(_field.CaretPosition);
            Add(mesh, x - _field.caretWidth * 0.5f, x + _field.caretWidth * 0.5f, bottom, top, _field.caretColor);
        }
    }

    private void AddSelection(MeshBuilder mesh, TextInfo info, int from, int to)
    {
        // From string positions to laid-out characters, with the last one included: where each
        // character has its own index, 2 to 5 gives characters 2, 3 and 4.
        var (first, last) = (InputField.FindCharacter(info, from), InputField.FindCharacter(info, to) - 1);
        for (var i = InputField.LineOf(info, first); i < info.LineCount; i++)
        {
            ref var line = ref info.lineInfo[i];
            // The part of the selection in this line. In lines behind the selection start exceeds
            // end, and nothing is drawn.
            int start = Math.Max(first, line.firstCharacterIndex), end = Math.Min(last, line.lastCharacterIndex);
            if (start <= end)
                Add(mesh, info.characterInfo[start].origin, info.characterInfo[end].xAdvance, line.descender, line.ascender, _field.selectionColor);
        }
    }

    private static void Add(MeshBuilder mesh, float left, float right, float bottom, float top, Color color) =>
        mesh.AddQuad(Rect.MinMax(left, bottom, right, top), (Color32)color, new Rect(0f, 0f, 1f, 1f));

    /// <summary>It lies exactly over the text, which is laid out in its own space.</summary>
    private void CopyPlace()
    {
        // The mesh uses coordinates from the text's space unchanged, so both rectangles must
        // match. Only values that differ are written, which spares needless setter calls.
        var (own, text) = (RectTransform, _text.RectTransform);
        if (own.AnchorMin != text.AnchorMin) own.AnchorMin = text.AnchorMin;
        if (own.AnchorMax != text.AnchorMax) own.AnchorMax = text.AnchorMax;
        if (own.Pivot != text.Pivot) own.Pivot = text.Pivot;
        if (own.SizeDelta != text.SizeDelta) own.SizeDelta = text.SizeDelta;
        if (own.AnchoredPosition != text.AnchoredPosition) own.AnchoredPosition = text.AnchoredPosition;
    }

    /// <summary>Moves a text that is longer than its viewport so that the caret shows.</summary>
    private void FollowCaret()
    {
        if (_field.textViewport.Alive() is not { } viewport || _field.LaidOutText() is null) return;
        var text = _text.RectTransform;
        var (x, bottom, top) = _field.FindPlace(_field.CaretPosition);
        // Read from the right: out of the text's space into the world, then into the viewport's
        // space.
        var toView = viewport.WorldToLocal * text.LocalToWorld;
        var (low, high) = (toView.MultiplyPoint(new Vector3(x, bottom, 0f)), toView.MultiplyPoint(new Vector3(x, top, 0f)));
        var (view, move) = (viewport.Rect, Vector2.Zero);
        // The smallest shift that brings the caret back: with a view from 0 to 100 and the caret
        // at 130, the text moves by -30.
        if (low.X < view.xMin) move.X = view.xMin - low.X;
        else if (low.X > view.xMax) move.X = view.xMax - low.X;
        if (_field.lineType != InputField.Lines.Single)
        {
            // The upper edge is checked first, so it wins when a line is taller than the view.
            if (high.Y > view.yMax) move.Y = view.yMax - high.Y;
            else if (low.Y < view.yMin) move.Y = view.yMin - low.Y;
        }
        // An empty text goes back to its anchored origin, whatever shift was left from longer
        // text.
        if (_field.Text == "") move = -text.AnchoredPosition;
        if (move != Vector2.Zero) text.AnchoredPosition += move;
    }
}
