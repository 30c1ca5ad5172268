/*
 * Compares the wanted effect with the looping one in each late update, and starts, swaps or stops
 * the loop on a single source.
 */
namespace Zelk.Backgrounds;

/// <summary>Keeps a sound going, at a loudness that an animation may change.</summary>
public sealed class PlayLoopedSoundEffect : Behaviour
{
    /// <summary>Taken before the other one.</summary>
    public string namedEffect = "";
    public SoundEffect effect;
    public bool play;
    public float volume = 1f;

    private AudioSource? _source;
    private SoundEffect _activeEffect;

    protected override void OnLateUpdate()
    {
        var wanted = GetWantedEffect();
        // The old loop has to let go of the source before the new effect takes it.
        if (wanted != _activeEffect) _activeEffect.StartOrStopLooping(ref _source, false);
        wanted.StartOrStopLooping(ref _source, !wanted.IsEmpty);
        _activeEffect = wanted;
        if (_source.IsAlive()) _source.Volume = volume * wanted.volume;
    }

    protected override void OnDisable()
    {
        _activeEffect.StartOrStopLooping(ref _source, false);
        _activeEffect = default;
    }

    private SoundEffect GetWantedEffect()
    {
        // A volume of zero or less stops the loop instead of running it silently.
        if (!play || volume <= 0f) return default;
        return namedEffect == "" ? effect : SoundEffectAssets.Instance?.GetSoundEffect(namedEffect) ?? default;
    }
}
