/*
 * Runs the dialog's cycle from frame to frame. UpdateAnimateInOut paints the box at InAmount,
 * closes a shown message that is over, and once the box has faded out either takes the next
 * message from the queue or shuts the dialog. OpenMenu also calls it once for a fresh dialog,
 * after setting currentMessage and _openedOnFrame.
 */
namespace Zelk.UI;

public partial class ModalMessageDialog
{
    private const float SecondsWithoutButtons = 3.5f;
    private const float FadedOut = 0.02f;

    /// <summary>Often it speaks of a screen that has only come, which has enough to do in its first frames.</summary>
    private const int FramesLate = 2;

    [NotStored] private int _openedOnFrame;

    /// <summary>
    /// Opened on frame 100, the box holds still through 102 and starts to come in on 103.
    /// </summary>
    protected override bool MayMove => Clock.Frame - _openedOnFrame > FramesLate;

    protected override void UpdateAnimateInOut()
    {
        SceneObject.SetActiveIfNeeded(IsActive || InAmount > 0f);
        ShouldBeOpen = currentMessage != null;
        FadeBox();
        if (currentMessage is { } message)
        {
            // A message without buttons has no cancel callback, so CancelPressed just closes it.
            if (InAmount > OpenEnoughForInput && IsOver(message)) CancelPressed();
            return;
        }
        if (InAmount > FadedOut) return;
        if (queuedMessages.Count > 0)
        {
            SetupNextMessage();
            // Was set to false above, before there was a current message.
            ShouldBeOpen = true;
        }
        else if (SceneObject.ActiveSelf) CloseMenu(true);
    }

    private bool IsOver(ModalMessage message) => message.Mode == ModalMessageMode.ButtonDialog
        ? ZuNavigable.CanUseShortcut && (InputMapping.GetKeyDown(ZelkCommands.Exit) || InputMapping.GetKeyDown(ZelkCommands.Cancel))
        : Clock.UnscaledNow - message.displayedAtTime > SecondsWithoutButtons;

    /// <summary>The dark behind the box stays between two messages.</summary>
    private void FadeBox()
    {
        if (canvasGroup.IsAlive() && canvasGroup.Alpha != InAmount) canvasGroup.Alpha = InAmount;
        SetScale(container.Alive()?.Transform, ZuSelectionListDisplay.ScaleForAlpha(InAmount));
        if (!characterAndBackingCanvas.IsAlive()) return;
        var backing = characterAndBackingCanvas.Alpha;
        // Between two messages InAmount falls to 0.02 while this stays at 1; after the last one it
        // follows InAmount down.
        backing = IsActive ? MathF.Max(backing, InAmount) : MathF.Min(backing, InAmount);
        if (characterAndBackingCanvas.Alpha != backing) characterAndBackingCanvas.Alpha = backing;
        SetScale(characterAndBackingCanvas.Transform, ZuSelectionListDisplay.ScaleForAlpha(backing));
    }

    private static void SetScale(Transform? transform, float scale)
    {
        if (transform != null && transform.LocalScale.X != scale) transform.LocalScale = new Vector3(scale);
    }
}
