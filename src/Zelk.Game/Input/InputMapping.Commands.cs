namespace Zelk.Input;

public static partial class InputMapping
{
    public const int EditorStartRange = 1000;
    public const int ClipSectionEditorStartRange = 2000;
    public const int DebugStartRange = 10000;

    /// <summary>One input gives at most one command of each of these.</summary>
    public static readonly IReadOnlyList<IReadOnlySet<ZelkCommands>> MutuallyExclusiveMappings =
    [
        new HashSet<ZelkCommands>
        {
            ZelkCommands.Submit, ZelkCommands.Cancel, ZelkCommands.Exit, ZelkCommands.MenuTabLeft,
            ZelkCommands.MenuTabRight, ZelkCommands.Context,
        },
        new HashSet<ZelkCommands> { ZelkCommands.Up, ZelkCommands.Down, ZelkCommands.Left, ZelkCommands.Right },
        new HashSet<ZelkCommands>
        {
            ZelkCommands.ControllerWheelDelta_Left, ZelkCommands.ControllerWheelDelta_Right,
            ZelkCommands.ControllerWheelDelta, ZelkCommands.CursorGrabWheel, ZelkCommands.MotionGrabWheel,
            ZelkCommands.MotionReleaseWheel, ZelkCommands.AlternatePress, ZelkCommands.TapDrumButton,
            ZelkCommands.TapWheelButton,
        },
        new HashSet<ZelkCommands>
        {
            ZelkCommands.Up, ZelkCommands.Down, ZelkCommands.Left, ZelkCommands.Right, ZelkCommands.MotionReleaseWheel,
            ZelkCommands.AlternatePress, ZelkCommands.TapDrumButton, ZelkCommands.TapWheelButton,
        },
        // Nobody plays with a key that pauses.
        new HashSet<ZelkCommands>
        {
            ZelkCommands.Pause, ZelkCommands.ControllerWheelDelta_Left, ZelkCommands.ControllerWheelDelta_Right, ZelkCommands.CursorGrabWheel,
            ZelkCommands.MotionGrabWheel, ZelkCommands.MotionReleaseWheel, ZelkCommands.TapDrumButton, ZelkCommands.TapWheelButton,
        },
        // On a keyboard the ways out of a menu pause, too.
        new HashSet<ZelkCommands>
        {
            ZelkCommands.Cancel, ZelkCommands.Exit, ZelkCommands.ControllerWheelDelta_Left, ZelkCommands.ControllerWheelDelta_Right,
            ZelkCommands.CursorGrabWheel, ZelkCommands.TapDrumButton, ZelkCommands.TapWheelButton,
        },
    ];

    /// <summary>Without a key for these nobody gets on, or out: the last one stays until there is another.</summary>
    public static readonly IReadOnlyList<ZelkCommands> NeverWithoutKey = [ZelkCommands.Submit, ZelkCommands.Cancel, ZelkCommands.Pause];

    /// <summary>Where a command's bindings act; all others act always.</summary>
    public static readonly IReadOnlyDictionary<ZelkCommands, ActionSets> SetForCommand =
        CommandTable.Rows.Where(static row => (row.Places & CommandInfo.Place.Menus) != 0).ToDictionary(static row => row.Command, static _ => ActionSets.Menu);

    public static bool IsEditorCommand(ZelkCommands command) => (int)command >= EditorStartRange;

    public static bool IsDebugCommand(ZelkCommands command) => (int)command >= DebugStartRange;
}
