namespace Zelk.Input;

/// <summary>Gives every player who shares the keyboard a controller of their own.</summary>
public sealed partial class KeyboardInputService : InputService, IInputServiceWithControllerSplitting
{
    private readonly List<KeyboardGameController> keyboardGameControllers = [];
    private int _textGeneration;

    static KeyboardInputService() => StaticState.OnReset(static () =>
    {
        LastTypedAlphaNumericKeyOnFrame = 0;
        SourcesPreventingKeyboardInput = 0;
        _modifierFlagsBoundOnType = null;
    });

    public static KeyboardInputService? Instance =>
        PlayerServiceManager.Instance?.GetPreferredServiceProvider<KeyboardInputService>();

    /// <summary>The frame in which a letter or digit was last typed.</summary>
    public static int LastTypedAlphaNumericKeyOnFrame { get; private set; }

    /// <summary>The letters and digits that were typed then: several when the frame took long.</summary>
    public static List<char> LastTypedCharacters { get; } = [];

    /// <summary>Whoever uses the keyboard for something else counts this up, and down again.</summary>
    public static int SourcesPreventingKeyboardInput { get; set; }

    public static bool PreventKeyboardInput => SourcesPreventingKeyboardInput > 0;

    public KeyboardGameController? DefaultController => keyboardGameControllers.GetElementOrDefault(0);

    /// <summary>Counts somebody up or down, who notes whether they count already.</summary>
    public static void Block(ref bool isBlocking, bool block)
    {
        if (Utils.UpdateValue(ref isBlocking, block)) SourcesPreventingKeyboardInput += block ? 1 : -1;
    }

    public override bool InitService()
    {
        AddMissingControllers();
        ResetBindingModifierUsage();
        InputDevices.Changed += OnDeviceChange;
        if (InputDevices.Keyboard is { } keyboard) OnDeviceChange(keyboard, DeviceChange.Added);
        return true;
    }

    public override void UpdateService()
    {
        KeyboardKey.UpdateKeys();
        if (Utils.UpdateValue(ref _textGeneration, TranslationSystem.GenerationId)) OnLayoutChange();
        foreach (var controller in keyboardGameControllers) controller.UpdateController();
    }

    public override void GetAllGameControllers(List<IGameController> controllers)
    {
        if (!KeyboardKey.IsKeyboardConnected) return;
        foreach (var controller in keyboardGameControllers) controllers.Add(controller);
    }

    /// <summary>Also while no key was pressed yet, and for players whose bindings have only just come.</summary>
    public override void RebuildAllKeysIfNeeded()
    {
        AddMissingControllers();
        foreach (var controller in keyboardGameControllers) controller.RebuildKeysIfNeeded();
        // Keys listen to the modifiers that others of the same key use.
        ResetBindingModifierUsage();
    }

    public void SortControllers() =>
        keyboardGameControllers.Sort(static (a, b) => (a.InitialPlayerId ?? 0).CompareTo(b.InitialPlayerId ?? 0));

    public IGameController? SplitController(IGameController controller) => null;

    public bool CanSplit(IGameController controller) => false;

    public bool CanRemoveSplitController(IGameController controller) =>
        controller is KeyboardGameController { InitialPlayerId: > 0 } keyboard && keyboardGameControllers.Contains(keyboard);

    public bool RemoveSplitController(IGameController controller)
    {
        if (!CanRemoveSplitController(controller)) return false;
        var keyboard = (KeyboardGameController)controller;
        keyboardGameControllers.Remove(keyboard);
        KeyboardUserInputMapping.Instance.RemoveUserMappings(m => m.defaultPlayerId == keyboard.InitialPlayerId);
        KeyboardUserInputMapping.Instance.SaveUserMappings();
        return true;
    }

    private void AddMissingControllers()
    {
        var mappings = KeyboardUserInputMapping.Instance;
        // The player's own bindings win over those of the game.
        foreach (var asset in mappings.UserMappingAssets.Concat(mappings.InbuiltMappingAssets))
            if (!keyboardGameControllers.Exists(known => known.InitialPlayerId == asset.defaultPlayerId) &&
                asset.DeserializeToController() is KeyboardGameController controller) keyboardGameControllers.Add(controller);
        SortControllers();
    }

    private static void OnDeviceChange(InputDevice device, DeviceChange change)
    {
        if (device is not Keyboard keyboard) return;
        keyboard.CharacterTyped -= OnCharacterTyped;
        keyboard.LayoutChanged -= OnLayoutChange;
        if (change != DeviceChange.Added) return;
        keyboard.CharacterTyped += OnCharacterTyped;
        keyboard.LayoutChanged += OnLayoutChange;
        OnLayoutChange();
    }

    /// <summary>Commands that go by their letter have moved, and all keys may be called something else.</summary>
    private static void OnLayoutChange()
    {
        KeyboardKey.ForgetNames();
        Instance?.FollowLayout();
    }

    private void FollowLayout()
    {
        ResetBindingModifierUsage();
        foreach (var controller in keyboardGameControllers) controller.OnLayoutChange();
    }

    private static void OnCharacterTyped(char character)
    {
        if (!char.IsLetterOrDigit(character)) return;
        if (LastTypedAlphaNumericKeyOnFrame != Clock.Frame) LastTypedCharacters.Clear();
        LastTypedAlphaNumericKeyOnFrame = Clock.Frame;
        LastTypedCharacters.Add(character);
    }
}
