/*
 * Stands in for an input device by turning script words into the wheel state that the game reads.
 * For each frame ScriptedPlay calls Begin, then Act for every entry that is due, and then updates
 * the track, which takes the result. Holds last from frame to frame; taps, flicks and turns last
 * for one.
 */
using System.Globalization;

namespace Zelk.Tests.Gameplay;

/// <summary>The player's hand on the wheel and the drum.</summary>
internal sealed class ScriptedHand : WheelInputMethod
{
    private WheelInputState _next;

    public void Begin()
    {
        _next.tappedWheel = _next.tappedDrum = null;
        _next.spinStartedThisFrame = 0;
        _next.cursorAngleDelta = 0;
        // A held wheel stays engaged without turning.
        _next.cursorIsEngaged = _next.holdingWheel;
    }

    public void Act(string action)
    {
        switch (action)
        {
            case "tap": _next.tappedWheel = new(); break;
            case "hold": (_next.tappedWheel, _next.holdingWheel) = (new(), true); break;
            case "let": _next.holdingWheel = false; break;
            case "beat": _next.tappedDrum = new(); break;
            case "beat+": (_next.tappedDrum, _next.holdingDrum) = (new(), true); break;
            case "beat-": _next.holdingDrum = false; break;
            case "flick+": _next.spinStartedThisFrame = 1; break;
            case "flick-": _next.spinStartedThisFrame = -1; break;
            default:
                // An unknown word fails the test here; "turn-5" gives -5 degrees.
                Assert.StartsWith("turn", action);
                _next.cursorAngleDelta = float.Parse(action[4..], CultureInfo.InvariantCulture);
                _next.cursorIsEngaged = true;
                break;
        }
    }

    protected override WheelInputState CalculateWheelInputState(PlayState playState) => _next;
}
