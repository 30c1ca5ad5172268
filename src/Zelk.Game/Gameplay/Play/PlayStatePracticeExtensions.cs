namespace Zelk.Gameplay;

public static class PlayStatePracticeExtensions
{
    public static void UpdatePracticeModeLogic(this PlayState playState)
    {
    }
}
