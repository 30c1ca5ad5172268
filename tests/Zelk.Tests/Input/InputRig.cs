using Zelk.Services;
using Zelk.States;

namespace Zelk.Tests.Input;

/// <summary>
/// The game's input with all its services, as it runs in the game, over devices without hardware. What the player stored
/// stays in the rig's hands, so that a second rig can start with it.
/// </summary>
internal sealed class InputRig : IDisposable
{
    private readonly PlayerServiceManager _manager;

    /// <param name="values">Keeps what the player stores; without it the dictionary does.</param>
    public InputRig(Dictionary<string, string?>? stored = null, TestHost? host = null, Type? values = null)
    {
        Host = host ?? new TestHost();
        Stored = StoredValues.Shared = stored ?? [];
        _manager = new PlayerServiceManager();
        _manager.InitServices([
            values ?? typeof(StoredValues), typeof(KeyboardInputService), typeof(MouseInputService),
            typeof(EngineInputSystemService),
        ]);
        // Before everybody who asks for commands, as the game's root does.
        FrameLoop.Add(FramePhase.Continue, () =>
        {
            _manager.UpdateServices();
            // Where there are menus, the manager of states does it.
            if (Zelk.States.GameStateManager.Instance == null) InputMapping.Update(IsInGame);
        });
        KeyboardKey.IsKeyboardConnected = true;
        _ = (Host.Keyboard, Host.Mouse);
        Host.Step();
    }

    public TestHost Host { get; }

    public Dictionary<string, string?> Stored { get; }

    public bool IsInGame { get; set; }

    public T Service<T>() where T : class => _manager.GetPreferredServiceProvider<T>()!;

    public Gamepad PlugInGamepad(Gamepad? pad = null)
    {
        InputDevices.Add(pad ??= new Gamepad());
        Host.Step();
        return pad;
    }

    public void Press(KeyCode code)
    {
        Host.Keyboard.Press(code);
        Host.Step();
    }

    public void Release(KeyCode code)
    {
        Host.Keyboard.Release(code);
        Host.Step();
    }

    public void Dispose() => Host.Dispose();
}
