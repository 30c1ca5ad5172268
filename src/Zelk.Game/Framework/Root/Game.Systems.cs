namespace Zelk.Framework;

public abstract partial class Game
{
    /// <summary>In seconds. Whoever has waited for so long, such as for a thousand new songs, wants the game and no even pictures.</summary>
    private const double LongStart = 1.5;

    private readonly List<GameSystem> _gameSystems = [];
    private readonly StartWatch _startWatch = new();
    private readonly double _initialisingSince = Clock.RealNow;
    private IPermanentHandle?[] _gameSettingsHandles = [];

    /// <summary>
    /// The start takes so much of each frame, for something moves on the screen by now. Where pictures are slow it takes as
    /// long as they do, or it would last for twice as many.
    /// </summary>
    private static double SecondsPerFrame => Numbers.Clamp(Clock.UnscaledDelta / 2f, 0.012f, 0.03f);

    /// <summary>The next step may take as long as all before it in this frame, so it has to wait for the next one. But not for ever.</summary>
    internal bool IsFrameHalfUsed =>
        Clock.RealNow - Clock.UnscaledNow > SecondsPerFrame / 2.0 && Clock.UnscaledNow - _initialisingSince < LongStart;

    /// <summary>In the order in which they start.</summary>
    public IReadOnlyList<GameSystem> Systems => _gameSystems;

    /// <summary>The first system of this class. It is remembered, so asking costs nothing.</summary>
    public T? GetSystem<T>() where T : GameSystem
    {
        if (LoadedSystem<T>.system is { } known && LoadedSystem<T>.owner == this) return known;
        foreach (var system in _gameSystems)
            if (system is T found)
            {
                (LoadedSystem<T>.system, LoadedSystem<T>.owner) = (found, this);
                return found;
            }
        return null;
    }

    /// <summary>The last system that implements this. It searches each time: keep the answer.</summary>
    public T? GetSystemInterface<T>() where T : class
    {
        for (var i = _gameSystems.Count - 1; i >= 0; i--)
            if (_gameSystems[i] is T found) return found;
        return null;
    }

    /// <summary>Adds the game's systems behind those that bring the content.</summary>
    protected virtual void GetGameSystems(List<GameSystem> gameSystemsToInit)
    {
        gameSystemsToInit.Add(new AssetBundleSystem());
        gameSystemsToInit.Add(new AssetLoadingSystem());
    }

    private void AddGameSystems()
    {
        GetGameSystems(_gameSystems);
        _gameSettingsHandles = new IPermanentHandle?[_gameSystems.Count];
        for (var i = 0; i < _gameSystems.Count; i++) _gameSettingsHandles[i] = _gameSystems[i].GetSettingsHandle();
    }

    private void UpdateInitialising()
    {
        ContentStore.SecondsPerFrame = SecondsPerFrame;
        var (isBlocked, areAllInitialized) = (IsFrameHalfUsed, true);
        for (var i = 0; i < _gameSystems.Count; i++)
        {
            var system = _gameSystems[i];
            if (!isBlocked) StepInitialising(system, _gameSettingsHandles[i]);
            isBlocked |= system.BlockSubsequentSystemsFromInitialising || IsFrameHalfUsed;
            areAllInitialized &= system.IsInitialized;
        }
        if (areAllInitialized) State = GameState.Initialised;
        else _startWatch.Update(_gameSystems);
    }

    private void StepInitialising(GameSystem system, IPermanentHandle? settings)
    {
        if (!system.HasAppliedSettings)
        {
            settings?.UpdateHandle();
            if (settings == null || settings.HasError || settings.IsLoaded)
            {
                system.Init(settings?.Asset);
                system.HasAppliedSettings = true;
                if (IsFrameHalfUsed) return;
            }
        }
        system.UpdateInitialising();
    }

    private void UpdateInitialised()
    {
        foreach (var system in _gameSystems)
        {
            using var profiler = ProfilerBlock.Start(system.SystemName);
            system.UpdateInitialised();
        }
    }

    /// <summary>What fails to end must not keep the rest from saving.</summary>
    protected static void End(string name, Action end)
    {
        try
        {
            end();
        }
        catch (Exception e)
        {
            Log.Exception(e, $"shutdown of {name}");
        }
    }

    private void ForgetSystems() => _gameSystems.Clear();

    private static class LoadedSystem<T> where T : GameSystem
    {
        public static T? system;
        public static Game? owner;

        static LoadedSystem() => StaticState.OnReset(static () => (system, owner) = (null, null));
    }
}
