namespace Zelk.UI;

/// <summary>Keeps a canvas on as long as something on it wants to be seen. A closed menu costs nothing to draw.</summary>
public class ZelkCanvas : Behaviour
{
    private static int _activeCanvasCount;

    private int _enablerCount;

    static ZelkCanvas() => StaticState.OnReset(static () =>
    {
        _activeCanvasCount = 0;
        OnAnyActiveChanged = null;
    });

    /// <summary>The first canvas came on, or the last one went off.</summary>
    public static event Action<bool>? OnAnyActiveChanged;

    public static bool AnyActive => _activeCanvasCount > 0;

    /// <summary>How many below it want it on. The first one switches it on at once.</summary>
    public int EnablerCount
    {
        get => _enablerCount;
        set
        {
            _enablerCount = value;
            if (value > 0)
                SceneObject.SetActiveIfNeeded(true);
        }
    }

    protected override void OnUpdate() => DisableIfUnwanted();

    protected override void OnLateUpdate() => DisableIfUnwanted();

    protected override void OnEnable()
    {
        if (++_activeCanvasCount == 1)
            OnAnyActiveChanged?.Invoke(true);
    }

    protected override void OnDisable()
    {
        if (--_activeCanvasCount == 0)
            OnAnyActiveChanged?.Invoke(false);
    }

    private void DisableIfUnwanted()
    {
        if (_enablerCount < 1)
            SceneObject.SetActiveIfNeeded(false);
    }
}
