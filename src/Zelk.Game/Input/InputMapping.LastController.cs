namespace Zelk.Input;

public static partial class InputMapping
{
    private static GameControllerType _lastControllerTypeAfterUpdate;

    public static IGameController? LastControllerInput { get; set; }

    /// <summary>The last one whose keys can be shown as pictures.</summary>
    public static IGameController? LastControllerWithGlyphs { get; set; }

    /// <summary>
    /// As it was at the end of the update before this frame's. The mouse reports itself before the update, keys after it:
    /// menus see either change.
    /// </summary>
    public static GameControllerType PreviousLastControllerType { get; set; }

    public static float LastMadeInputAtUnscaledTime { get; set; }

    public static float UnscaledTimeSinceLastMadeInput => Clock.UnscaledTime - LastMadeInputAtUnscaledTime;

    public static GameControllerType LastControllerType => LastControllerInput switch
    {
        null => GameControllerType.Null,
        IXRGameController hand => hand.GetCurrentXRControllerType(),
        var controller => controller.GetControllerType(),
    };

    /// <summary>Whoever gives input is the controller in use: menus and pictures of buttons follow it.</summary>
    public static void SetLastControllerInput(IGameController controller)
    {
        if (IsInputDisabled) return;
        // Hands in the air push tables.
        if (LastControllerInput is IXRGameController && controller is not IXRGameController &&
            controller.GetControllerType() == GameControllerType.Mouse) return;
        LastMadeInputAtUnscaledTime = Clock.UnscaledTime;
        LastControllerInput = controller;
        if (controller.ProvidesGlyphInfo) LastControllerWithGlyphs = controller;
    }
}
