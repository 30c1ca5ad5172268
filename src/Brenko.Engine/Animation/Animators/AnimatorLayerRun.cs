/*
 * Holds one animator's states, times and fade in one layer, and turns them into weighted clips for
 * the mixer. The animator calls Start when it binds; each update it then calls Advance on its
 * layers before Mix, so Mix shows what Advance decided. A state change goes through Enter, which
 * either cuts over or keeps the old state in _before until the fade has run out. Should another
 * change come during a fade, a frozen picture takes the place of _before.
 */
namespace Brenko.Engine;

/// <summary>One animator's place in one layer.</summary>
internal sealed class AnimatorLayerRun(Animator animator, AnimatorLayer layer, int number)
{
    private struct Playing(AnimatorState? state, float time)
    {
        public readonly AnimatorState? State = state;

        /// <summary>In lengths of the clip; it grows on when the clip repeats.</summary>
        public float Time = time;

        public readonly AnimatorStateInfo Info => State is null
            ? default
            : new AnimatorStateInfo(State.Hash, Time, State.Length, State.Speed, State.Clip is { Loop: true });
    }

    private Playing _current, _before;
    /// <summary>
    /// Seconds. Both are 0 after a cut, so IsFading is false and the division in MixStates is never
    /// reached.
    /// </summary>
    private float _fade, _fadeLength;
    private (Vector4, float)[]? _frozen;
    private bool _isFrozen;

    public float Weight { get; set; } = layer.Weight;

    public bool IsFading => _fade < _fadeLength;

    /// <summary>The state that it is in or going to.</summary>
    public AnimatorStateInfo Current => _current.Info;

    /// <summary>The state that fades away, if one does.</summary>
    public AnimatorStateInfo Before => IsFading ? _before.Info : default;

    public void Start()
    {
        if (layer.States.Count > 0) Enter(layer.States[0], 0f, 0f);
    }

    /// <summary>Goes to a state at once, or over some time.</summary>
    public void Enter(AnimatorState state, float fade, float time)
    {
        if (fade > 0f && _current.State is not null) FadeFromPresent(fade);
        else
        {
            // During a live fade both states are still owed their exit; a frozen one had it when
            // its fade was cut short.
            Tell(_before, IsFading && !_isFrozen, static (b, a, s, l) => b.OnStateExit(a, s, l));
            Tell(_current, true, static (b, a, s, l) => b.OnStateExit(a, s, l));
            (_fade, _fadeLength, _isFrozen) = (0f, 0f, false);
        }
        _current = new Playing(state, time);
        Tell(_current, true, static (b, a, s, l) => b.OnStateEnter(a, s, l));
    }

    public AnimatorState? Find(int state) => layer.Find(state);

    /// <summary>Stands in a state at a time, without the hooks of having gone there if it was there already.</summary>
    public void Show(AnimatorState state, float seconds)
    {
        if (_current.State != state || IsFading) Enter(state, 0f, 0f);
        // Turns seconds into clip lengths: 0.5 s at speed 2 in a clip of 4 s gives 0.25.
        _current.Time = seconds * state.Speed / state.Length;
    }

    public void Advance(float delta, Span<float> parameters, Span<bool> usedTriggers)
    {
        if (_current.State is null) return;
        Advance(ref _current, delta, parameters);
        if (IsFading)
        {
            Advance(ref _before, delta, parameters);
            _fade += delta;
            if (!IsFading) EndFade();
        }
        // After EndFade this is false, so a state that was just told of its exit gets no update
        // after it.
        Tell(_before, IsFading && !_isFrozen, static (b, a, s, l) => b.OnStateUpdate(a, s, l));
        Tell(_current, true, static (b, a, s, l) => b.OnStateUpdate(a, s, l));
        // Looked for after the hooks, so a parameter that a behaviour sets in OnStateUpdate counts
        // at once.
        if (FindWay(parameters) is not { } way) return;
        // Only marks them: the animator resets them once all layers have advanced, so one trigger
        // can move several layers.
        way.UseTriggers(usedTriggers);
        Enter(way.Next, way.Fade, 0f);
    }

    /// <summary>Gives the mixer what this layer shows.</summary>
    public void Mix(ClipMixer mixer)
    {
        if (Weight <= 0f) return;
        MixStates(mixer);
        mixer.EndLayer(Weight);
    }

    private void MixStates(ClipMixer mixer)
    {
        // 0.05 s into a fade of 0.2 s gives 0.25 to the new state and 0.75 to the old.
        var share = IsFading ? _fade / _fadeLength : 1f;
        if (share < 1f)
        {
            if (_isFrozen) mixer.Add(_frozen!, 1f - share);
            else Mix(mixer, _before, 1f - share);
        }
        if (share > 0f) Mix(mixer, _current, share);
    }

    private static void Mix(ClipMixer mixer, in Playing playing, float share)
    {
        if (playing.State?.Clip is { } clip) mixer.Add(clip, clip.WrapTime(playing.Time * clip.Length), share);
    }

    /// <summary>A fade that is cut short goes on from the picture that it had reached.</summary>
    private void FadeFromPresent(float fade)
    {
        if (IsFading)
        {
            // Must come before _before is overwritten, and may itself draw on the earlier frozen
            // picture.
            MixStates(animator.Mixer);
            animator.Mixer.Freeze(ref _frozen);
            Tell(_before, !_isFrozen, static (b, a, s, l) => b.OnStateExit(a, s, l));
            Tell(_current, true, static (b, a, s, l) => b.OnStateExit(a, s, l));
            _isFrozen = true;
        }
        _before = _current;
        (_fade, _fadeLength) = (0f, fade);
    }

    private void EndFade()
    {
        Tell(_before, !_isFrozen, static (b, a, s, l) => b.OnStateExit(a, s, l));
        _isFrozen = false;
    }

    private void Advance(ref Playing playing, float delta, Span<float> parameters)
    {
        var state = playing.State!;
        // The parameter alone sets the time here: speed has no effect and no clip events are
        // passed.
        if (state.TimeParameter >= 0)
        {
            playing.Time = parameters[state.TimeParameter];
            return;
        }
        var before = playing.Time;
        playing.Time += delta * state.Speed / state.Length;
        if (state.Clip is { Events.Count: > 0 } clip)
            clip.Pass(animator.SceneObject, before * clip.Length, playing.Time * clip.Length);
    }

    private AnimatorTransition? FindWay(ReadOnlySpan<float> parameters)
    {
        // Without a trigger, a condition that stays true would restart the current state at every
        // update.
        foreach (var way in layer.Any.Ways)
            if ((way.Next != _current.State || way.HasTrigger()) && way.IsOpen(parameters, _current.Time)) return way;
        foreach (var way in _current.State!.Ways)
            if (way.IsOpen(parameters, _current.Time)) return way;
        return null;
    }

    private void Tell(in Playing playing, bool when, Action<AnimatorBehaviour, Animator, AnimatorStateInfo, int> hook)
    {
        if (!when || playing.State is not { Behaviours.Count: > 0 } state) return;
        foreach (var behaviour in state.Behaviours) hook(behaviour, animator, playing.Info, number);
    }
}
