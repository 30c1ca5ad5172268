/*
 * Makes ten controllers for each inbuilt mapping at the start, one for each joystick place, and
 * changes their keys to read that place. Each update fetches the joystick names anew, then updates
 * the keys of those controllers whose place holds a matching name. The list of controllers rests
 * on the names of the last update, so it gets none before the first.
 */
namespace Zelk.Input;

/// <summary>Offers a controller for every joystick whose name is that of a turntable.</summary>
public sealed class DJHeroInputService : InputService
{
    private const int Joysticks = 10;
    private const int ButtonsPerJoystick = 20;

    private readonly List<ControllerTypeWithContollers> controllerTypes = [];
    private IReadOnlyList<string> joystickNames = [];

    /// <summary>One kind of turntable, with a controller for every place where one may be plugged in.</summary>
    public sealed record ControllerTypeWithContollers(
        string[] acceptableJoystickNames, List<DJHeroGameController> gameControllers);

    public override ControllerConfigurationType ControllerConfigurationType => ControllerConfigurationType.None;

    public override bool InitService()
    {
        foreach (var asset in InputMappingHelper.LoadInbuiltMappings<DJHeroMappingAsset>())
        {
            var controllers = new List<DJHeroGameController>();
            for (var joystick = 1; joystick <= Joysticks; joystick++)
            {
                // Each place deserializes its own controller, because MoveToJoystick changes the
                // keys themselves.
                var controller = (DJHeroGameController)asset.DeserializeToController()!;
                foreach (var key in controller.Keys) MoveToJoystick(key, joystick);
                controllers.Add(controller);
            }
            controllerTypes.Add(new ControllerTypeWithContollers(asset.acceptableJoystickNames, controllers));
        }
        return true;
    }

    public override void UpdateService()
    {
        // The names must come first, as IsPluggedIn reads them below.
        joystickNames = LegacyJoysticks.Current.Names;
        foreach (var type in controllerTypes)
            for (var i = 0; i < type.gameControllers.Count; i++)
                if (IsPluggedIn(type, i))
                    foreach (var key in type.gameControllers[i].Keys) key.Update();
    }

    public override void GetAllGameControllers(List<IGameController> controllers)
    {
        foreach (var type in controllerTypes)
            for (var i = 0; i < type.gameControllers.Count; i++)
                if (IsPluggedIn(type, i)) controllers.Add(type.gameControllers[i]);
    }

    /// <summary>
    /// The place counts from 0 here, but from 1 in MoveToJoystick: controller 0 reads joystick 1.
    /// Part of the name is enough for a match, but upper and lower case must agree.
    /// </summary>
    private bool IsPluggedIn(ControllerTypeWithContollers type, int joystick)
    {
        if (joystick >= joystickNames.Count) return false;
        foreach (var name in type.acceptableJoystickNames)
            if (joystickNames[joystick].Contains(name, StringComparison.Ordinal)) return true;
        return false;
    }

    /// <summary>The bindings speak of the first joystick.</summary>
    private static void MoveToJoystick(DJHeroKey key, int joystick)
    {
        // For joystick 3, "analog 1" becomes "joystick 3 analog 1". Other axis names, the empty
        // one too, stay as they are.
        if (key.axis.StartsWith("analog", StringComparison.Ordinal)) key.axis = $"joystick {joystick} {key.axis}";
        // The codes of each joystick follow those of the one before in blocks of 20: for joystick
        // 3, button 4 of the first moves up by 40. Joystick 1 adds 0, and codes outside the first
        // block are left alone.
        if (key.buttonCode is >= KeyCode.Joystick1Button0 and <= KeyCode.Joystick1Button19)
            key.buttonCode += ButtonsPerJoystick * (joystick - 1);
    }
}
