namespace Zelk.Rendering;

/// <summary>Chooses what to show a player for a command: the picture of a button, or the name of a key.</summary>
public sealed partial class TutorialNoteVisual
{
    public const string GlyphSpriteStickHorizontal = " <sprite=\"Glyphlstick_horizontal\" index=0 tint=1/>";
    public const string GlyphSpriteStickLeft = " <sprite=\"Glyphlstick_left\" index=0 tint=1/>";
    public const string GlyphSpriteStickRight = " <sprite=\"Glyphlstick_right\" index=0 tint=1/>";
    public const string GlyphSpriteMouseHorizontal = " <sprite=\"Glyphmouse_horizontal\" index=0 tint=1/>";
    public const string GlyphSpriteMouseLeft = " <sprite=\"Glyphmouse_left\" index=0 tint=1/>";
    public const string GlyphSpriteMouseRight = " <sprite=\"Glyphmouse_right\" index=0 tint=1/>";

    private static (string Left, string Right, string Both) _turning;

    /// <summary>None when nothing is bound that can be shown.</summary>
    public static string? GetGlyphOrInputStringForCommand(IGameController? lastController, ZelkCommands command) =>
        GetKeyToDisplayForCommand(lastController, command) switch
        {
            IKeyWithGlyphs { PathToGlyphImage: { Length: > 0 } path } => GlyphTextureCache.GetRichTextStrForPath(path),
            { } key => key.GetName(),
            null => null,
        };

    /// <summary>The stick or the mouse that turns the wheel; empty for other devices.</summary>
    /// <param name="direction">Below 0 for left, above it for right, 0 for both.</param>
    public static string GetGlyphForDirection(IGameController? lastUsedController, int direction)
    {
        var (both, left, right) = ShowStickGlyph(lastUsedController)
            ? (GlyphSpriteStickHorizontal, GlyphSpriteStickLeft, GlyphSpriteStickRight)
            : ShowMouseGlyph(lastUsedController)
                ? (GlyphSpriteMouseHorizontal, GlyphSpriteMouseLeft, GlyphSpriteMouseRight)
                : ("", "", "");
        return direction switch { 0 => both, < 0 => left, _ => right };
    }

    /// <summary>What turns the wheel both ways: the picture of a stick or of the mouse, or the names of two keys.</summary>
    public static string GetInputForTurning(IGameController? lastUsedController)
    {
        if (GetNonXRControllerType(lastUsedController) != GameControllerType.Keyboard)
            return GetGlyphForDirection(lastUsedController, 0);
        var left = FirstKey(lastUsedController!, ZelkCommands.ControllerWheelDelta_Left);
        var right = FirstKey(lastUsedController!, ZelkCommands.ControllerWheelDelta_Right);
        if (left == null || right == null) return "";
        // Asked in every frame of play: the text is made once.
        var (leftName, rightName) = (left.GetName(), right.GetName());
        if (_turning.Left != leftName || _turning.Right != rightName) _turning = (leftName, rightName, $"{leftName} {rightName}");
        return _turning.Both;
    }

    /// <summary>A quick press of it spins the wheel. Sticks and the mouse have a picture instead.</summary>
    public static string GetKeyForSpin(IGameController? lastUsedController, int direction) =>
        GetNonXRControllerType(lastUsedController) != GameControllerType.Keyboard ? ""
            : FirstKey(lastUsedController!, direction > 0
                ? ZelkCommands.ControllerWheelDelta_Left
                : ZelkCommands.ControllerWheelDelta_Right)?.GetName() ?? "";

    /// <summary>Who has not turned the wheel yet has perhaps a gamepad in hand already.</summary>
    public static bool ShowStickGlyph(IGameController? controller) =>
        GetNonXRControllerType(controller ?? InputMapping.LastControllerInput) == GameControllerType.Controller;

    public static bool ShowMouseGlyph(IGameController? controller) =>
        GetNonXRControllerType(controller) == GameControllerType.Mouse;

    public static IKey? GetKeyToDisplayForCommand(IGameController? lastController, ZelkCommands command)
    {
        // Hands in the air press nothing that has a picture.
        if (lastController is IXRGameController) return null;
        var isWheelTap = command == ZelkCommands.TapWheelButton;
        switch (lastController?.GetControllerType())
        {
            case GameControllerType.Midi:
                return null;
            case GameControllerType.Controller:
                IKey? best = null;
                if (isWheelTap) best = GetKeyForController(lastController, ZelkCommands.AlternatePress, best);
                if (isWheelTap) best = GetKeyForController(lastController, ZelkCommands.MotionGrabWheel, best);
                return GetKeyForController(lastController, command, best);
            // Who plays with keys may have no mouse at hand.
            case GameControllerType.Keyboard when GetKeyForController(lastController, command, null) is { } key:
                return key;
            default:
                return (isWheelTap ? GetKeyForType(GameControllerType.Mouse, ZelkCommands.CursorGrabWheel) : null) ??
                    GetKeyForType(GameControllerType.Mouse, command) ??
                    GetKeyForType(GameControllerType.Keyboard, command);
        }
    }

    /// <summary>
    /// The best of the keys that give the command and the one found before. Beats are played with the shoulders.
    /// </summary>
    public static IKey? GetKeyForController(IGameController controller, ZelkCommands command, IKey? bestKey)
    {
        var wantsShoulder = command == ZelkCommands.TapDrumButton;
        var keys = controller.GetKeyHandles(InputMapping.ActionSets.Gameplay, command);
        for (var i = 0; i < (keys?.Count ?? 0); i++)
        {
            var key = keys![i];
            if (key is IKeyWithGlyphs glyph)
            {
                if (glyph.PathToGlyphImage.IsNullOrEmpty()) continue;
                bestKey ??= key;
                if (glyph.IsShoulder != wantsShoulder) continue;
                if (bestKey is not IKeyWithGlyphs best || best.IsShoulder != wantsShoulder) bestKey = key;
            }
            if (bestKey == null || key.GetDisplayPriority() < bestKey.GetDisplayPriority()) bestKey = key;
        }
        return bestKey;
    }

    private static IKey? FirstKey(IGameController controller, ZelkCommands command) =>
        controller.GetKeyHandles(InputMapping.ActionSets.Gameplay, command) is { Count: > 0 } keys ? keys[0] : null;

    public static IKey? GetKeyForType(GameControllerType type, ZelkCommands command)
    {
        foreach (var controller in InputMapping.AllControllers)
            if (controller.GetControllerType() == type &&
                GetKeyForController(controller, command, null) is { } key) return key;
        return null;
    }

    public static GameControllerType GetNonXRControllerType(IGameController? controller) =>
        controller is null or IXRGameController ? GameControllerType.Null : controller.GetControllerType();
}
