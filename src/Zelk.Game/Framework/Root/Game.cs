namespace Zelk.Framework;

/// <summary>
/// The root of the running program: one object that makes the game's systems, starts them in their order over several
/// frames, updates them every frame and shuts them down in reverse.
/// </summary>
[UpdateIn(UpdateGroup.Root)]
public abstract partial class Game : Component
{
    private GameState _state;

    static Game() => StaticState.OnReset(static () =>
    {
        Instance = null;
        OnBeforeSystemsUpdate = null;
    });

    /// <summary>Every frame, before any system has its turn.</summary>
    public static event Action? OnBeforeSystemsUpdate;

    public static Game? Instance { get; private set; }

    /// <summary>In pixels. In a headset menus are as wide as ever, whatever window lies on the desk.</summary>
    public static Vector2 ScreenDimensions => XRSystem.ActiveXRPlayerRig?.screenCamera.Alive()?.PixelSize ?? Window.Size;

    /// <summary>The part of the screen that nothing covers.</summary>
    public static Rect ScreenSafeArea => XRSystem.Connected ? new Rect(Vector2.Zero, ScreenDimensions) : Window.SafeArea;

    /// <summary>Setting it leaves the old state, enters the new one and gives that its first update at once.</summary>
    public GameState State
    {
        get => _state;
        private set
        {
            _state = value;
            switch (value)
            {
                case GameState.Initialising: AddGameSystems(); break;
                case GameState.Initialised: EnterInitialised(); break;
                case GameState.ShuttingDown: EnterShuttingDown(); break;
                case GameState.ShutDown: ForgetSystems(); break;
            }
            UpdateState();
        }
    }

    /// <summary>Makes the root of this game, or answers the one there is.</summary>
    public static Game Create() => Create<ZelkGame>();

    public static Game Create<T>() where T : Game
    {
        if (!Instance.IsAlive()) new SceneObject("Game").Add<T>();
        return Instance!;
    }

    /// <summary>The services that supply accounts, stored values and controllers.</summary>
    public virtual void GetServices(List<Type> services)
    {
    }

    /// <summary>Ends the game in order: everything is saved and released when this returns.</summary>
    public void Shutdown()
    {
        if (_state is not (GameState.Initialising or GameState.Initialised)) return;
        State = GameState.ShuttingDown;
        Instance = null;
    }

    protected override void OnCreated()
    {
        Instance = this;
        Dispatcher.Initialize();
        State = GameState.Initialising;
    }

    protected override void OnUpdate()
    {
        OnBeforeSystemsUpdate?.Invoke();
        UpdateState();
    }

    protected override void OnApplicationQuit() => Shutdown();

    protected override void OnDestroy()
    {
        if (Instance == this) Instance = null;
    }

    protected virtual void EnterInitialised()
    {
    }

    protected virtual void EnterShuttingDown()
    {
        for (var i = _gameSystems.Count - 1; i >= 0; i--) End(_gameSystems[i].SystemName, _gameSystems[i].Shutdown);
    }

    private void UpdateState()
    {
        switch (_state)
        {
            case GameState.Initialising: UpdateInitialising(); break;
            case GameState.Initialised: UpdateInitialised(); break;
            case GameState.ShuttingDown: State = GameState.ShutDown; break;
        }
    }

    public enum GameState
    {
        None = 0,
        Initialising = 1,
        Initialised = 2,
        ShuttingDown = 3,
        ShutDown = 4,
    }
}
