namespace Zelk.Framework;

public sealed partial class SaveDataLoader
{
    /// <summary>Also used by the menus when a volume changes.</summary>
    /// <returns>Whether the mixer was as loud as that already.</returns>
    public static bool SetMixerVolume(IIntValue? volumeValue)
    {
        if (SoundEffectAssets.Instance.Alive()?.MixerSettings is not { } settings) return false;
        var name = volumeValue?.Key switch
        {
            nameof(PlayerSettingsData.MasterVolume) => settings.masterVolume,
            nameof(PlayerSettingsData.MusicVolume) => settings.musicVolume,
            nameof(PlayerSettingsData.SFXVolume) => settings.sfxVolume,
            nameof(PlayerSettingsData.VoiceVolume) => settings.voiceVolume,
            _ => null,
        };
        // What is missing from the mixer cannot be set, and need not be waited for.
        if (name.IsNullOrEmpty() || settings.mainMixer.Alive() is not { } mixer || !mixer.GetFloat(name, out var before)) return true;
        var wanted = AudioUtils.GetSaveValueToDecibel(volumeValue!.Value);
        mixer.SetFloat(name, wanted);
        return before == wanted;
    }

    private static bool TryLoadVolume()
    {
        if (PlayerSettingsData.Instance is not { } store) return false;
        return SetMixerVolume(store.MasterVolume) & SetMixerVolume(store.MusicVolume) &
            SetMixerVolume(store.SFXVolume) & SetMixerVolume(store.VoiceVolume);
    }

    // Songs do not go through the mixer.
    private static void SetMusicVolumes()
    {
        if (TrackPlaybackSystem.Instance is not { } music || PlayerSettingsData.Instance is not { } store) return;
        var master = ToFactor(store.MasterVolume);
        music.MusicVolume = master * ToFactor(store.MusicVolume);
        music.SfxVolume = master * ToFactor(store.SFXVolume);
    }

    private static float ToFactor(IIntValue? volume) =>
        AudioUtils.DecibelToLinear(AudioUtils.GetSaveValueToDecibel(volume.GetValue()));
}
