namespace Zelk.Playback;

/// <summary>A sound by its name in the sound settings.</summary>
public sealed class SoundEffectReference
{
    public string name = "";

    public SoundEffect Effect => SoundEffectAssets.Instance?.GetSoundEffect(name) ?? default;

    public static implicit operator SoundEffect(SoundEffectReference? reference) => reference?.Effect ?? default;
}
