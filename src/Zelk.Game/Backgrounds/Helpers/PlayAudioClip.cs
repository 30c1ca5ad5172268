namespace Zelk.Backgrounds;

/// <summary>Plays a sound when an animation asks for it.</summary>
public sealed class PlayAudioClip : Behaviour
{
    public string[] soundEffectNames = [];

    /// <summary>Taken before the names.</summary>
    public SoundEffect[] soundEffectAssets = [];

    /// <summary>Silent while the game isn't there, or is about to leave.</summary>
    public string onlyPlayWithGameState = "";

    public void Play(int soundEffectIndex)
    {
        if (onlyPlayWithGameState != "" &&
            !GameStates.FindRelativeToDeepestState(onlyPlayWithGameState).IsAndShouldBeActive()) return;
        var effect = soundEffectAssets.Length > 0
            ? soundEffectAssets.GetElementOrDefault(soundEffectIndex)
            : SoundEffectAssets.Instance?.GetSoundEffect(soundEffectNames.GetElementOrDefault(soundEffectIndex)) ??
                default;
        if (!effect.IsEmpty) effect.Play();
    }
}
