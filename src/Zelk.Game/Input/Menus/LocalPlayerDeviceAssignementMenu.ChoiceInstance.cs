/*
 * Drives one row of the device question. Show binds the row to a controller, and Update then runs
 * each frame to light the label and to move the choice with that controller's own horizontal
 * input. A new choice goes straight into PlayerForControllerId. Rows are reused: the menu adds
 * them when there are more devices than rows, and passes null to hide those left over.
 */
namespace Zelk.Input;

public sealed partial class LocalPlayerDeviceAssignementMenu
{
    /// <summary>
    /// HearFirstPresses reads these too, so a command added here both lights a row and counts as a
    /// first press there.
    /// </summary>
    private static readonly ZelkCommands[] AnyKeyCommands =
    [
        ZelkCommands.Submit, ZelkCommands.Context, ZelkCommands.Left, ZelkCommands.Up, ZelkCommands.Down, ZelkCommands.Right,
        ZelkCommands.TapWheelButton, ZelkCommands.TapDrumButton,
    ];

    /// <summary>The player of one device.</summary>
    private sealed class ChoiceInstance
    {
        private const float UsedTilt = 0.6f, FadeSpeed = 3f, LabelColor = 1f, UsedColor = 0.25f, AlphaAtRest = 0.6f;

        /// <summary>
        /// The menu's own list, not a copy: "-" stands at 0 and player n at n + 1, and OnEnable
        /// refills it.
        /// </summary>
        private readonly List<string> _names;
        private readonly ZuNavigableOptionMultiChoice option;
        private readonly TranslatedText? label;
        private readonly HdrMeshEffect? labelPalette;

        /// <summary>For a query that asks several.</summary>
        private readonly List<IGameController> _tmpControllers = [];
        private IGameController? currentController;
        private int? joystickDirLastFrame;
        private float? lastUsedControllerAtTime;

        public ChoiceInstance(SceneObject instance, List<string> names)
        {
            _names = names;
            option = instance.Get<ZuNavigableOptionMultiChoice>()!;
            label = instance.FindInDescendants<TranslatedText>(inactiveToo: true);
            labelPalette = label?.SceneObject.GetOrAdd<HdrMeshEffect>();
        }

        /// <param name="controller">None hides it.</param>
        public void Show(IGameController? controller, List<IGameController> controllers)
        {
            (currentController, joystickDirLastFrame, lastUsedControllerAtTime) = (controller, null, null);
            _tmpControllers.Clear();
            option.SceneObject.SetActiveIfNeeded(controller != null);
            if (controller == null) return;
            _tmpControllers.Add(controller);
            option.SceneObject.Name = $"Device {controller.UniqueId}";
            label.SetTranslationKeyOrString(InteractiveInputBindingMenu.GetControllerTitle(controller, controllers));
            // Players count from 0 with -1 for nobody, entries from 0 with "-" first, hence the
            // shift by one: player 1 shows as entry 2, and picking entry 0 stores -1. With two
            // players a stored 3 is clamped to entry 2. The lookup needs the device to be in the
            // dictionary, which CheckForControllerChanges sees to before it shows the rows.
            option.SetCallbacksAndValue((PlayerForControllerId[controller.UniqueId] + 1).Clamp(0, PlayerCount), new(
                static () => IntRange.FromCount(PlayerCount + 1), _names.GetElementOrDefault, null,
                value => PlayerForControllerId[controller.UniqueId] = value - 1));
        }

        public void Update()
        {
            if (currentController == null) return;
            if (IsUsed(currentController)) lastUsedControllerAtTime = Clock.UnscaledTime;
            // Full light at the moment of use, gone after a third of a second. After 0.1 s it is
            // 0.7, which gives an alpha of 0.6 + 0.4 * 0.7 = 0.88.
            var light = lastUsedControllerAtTime is { } used ? 1f - ((Clock.UnscaledTime - used) * FadeSpeed).Clamp01() : 0f;
            if (labelPalette.IsAlive())
                (labelPalette.ColorIndex, labelPalette.Alpha) = (LabelColor + UsedColor * light, AlphaAtRest + (1f - AlphaAtRest) * light);
            // The list holds just this row's controller, so no other device can move this choice.
            option.ChangeOption(
                InputMapping.HandleHorizontalMovementFromControllers(_tmpControllers, ref joystickDirLastFrame, alsoFromMenus: true), instant: false);
        }

        /// <summary>
        /// Presses and releases count, but not a button that is merely held: its light fades until
        /// it is let go.
        /// </summary>
        private static bool IsUsed(IGameController controller)
        {
            foreach (var command in AnyKeyCommands)
                if (controller.GetKeyDown(command) || controller.GetKeyUp(command)) return true;
            return controller.GetJoystick(ZelkCommands.JoystickMenu).Length() > UsedTilt ||
                MathF.Abs(controller.GetKeyValue(ZelkCommands.MidiWheelDelta)) > UsedTilt;
        }
    }
}
