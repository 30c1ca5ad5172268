namespace Zelk.Playback;

/// <summary>What kind of sound it is: each has a volume of its own.</summary>
public enum AudioMixerGroupType
{
    Sfx = 0,
    Music = 1,
    Voice = 2,
    UI = 3,
    Gameplay = 4,
    Master = 5,
}
