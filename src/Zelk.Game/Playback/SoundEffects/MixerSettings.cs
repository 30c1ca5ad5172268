/*
 * Keeps the mixer, its value names and its groups together, and turns a kind of sound into its
 * group. SoundEffect.Mixer looks the group up here at each play, so a changed field reaches only
 * sounds started after it.
 */
namespace Zelk.Playback;

/// <summary>The mixer, the names of the values that turn it, and the group of each kind of sound.</summary>
public sealed class MixerSettings
{
    public AudioMixer? mainMixer;

    public string masterVolume = "";
    public string musicVolume = "";
    public string sfxVolume = "";
    public string voiceVolume = "";
    public string uiVolume = "";
    public string gameplayVolume = "";

    public AudioMixerGroup? sfxMixerGroup;
    public AudioMixerGroup? musicMixerGroup;
    public AudioMixerGroup? voiceMixerGroup;
    public AudioMixerGroup? uiMixerGroup;
    public AudioMixerGroup? gameplayMixerGroup;
    public AudioMixerGroup? masterMixerGroup;

    /// <summary>
    /// A group that was not set and a value outside the enum, such as 6, both give null.
    /// </summary>
    public AudioMixerGroup? AudioMixerGroup(AudioMixerGroupType type) => type switch
    {
        AudioMixerGroupType.Sfx => sfxMixerGroup,
        AudioMixerGroupType.Music => musicMixerGroup,
        AudioMixerGroupType.Voice => voiceMixerGroup,
        AudioMixerGroupType.UI => uiMixerGroup,
        AudioMixerGroupType.Gameplay => gameplayMixerGroup,
        AudioMixerGroupType.Master => masterMixerGroup,
        _ => null,
    };
}
