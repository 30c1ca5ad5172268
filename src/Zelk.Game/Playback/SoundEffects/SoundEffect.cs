namespace Zelk.Playback;

/// <summary>A sound of the game other than its music: one clip, or several of which each play picks another.</summary>
public record struct SoundEffect
{
    public float volume;
    public AudioMixerGroupType mixerGroupType;
    public AudioClip[]? clips;

    public readonly bool IsEmpty => clips.IsNullOrEmpty();

    /// <summary>The group whose volume it follows; none leaves it as it is.</summary>
    public readonly AudioMixerGroup? Mixer => SoundEffectAssets.Instance?.MixerSettings?.AudioMixerGroup(mixerGroupType);

    public readonly void Play(float volumeMultiplier = 1f) => SoundEffectPlayer.Instance.PlayOneShot(this, volumeMultiplier);

    /// <summary>Plays the sound that the name stands for, or this one when there is none. "none" silences it.</summary>
    public readonly void Play(string? overrideName, float volumeMultiplier = 1f)
    {
        if (overrideName?.StartsWith("none", StringComparison.OrdinalIgnoreCase) == true) return;
        var other = SoundEffectAssets.Instance?.GetSoundEffect(overrideName) ?? default;
        (other.IsEmpty ? this : other).Play(volumeMultiplier);
    }

    public readonly void StartOrStopLooping(ref AudioSource? source, bool shouldPlay) =>
        SoundEffectPlayer.Instance.StartOrStopLooping(this, ref source, shouldPlay);
}
