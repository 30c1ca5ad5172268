namespace Zelk.UI;

/// <summary>Steps from control to control. A direction that is held repeats, ever faster.</summary>
public sealed partial class ZuInputModule
{
    private const float AxisNoise = 0.001f;
    private const float SmallestStick = 0.1f;
    private const float SmallestStep = 0.7f;
    private const float MidiSteps = 0.05f;

    private CurrentMoveState _horizontal, _vertical;
    private Vector2 _moveVector, _moveVectorBefore;
    private float _accumulatedMidi;
    private int _moveVectorOfFrame = -1;
    private int _activeMoveCount;

    /// <summary>A direction that is being held.</summary>
    private struct CurrentMoveState
    {
        public MoveDirection? direction;
        public double timeStarted;
        public int movesMade;
        public int? noMoreMovesAfterCount;
    }

    /// <summary>How many steps the held direction had made before the one that is being made.</summary>
    public static int ConsecutiveMovesMadeInActiveDirection => Instance.Alive()?._activeMoveCount ?? 0;

    public Vector2 LastInputFrameMoveVector { get => _moveVector; set => _moveVector = value; }

    /// <summary>From 1 to 5: long lists go by faster the longer a direction is held.</summary>
    public static int GetMoveMultiplier() => GetMoveMultiplierForCount(ConsecutiveMovesMadeInActiveDirection);

    public static int GetMoveMultiplierForCount(int count) => (count / 5).Clamp(0, 4) + 1;

    /// <summary>How many steps a direction has made that was held so many seconds, as if it pushed something heavy.</summary>
    public static float GetMoveCountForTime(float seconds)
    {
        const double rate = 0.1625189;
        const float speed = 12.306261f, start = 75.72203f;
        var time = 3f * seconds;
        var slowed = (float)Math.Pow(2.7182817f, -rate * time);
        return (slowed - 1f) * start + speed * time;
    }

    /// <summary>Directions that are held now make no further steps until they are let go.</summary>
    public static void DisableMovesHeldInTheSameDirection()
    {
        if (Instance.Alive() is not { } module) return;
        module._horizontal.noMoreMovesAfterCount = module._horizontal.movesMade;
        module._vertical.noMoreMovesAfterCount = module._vertical.movesMade;
    }

    /// <summary>Where a stick went in this frame, not where it is held.</summary>
    public MoveDirection? GetPushedDirection()
    {
        var move = GetRawMoveVector();
        return NavigationModeThisFrame == NavigationMode.Joystick && IsStep(move) && !IsStep(_moveVectorBefore) ? AxisEventData.DirectionOf(move) : null;

        static bool IsStep(Vector2 move) => MathF.Max(MathF.Abs(move.X), MathF.Abs(move.Y)) > SmallestStep;
    }

    public MoveDirection GetCurrentMoveDir() => AxisEventData.DirectionOf(GetRawMoveVector());

    /// <returns>Whether a handler used one of the steps.</returns>
    public bool SendMoveEventToSelectedObject(Vector2? move = null)
    {
        var (x, y) = move is { } v ? (v.X, v.Y) : (GetRawMoveVector().X, GetRawMoveVector().Y);
        // Both, not one or the other.
        return SendMoves(ref _horizontal, x, Vector2.UnitX) | SendMoves(ref _vertical, y, Vector2.UnitY);
    }

    private bool SendMoves(ref CurrentMoveState state, float amount, Vector2 axis)
    {
        if (MathF.Abs(amount) <= SmallestStep)
        {
            state = default;
            return false;
        }
        var data = GetAxisEventData(axis * MathF.Sign(amount));
        if (state.direction != data.MoveDirection) state = new CurrentMoveState();
        var allowed = state.direction == null
            ? 1
            : GetMoveCountForTime((float)(Clock.UnscaledNow - state.timeStarted)).CeilToInt();
        while (state.movesMade < Math.Min(allowed, state.noMoreMovesAfterCount ?? allowed))
        {
            _activeMoveCount = state.movesMade;
            // Selection may have moved on: each step starts from where the last one led.
            UiEvents.Execute(EventSystem.SelectedObject, data, UiEvents.Move);
            if (state.direction != data.MoveDirection)
                state = new CurrentMoveState { direction = data.MoveDirection, timeStarted = Clock.UnscaledNow };
            state.movesMade++;
        }
        return data.Used;
    }

    private Vector2 GetRawMoveVector()
    {
        if (!Utils.UpdateValue(ref _moveVectorOfFrame, Clock.Frame)) return _moveVector;
        _moveVectorBefore = _moveVector;
        var isHorizontal = CurrentMenu?.navigationAxis == ZelkMenu.NavigationAxis.Horizontal;
        var move = ReadKeys();
        if (move != Vector2.Zero) NavigationModeThisFrame = NavigationMode.Digital;
        else if (!ReadMidiWheel(isHorizontal, ref move)) ReadSticks(isHorizontal, ref move);
        return _moveVector = move;
    }

    private static Vector2 ReadKeys() => new(
        InputMapping.IsGiven(ZelkCommands.Left) ? -1f : InputMapping.IsGiven(ZelkCommands.Right) ? 1f : 0f,
        InputMapping.IsGiven(ZelkCommands.Up) ? 1f : InputMapping.IsGiven(ZelkCommands.Down) ? -1f : 0f);

    /// <summary>At most one step a frame. What is left of a turn is kept.</summary>
    private bool ReadMidiWheel(bool isHorizontal, ref Vector2 move)
    {
        var turn = ZuInput!.GetAxisRaw(ZelkCommands.MidiWheelDelta);
        if (MathF.Abs(turn) <= AxisNoise) return false;
        _accumulatedMidi += MidiSteps * turn;
        if (MathF.Abs(_accumulatedMidi) < 1f) return true;
        NavigationModeThisFrame = NavigationMode.Midi;
        var step = MathF.Sign(_accumulatedMidi);
        _accumulatedMidi -= step;
        if (isHorizontal) move.X = -step;
        else move.Y = step;
        return true;
    }

    private void ReadSticks(bool isHorizontal, ref Vector2 move)
    {
        move = ZuInput!.GetJoystick(ControllerAxes);
        if (move.LengthSquared() > SmallestStick)
        {
            NavigationModeThisFrame = NavigationMode.Joystick;
            return;
        }
        var axis = ZuInput.GetAxisRaw(ControllerAxes);
        if (MathF.Abs(axis) <= SmallestStick) return;
        NavigationModeThisFrame = NavigationMode.SingleAxis;
        if (isHorizontal) move.X = axis;
        else move.Y = axis;
    }
}
