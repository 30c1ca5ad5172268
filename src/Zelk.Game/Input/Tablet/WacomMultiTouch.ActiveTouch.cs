namespace Zelk.Input;

public static partial class WacomMultiTouch
{
    private const int Began = 1, Moved = 2, Ended = 3;

    /// <summary>One thing that a finger on the tablet did.</summary>
    public struct WMTU_TouchData
    {
        public int deviceID;
        public int fingerID;

        /// <summary>From 0 at the left to 1.</summary>
        public float X;

        /// <summary>From 0 at the top to 1.</summary>
        public float Y;
        public int FrameNumber;

        /// <summary>1 for a finger that has come, 2 for one that moves, 3 for one that leaves.</summary>
        public int TouchState;
    }

    public sealed class ActiveTouch
    {
        public bool stillActive = true;
        public int fingerID;
        public int deviceID;

        /// <summary>How the game knows the finger.</summary>
        public int individualID;
        public WMTU_TouchData lastState;

        /// <summary>What happened since the last frame, oldest first.</summary>
        public readonly List<WMTU_TouchData> touchesStates = [];

        internal Touch Advance()
        {
            if (touchesStates.Count == 0)
            {
                if (lastState.TouchState == Began) lastState.TouchState = Moved;
            }
            else
            {
                lastState = touchesStates[^1];
                // However much it did at once: it was not there before.
                foreach (var state in touchesStates)
                    if (state.TouchState == Began) lastState.TouchState = Began;
                touchesStates.Clear();
            }
            return new Touch
            {
                id = individualID,
                position = new Vector2(lastState.X * Window.Width, (1f - lastState.Y) * Window.Height),
                phase = lastState.TouchState switch
                {
                    Moved => TouchPhase.Moved,
                    Ended => TouchPhase.Ended,
                    _ => TouchPhase.Began,
                },
            };
        }
    }
}
