namespace ZuMenuPlay.LevelComplete;

/// <summary>How far the results of a play have been told.</summary>
public enum LevelCompleteStateType
{
    None = 0,
    Intro = 1,
    CountUpScore = 2,
    Menu = 3,
}
