/*
 * Handles one frame of input in Process: first the selected object gets its update, move, submit
 * and cancel, then fingers or, without any, the mouse drive the press, move and drag steps of the
 * base class. EventSystem calls ActivateModule a frame before the first Process, and
 * DeactivateModule when it gives the module up.
 */
namespace Brenko.Engine;

/// <summary>
/// Lets keyboard, gamepads, mouse and fingers use an interface without any bindings of a game: tools and tests need no
/// more.
/// </summary>
public sealed class StandardInputModule : PointerInputModule
{
    private const double SecondsBeforeRepeat = 0.5;
    private const double SecondsBetweenRepeats = 0.1;

    private readonly List<PointerEventData> _gone = [];
    private MoveDirection _heldDirection = MoveDirection.None;
    private double _nextMoveAt;

    public override void ActivateModule()
    {
        if (EventSystem.SelectedObject is null) EventSystem.SetSelectedObject(EventSystem.FirstSelectedObject, GetBaseEventData());
    }

    /// <summary>
    /// Ends running drags and releases pressed objects without a click, besides clearing the
    /// selection.
    /// </summary>
    public override void DeactivateModule() => ClearSelection();

    public override void Process()
    {
        if (!EventSystem.IsFocused) return;
        var data = GetBaseEventData();
        UiEvents.Execute(EventSystem.SelectedObject, data, UiEvents.UpdateSelected);
        // A handler that marks the update as used keeps this frame's keys from also moving,
        // submitting or cancelling.
        if (EventSystem.SendNavigationEvents && !data.Used)
        {
            SendMove();
            SendSubmitAndCancel();
        }
        if (!ProcessTouches() && Input.MousePresent) ProcessMouse();
    }

    private void SendMove()
    {
        var data = GetAxisEventData(new Vector2(Input.GetAxisRaw(BaseInput.HorizontalAxis), Input.GetAxisRaw(BaseInput.VerticalAxis)));
        var isSame = data.MoveDirection == _heldDirection;
        _heldDirection = data.MoveDirection;
        // A new direction moves at once and a held one waits: held from 0 s, it moves at 0, then
        // at about 0.5, 0.6 and 0.7 s. Letting go stores None above, so the next push counts as
        // new.
        if (data.MoveDirection == MoveDirection.None || (isSame && Clock.UnscaledNow < _nextMoveAt)) return;
        _nextMoveAt = Clock.UnscaledNow + (isSame ? SecondsBetweenRepeats : SecondsBeforeRepeat);
        UiEvents.Execute(EventSystem.SelectedObject, data, UiEvents.Move);
    }

    private void SendSubmitAndCancel()
    {
        if (Input.GetButtonDown(BaseInput.SubmitButton))
            UiEvents.Execute(EventSystem.SelectedObject, GetBaseEventData(), UiEvents.Submit);
        if (Input.GetButtonDown(BaseInput.CancelButton))
            UiEvents.Execute(EventSystem.SelectedObject, GetBaseEventData(), UiEvents.Cancel);
    }

    private bool ProcessTouches()
    {
        var count = Input.TouchCount;
        for (var i = 0; i < count; i++)
        {
            var data = GetTouchPointerEventData(Input.GetTouch(i), out var pressed, out var released);
            if (pressed) ProcessPress(data);
            if (!released)
            {
                ProcessMove(data);
                ProcessDrag(data);
                continue;
            }
            // A cancelled touch has no hit, so its release gives no click.
            ProcessRelease(data);
            _gone.Add(data);
        }
        // Once its pointer is removed, a later touch with the same id starts with fresh data and
        // no movement.
        foreach (var data in _gone) RemovePointerData(data);
        _gone.Clear();
        return count > 0;
    }

    private void ProcessMouse()
    {
        var buttons = GetMousePointerEventData(0);
        for (var i = 0; i < buttons.Length; i++)
        {
            var button = buttons[i];
            // Press goes before release, so that both in one frame can still make a click.
            if (button.PressedThisFrame) ProcessPress(button.Data);
            if (button.ReleasedThisFrame) ProcessRelease(button.Data);
            // The three buttons share one position; moving each would repeat the same move events.
            if (i == 0) ProcessMove(button.Data);
            ProcessDrag(button.Data);
        }
        var left = buttons[0].Data;
        if (left.ScrollDelta != Vector2.Zero && left.CurrentHit.IsValid)
            UiEvents.ExecuteHierarchy(left.CurrentHit.SceneObject, left, UiEvents.Scroll);
    }
}
