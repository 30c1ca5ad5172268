/*
 * Asks each game controller in turn for the wheel tap and then the drum tap, and lets the shared
 * helper write both into one state that starts out empty, so nothing carries over from an earlier
 * call.
 */
namespace Zelk.Gameplay;

/// <summary>Keys and buttons that tap the wheel and the drum.</summary>
public sealed class ButtonWheelAndDrumInput : WheelInputMethod
{
    protected override WheelInputState CalculateWheelInputState(PlayState playState)
    {
        var state = default(WheelInputState);
        foreach (var controller in GameControllers)
        {
            WheelInputMethodsHelpers.CheckInputCommandAndAssignToTap(
                ref state, NoteType.Tap, playState, controller, ZelkCommands.TapWheelButton, false);
            WheelInputMethodsHelpers.CheckInputCommandAndAssignToTap(
                ref state, NoteType.DrumStart, playState, controller, ZelkCommands.TapDrumButton, false);
        }
        return state;
    }
}
