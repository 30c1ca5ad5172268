namespace Zelk.Backgrounds;

/// <summary>How full the music is for which a colouring is made.</summary>
public enum MusicFullness
{
    Quiet,
    Calm,
    Full,
}
