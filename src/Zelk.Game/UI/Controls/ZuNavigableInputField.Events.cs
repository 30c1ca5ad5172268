/*
 * Handles the events of the field: selection, submit, typing and scrolling. Most handlers let the
 * base act and then call CheckIsFocusedChanged, so listeners and the global typing state follow at
 * once and not at the next update. While the field is edited, OnUpdateSelected first looks for a
 * step that leaves it, then for cancel, and otherwise passes the event on as typing.
 */
namespace Zelk.UI;

public partial class ZuNavigableInputField
{
    private const float SmallestScroll = 0.001f;

    [NotStored] private bool _tempDisableActive;

    public override bool IsActive() => !_tempDisableActive && base.IsActive();

    public override void OnSelect(BaseEventData eventData)
    {
        // Makes IsActive false while the base handles the selection, so that being selected does
        // not begin editing. It must be reset before the focus check, and before anything else
        // asks.
        _tempDisableActive = !allowFocusOnSelect;
        base.OnSelect(eventData);
        _tempDisableActive = false;
        CheckIsFocusedChanged();
    }

    public override void OnDeselect(BaseEventData eventData)
    {
        base.OnDeselect(eventData);
        CheckIsFocusedChanged();
    }

    public override void OnSubmit(BaseEventData eventData)
    {
        if (!IsActive() || !IsInteractable()) return;
        // Read before the base call, which can change the focus; AfterSubmit needs it to tell an
        // edit that ended from one that began.
        var wasEditing = IsFocused;
        base.OnSubmit(eventData);
        eventData.Use();
        AfterSubmit(wasEditing);
    }

    public override void OnUpdateSelected(BaseEventData eventData)
    {
        if (!IsFocused) return;
        var names = SceneObject.Get<CombinedTextInputDropdown.InputFieldMoveHandler>();
        // Arrows belong to the chart while one is edited, unless the field itself has a use for them.
        if ((names != null || !Track.IsEditing) && FindWayOut() is { } way)
        {
            StopEditing();
            // Without a name handler the event stays unused, so the same step can still move the
            // selection. With one, the step goes to the names and is used up.
            if (names == null) return;
            names.Move(way);
            eventData.Use();
            return;
        }
        // A pad has no other way out of it.
        if (Track.IsEditing && InputMapping.GetKeyDown(ZelkCommands.Cancel))
        {
            StopEditing();
            eventData.Use();
            return;
        }
        base.OnUpdateSelected(eventData);
        AfterSubmit(wasEditing: true);
    }

    /// <summary>A list goes on scrolling when the text has reached its end.</summary>
    public override void OnScroll(PointerEventData eventData)
    {
        var before = GetScrollPositionRelativeToViewport();
        base.OnScroll(eventData);
        // Positions are rounded to thousandths, so a change of about one counts as standing still,
        // and the parents get the event.
        if (MathF.Abs(GetScrollPositionRelativeToViewport() - before) <= SmallestScroll)
            UiEvents.ExecuteHierarchy(Transform.Parent?.SceneObject, eventData, UiEvents.Scroll);
    }

    /// <summary>0 at the beginning of the text, 1 at its end.</summary>
    public float GetScrollPositionRelativeToViewport()
    {
        if (!textComponent.IsAlive() || !textViewport.IsAlive()) return 0f;
        var hidden = textComponent.PreferredHeight - textViewport.Rect.height;
        // With 200 units hidden and the text moved by 50 this is 0.25. Text that fits gives 0 and
        // avoids a division by zero.
        return hidden <= 0f ? 0f : (textComponent.RectTransform.AnchoredPosition.Y / hidden * 1000f).RoundToInt() / 1000f;
    }

    private void AfterSubmit(bool wasEditing)
    {
        CheckIsFocusedChanged();
        // The selection moves on only when an edit has really ended, not when a submit has just
        // started one.
        if (wasEditing && !IsFocused && selectOnSubmit.IsAlive()) selectOnSubmit.BecomeSelected();
    }

    /// <summary>Keys give no commands now, so a command comes from another device.</summary>
    private MoveDirection? FindWayOut()
    {
        // A pushed direction leaves from anywhere in the text, so it is asked before the caret
        // matters.
        if (ZuInputModule.Instance.Alive()?.GetPushedDirection() is { } pushed) return pushed;
        if (IsGiven(ZelkCommands.Left, KeyCode.LeftArrow, isAtEdge: CaretPosition < 1)) return MoveDirection.Left;
        if (IsGiven(ZelkCommands.Up, KeyCode.UpArrow, isAtEdge: CaretPosition < 1)) return MoveDirection.Up;
        if (IsGiven(ZelkCommands.Right, KeyCode.RightArrow, isAtEdge: CaretPosition >= Text.Length)) return MoveDirection.Right;
        return IsGiven(ZelkCommands.Down, KeyCode.DownArrow, isAtEdge: CaretPosition >= Text.Length) ? MoveDirection.Down : null;
    }

    /// <summary>
    /// A command leaves from any caret position. An arrow key does so just at the edge and with
    /// nothing marked: in "abc" with the caret at 3, right and down leave, while left moves the
    /// caret.
    /// </summary>
    private bool IsGiven(ZelkCommands command, KeyCode key, bool isAtEdge) => InputMapping.GetKeyDown(command) ||
        (isAtEdge && SelectionAnchorPosition == SelectionFocusPosition && KeyboardKey.GetKeyDown(key));
}
