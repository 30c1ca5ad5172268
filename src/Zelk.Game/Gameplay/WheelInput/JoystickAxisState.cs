namespace Zelk.Gameplay;

/// <summary>One axis of one controller, and whether it was just flicked to either side.</summary>
public sealed class JoystickAxisState(IGameController controller, ZelkCommands command)
{
    public readonly IGameController controller = controller;
    public readonly ZelkCommands command = command;
    public int registeredOnFrame;
    public float currentValue;
    public DirectionState positiveDirection;
    public DirectionState negativeDirection;

    public void RegisterNewValue(float value)
    {
        registeredOnFrame = Clock.Frame;
        currentValue = value;
    }

    public struct DirectionState
    {
        private const float EngagesAbove = 0.75f;
        private const float LetsGoBelowPeak = 0.3f;

        private bool currentlyEngaged;
        private float maxValueSinceEngaged;

        /// <summary>True once for each push to the side; the axis has to come back before the next.</summary>
        public bool Check(float value)
        {
            if (currentlyEngaged)
            {
                maxValueSinceEngaged = Math.Max(maxValueSinceEngaged, value);
                if (value < maxValueSinceEngaged - LetsGoBelowPeak) this = default;
                return false;
            }
            if (value <= EngagesAbove) return false;
            (currentlyEngaged, maxValueSinceEngaged) = (true, value);
            return true;
        }
    }
}
