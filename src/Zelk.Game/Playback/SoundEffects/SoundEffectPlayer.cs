/*
 * Plays effects through a pool of audio sources that sit on one scene object, made when Instance
 * is first asked for. Each start goes through Play, which takes a source, sets it up and puts it
 * in the one-shot or the looping list; Stop takes it out again and back to the unused ones.
 * OnUpdate does this for one-shots that have ended, while loops run until a caller stops them. A
 * source is in at most one of the three lists at a time.
 */
namespace Zelk.Playback;

/// <summary>Plays sound effects. Its audio sources are used over and over.</summary>
public sealed class SoundEffectPlayer : Component
{
    private static SoundEffectPlayer? _instance;

    private readonly List<AudioSource> _unusedAudioSources = [];
    private readonly List<AudioSource> _currentlyLoopingAudioSources = [];
    private readonly List<AudioSource> _currentlyPlayingOneShotAudioSources = [];

    static SoundEffectPlayer() => StaticState.OnReset(static () => _instance = null);

    /// <summary>
    /// A player that was destroyed counts as none, so the next call makes another with empty lists.
    /// </summary>
    public static SoundEffectPlayer Instance =>
        _instance.Alive() ?? (_instance = new SceneObject("Sound Effect Player") { HideFlags = HideFlags.DontSave }
            .Add<SoundEffectPlayer>());

    /// <summary>Null when there is nothing to play. The source is the sound's own only until it has ended.</summary>
    public AudioSource? PlayOneShot(in SoundEffect effect, float volumeMultiplier = 1f) =>
        PlayOneShotScheduled(effect, 0.0, volumeMultiplier);

    /// <summary>Starts exactly at a time of <see cref="AudioOutput.Clock"/>.</summary>
    public AudioSource? PlayOneShotScheduled(in SoundEffect effect, double dspStartTime, float volumeMultiplier = 1f) =>
        Play(effect, dspStartTime, volumeMultiplier, loop: false, _currentlyPlayingOneShotAudioSources);

    public AudioSource? PlayLooping(in SoundEffect effect, float volumeMultiplier = 1f) =>
        Play(effect, 0.0, volumeMultiplier, loop: true, _currentlyLoopingAudioSources);

    public void StopOneShot(AudioSource source) => Stop(source, _currentlyPlayingOneShotAudioSources);

    /// <summary>Ends an effect wherever it plays or is about to.</summary>
    public void StopOneShots(in SoundEffect effect)
    {
        // Goes backwards, because StopOneShot removes the entry at i and only moves those already
        // looked at.
        for (var i = _currentlyPlayingOneShotAudioSources.Count - 1; i >= 0; i--)
            if (effect.clips?.Contains(_currentlyPlayingOneShotAudioSources[i].Clip) == true)
                StopOneShot(_currentlyPlayingOneShotAudioSources[i]);
    }

    public void StopLooping(AudioSource source) => Stop(source, _currentlyLoopingAudioSources);

    public void StopLooping(ref AudioSource? source)
    {
        // The caller's reference is cleared even if the source was destroyed, so the next start is
        // not held back.
        if (source.Alive() is { } playing) StopLooping(playing);
        source = null;
    }

    /// <summary>
    /// Can be called again and again: a living source plays on. An empty effect leaves the
    /// reference null, and the next call tries anew.
    /// </summary>
    public void StartOrStopLooping(in SoundEffect effect, ref AudioSource? source, bool shouldPlay)
    {
        if (!shouldPlay) StopLooping(ref source);
        else if (!source.IsAlive()) source = PlayLooping(effect);
    }

    /// <summary>Whether another source than the excluded one is heard in a group.</summary>
    public bool IsSoundPlayingOnMixer(AudioMixerGroup? group, AudioSource? excluded)
    {
        foreach (var source in _currentlyLoopingAudioSources)
            if (source != excluded && source.OutputGroup == group) return true;
        // A one-shot that has ended stays listed until the next OnUpdate, hence the look at
        // IsPlaying.
        foreach (var source in _currentlyPlayingOneShotAudioSources)
            if (source != excluded && source.OutputGroup == group && source.IsPlaying) return true;
        return false;
    }

    protected override void OnUpdate()
    {
        for (var i = _currentlyPlayingOneShotAudioSources.Count - 1; i >= 0; i--)
            if (!_currentlyPlayingOneShotAudioSources[i].IsPlaying) StopOneShot(_currentlyPlayingOneShotAudioSources[i]);
    }

    private AudioSource? Play(in SoundEffect effect, double startTime, float volumeMultiplier, bool loop, List<AudioSource> playing)
    {
        if (effect.IsEmpty) return null;
        var source = TakeSource();
        // Stop disabled the source when it went back to the pool. Everything a former sound has
        // set is overwritten before the start.
        source.Enabled = true;
        source.OutputGroup = effect.Mixer;
        source.Clip = effect.clips.GetRandomElementOrDefault();
        source.SamplePosition = 0;
        source.Volume = effect.volume * volumeMultiplier;
        source.Pitch = 1f;
        source.Loop = loop;
        source.PlayScheduled(startTime);
        playing.Add(source);
        return source;
    }

    private AudioSource TakeSource()
    {
        if (_unusedAudioSources.Count == 0) return SceneObject.Add<AudioSource>();
        var source = _unusedAudioSources[0];
        _unusedAudioSources.RemoveAt(0);
        // A pooled source may have been destroyed meanwhile; it is dropped and a new one takes its
        // place.
        return source.Alive() ?? SceneObject.Add<AudioSource>();
    }

    /// <summary>One that has ended by itself is back already, and may play something else.</summary>
    private void Stop(AudioSource source, List<AudioSource> playing)
    {
        // A source not in this list is left alone. Returned twice, it would be handed to two
        // sounds, and the second would cut off the first.
        if (!playing.Remove(source)) return;
        source.Stop();
        _unusedAudioSources.Add(source);
        source.Enabled = false;
    }
}
