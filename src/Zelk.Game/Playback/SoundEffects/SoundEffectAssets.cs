using System.Reflection;

namespace Zelk.Playback;

/// <summary>All sound effects by what they are for, and by name.</summary>
[StoredType("SoundEffectAssets")]
public sealed partial class SoundEffectAssets : GameSettings
{
    public MixerSettings? MixerSettings;

    public SoundEffect masterVolumePreviewSound, soundVolumePreviewSound, musicVolumePreviewSound, voiceVolumePreviewSound;
    public SoundEffect[] multiplierIncreaseSounds = [];
    public SoundEffect trackCompleteSound, trackCompleteCrowdSound, trackFailedSound, lowHealthWarningSound;
    public SoundEffect tutorialSuccess, tutorialEncouragement;
    public SoundEffect coloredNoteSoundEffect, coloredHitNoteSoundEffect, drumHitSoundEffect, spinnerNoteSoundEffect;
    public SoundEffect slideLoopingSoundEffect, scratchNoteSoundEffect;
    public SoundEffect regenShieldSound, loseShieldSound, loseHealthSound, recordCrackle;
    public SoundEffect metronomeStrong, metronomeWeak, clapNote;
    public SoundEffect forwardSound, backSound, playSongSound, changeDifficultySound, uiNavigationSelectionSound, openTrackList;
    public LevelCompleteRankSound[] levelCompleteRankSounds = [];
    public SoundEffect levelCompleteFCSound, levelCompletePFCSound, levelCompleteGraphLooping, endSongCrowdSound;
    public SoundEffect voiceReadySound, voice3Sound, voice2Sound, voice1Sound, voiceGoSound;
    public SoundEffect calibrationCountdown, calibrationGo, calibrationTick;
    public SoundEffect insertCoin, noCredit;
    public SoundEffect levelUpAchieved, expUpStart, expUpLoop;
    public NamedSound[] namedSounds = [];
    public float trackPreviewVolume = 0.2f;

    /// <summary>They belong to ways to play that are not there, and take memory only if somebody plays them all the same.</summary>
    private static readonly string[] Unneeded =
    [
        nameof(regenShieldSound), nameof(loseShieldSound), nameof(recordCrackle), nameof(insertCoin), nameof(noCredit), nameof(calibrationTick),
    ];

    /// <summary>Long ones, decoded when the first song is on its way.</summary>
    private static readonly string[] HeardAfterSongs =
    [
        nameof(trackCompleteSound), nameof(trackCompleteCrowdSound), nameof(trackFailedSound), nameof(endSongCrowdSound),
        nameof(levelCompleteFCSound), nameof(levelCompletePFCSound), nameof(levelCompleteGraphLooping),
        nameof(levelUpAchieved), nameof(expUpStart), nameof(expUpLoop),
    ];

    private readonly Dictionary<string, SoundEffect> _soundEffectMapping = [];

    static SoundEffectAssets() => StaticState.OnReset(static () => Instance = null);

    public static SoundEffectAssets? Instance { get; private set; }

    /// <summary>Takes new settings, unless they are none.</summary>
    public static void SetInstance(SoundEffectAssets? settings)
    {
        if (!settings.IsAlive()) return;
        Instance = settings;
        settings.BuildMapping();
        settings.DecodeSounds();
    }

    /// <summary>An empty sound for a name that stands for none.</summary>
    public SoundEffect GetSoundEffect(string? name) =>
        name.IsNullOrEmpty() ? default : _soundEffectMapping.GetValueOrDefault(name!);

    /// <summary>To be called while the way into a song leaves time for it.</summary>
    public void DecodeWhatEndsSongs()
    {
        foreach (var name in HeardAfterSongs) Decode(GetSoundEffect(name));
        foreach (var rank in levelCompleteRankSounds)
        {
            Decode(rank.sound);
            Decode(rank.achievedSound);
        }
    }

    /// <summary>All but those of the multiplier, which only the debug options turn on, and what songs end with.</summary>
    private void DecodeSounds()
    {
        foreach (var (name, sound) in _soundEffectMapping)
            if (!Unneeded.Contains(name) && !HeardAfterSongs.Contains(name)) Decode(sound);
    }

    private static void Decode(SoundEffect sound)
    {
        foreach (var clip in sound.clips ?? []) clip.Alive()?.DecodeSoon();
    }

    /// <summary>Each sound goes by the name of its field, and these names can't be taken by others.</summary>
    private void BuildMapping()
    {
        _soundEffectMapping.Clear();
        foreach (var field in GetType().GetFields(BindingFlags.Public | BindingFlags.Instance))
            if (field.GetValue(this) is SoundEffect sound) _soundEffectMapping.Add(field.Name, sound);
        foreach (var named in namedSounds) _soundEffectMapping.TryAdd(named.name.ThisOrEmpty(), named.sound);
    }
}
