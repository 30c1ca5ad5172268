namespace Brenko.Engine;

/// <summary>
/// Takes a value from where it is to somewhere else. It waits for <see cref="Play"/>, or for its turn in a
/// <see cref="Sequence"/>. Its start is read when it begins, not when it is made.
/// </summary>
public class Tween
{
    private static readonly List<Tween> Running = [];

    private readonly Func<float>? _get;
    private readonly Action<float>? _set;
    private readonly float _to;
    private float _from;
    private bool _hasBegun;

    static Tween() => StaticState.OnReset(Running.Clear);

    /// <param name="seconds">0 sets the value at once, when its turn comes.</param>
    public Tween(Func<float> get, Action<float> set, float to, float seconds, Ease ease = Ease.OutQuad) =>
        (_get, _set, _to, Duration, Ease) = (get, set, to, seconds, ease);

    private protected Tween() { }

    public float Duration { get; private protected set; }

    public Ease Ease { get; set; }

    /// <summary>How far it is, in seconds at speed 1.</summary>
    public float Time { get; private protected set; }

    public float Speed { get; set; } = 1f;

    /// <summary>Follows the time scale.</summary>
    public bool IsScaled { get; set; }

    /// <summary>It ends, without a word, when this one is destroyed.</summary>
    public EngineObject? Owner { get; set; }

    /// <summary>Called after every change.</summary>
    public Action? Updated { get; set; }

    /// <summary>Called once at the end, and not when it is killed.</summary>
    public Action? Completed { get; set; }

    public bool IsPlaying { get; private set; }

    public bool IsComplete { get; private set; }

    private protected bool IsPaused { get; private set; }

    public Tween Play()
    {
        if (IsPlaying || IsComplete) return this;
        (IsPlaying, IsPaused) = (true, false);
        if (!Running.Contains(this)) Running.Add(this);
        return this;
    }

    /// <summary>Stops where it is. <see cref="Play"/> goes on.</summary>
    public void Pause() => (IsPlaying, IsPaused) = (false, true);

    /// <summary>Ends it where it is.</summary>
    public void Kill() => (IsPlaying, IsComplete) = (false, true);

    /// <summary>Jumps to the end, with all calls on the way.</summary>
    public void Complete()
    {
        if (IsComplete) return;
        do
        {
            IsPaused = false;
            MoveTo(Duration);
        }
        while ((IsPaused || Time < Duration) && !IsComplete);
        if (!IsComplete) Finish();
    }

    internal static void StepAll()
    {
        for (int i = 0, count = Running.Count; i < count; i++)
        {
            var tween = Running[i];
            if (!tween.IsPlaying) continue;
            try
            {
                tween.Step();
            }
            catch (Exception e)
            {
                tween.Kill();
                Log.Exception(e, "tween");
            }
        }
        Running.RemoveAll(static t => !t.IsPlaying);
    }

    /// <summary>Shows the value at this time.</summary>
    internal void MoveTo(float time)
    {
        Begin();
        Time = MathF.Min(time, Duration);
        Show(Time);
        if (!IsComplete) Updated?.Invoke();
    }

    internal void Finish()
    {
        Kill();
        Completed?.Invoke();
    }

    private protected virtual void Show(float time)
    {
        var share = Duration > 0f ? time / Duration : 1f;
        _set!(share >= 1f ? _to : Numbers.LerpUnclamped(_from, _to, Easing.Apply(Ease, share)));
    }

    private void Begin()
    {
        if (_hasBegun) return;
        _hasBegun = true;
        if (_get is not null) _from = _get();
    }

    private void Step()
    {
        if (Owner is { IsDestroyed: true })
        {
            Kill();
            return;
        }
        MoveTo(Time + (IsScaled ? Clock.Delta : Clock.UnscaledDelta) * Speed);
        if (IsPlaying && Time >= Duration) Finish();
    }
}
