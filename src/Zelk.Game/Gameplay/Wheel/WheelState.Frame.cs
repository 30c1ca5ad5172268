/*
 * Opens a frame for the wheel and must run before anything turns it, because AngleChange is
 * measured from the angle saved here.
 */
namespace Zelk.Gameplay;

public sealed partial class WheelState
{
    public void BeginFrame(float seconds, bool isInGame)
    {
        time += seconds;
        deltaTime = seconds;
        wheelInputEnabled = isInGame;
        inertialWheelMovementThisFrame = 0f;
        prevFrameAngle = currentAngle;
        prevVisualAngle = visualAngle;
    }
}
