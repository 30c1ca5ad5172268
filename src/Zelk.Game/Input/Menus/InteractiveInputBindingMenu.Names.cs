namespace Zelk.Input;

/// <summary>What commands are called, and what each device calls them.</summary>
public sealed partial class InteractiveInputBindingMenu
{
    private static Dictionary<ZelkCommands, string>? _userFriendlyCommandKeys;

    /// <summary>What is on the page comes in the order in which a player needs it; all else follows as its device lists it.</summary>
    private static readonly ZelkCommands[] NeededFirst = [.. InputMapping.CommandTable.Rows
        .Where(static row => row is { First: > 0, IsOfEditor: false }).OrderBy(static row => row.First).Select(static row => row.Command)];

    public static string GetUserFriendlyStringForCommand(ZelkCommands command)
    {
        if (TranslationSystem.Instance is not { } texts || !TranslationSystem.Settings.IsAlive()) return command.ToString();
        return texts.GetTranslationOrKey((_userFriendlyCommandKeys ??= FindCommandKeys(texts))[command]);
    }

    public static bool HasName(ZelkCommands command) =>
        TranslationSystem.Instance is { } texts && texts.GetTranslationLookup((_userFriendlyCommandKeys ??= FindCommandKeys(texts))[command], false).IsValid;

    /// <summary>
    /// Holding the wheel is a tap too. Where nothing has to be held to turn, both are one thing for the player, and what
    /// the page lists as the tap is bound as the hold.
    /// </summary>
    public static ZelkCommands GetCommandOnDevice(IGameController controller, ZelkCommands command)
    {
        if (command != ZelkCommands.TapWheelButton) return command;
        if (controller.GetControllerType() == GameControllerType.Mouse) return ShowSeparateGrab ? command : ZelkCommands.CursorGrabWheel;
        return controller is IMappableGameController mappable && !ShowSeparateMotionButtons(controller) &&
            mappable.BindableCommands.Contains(ZelkCommands.MotionGrabWheel) ? ZelkCommands.MotionGrabWheel : command;
    }

    public static bool ShowSeparateMotionButtons(IGameController controller) => controller is IXRGameController ||
        PlayerInputSettingsProfileStore.Instance is { } settings &&
        settings.UseMotionControls.GetValue() > 0 && settings.GamepadMotionAlwaysMoves.GetValue() <= 0;

    public static bool ShowMotionRelease(IGameController controller) => controller is IXRGameController
        ? DoHandsAlwaysTurn
        : PlayerInputSettingsProfileStore.Instance is { } settings &&
            settings.UseMotionControls.GetValue() > 0 && settings.GamepadMotionAlwaysMoves.GetValue() > 0;

    /// <summary>The mouse turns the wheel only while a button is held.</summary>
    internal static bool ShowSeparateGrab => !PlaySettings.OfPlayer(0).MouseAlwaysMoves;

    /// <summary>Settings on which it depends what there is to bind.</summary>
    private static (bool Mouse, bool Motion, bool MotionAlways, bool HandsAlways) FindWaysToTurn() => (ShowSeparateGrab,
        (PlayerInputSettingsProfileStore.Instance?.UseMotionControls).GetValue() > 0,
        (PlayerInputSettingsProfileStore.Instance?.GamepadMotionAlwaysMoves).GetValue() > 0, DoHandsAlwaysTurn);

    private static bool DoHandsAlwaysTurn => (XRPlayerSettingsData.Instance?.MotionAlwaysMoves).GetValue() > 0;

    private static Dictionary<ZelkCommands, string> FindCommandKeys(TranslationSystem texts)
    {
        var keys = InputMapping.CommandTable.Rows.Where(static row => row.Name != null).ToDictionary(static row => row.Command, static row => row.Name!);
        foreach (var command in Enum.GetValues<ZelkCommands>())
        {
            var name = command.ToString();
            string[] candidates =
                ["TrackEditor_" + name, name.StartsWith("Editor", StringComparison.Ordinal) ? "TrackEditor_" + name[6..] : "", "Command_" + name];
            keys.TryAdd(command, Array.Find(candidates, key => texts.GetTranslationLookup(key, false).IsValid) ?? name);
        }
        return keys;
    }
}
