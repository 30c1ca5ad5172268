namespace Zelk.Services;

/// <summary>For a song in which the wheel was only ever turned one way.</summary>
[StoredType("Ambispinner_Achievement")]
public sealed class Ambispinner_Achievement : Achievement
{
    /// <summary>Who does not turn it at all wins nothing. In degrees.</summary>
    private const float LeastTurn = 10f;

    public override void RegisterCallbacks(AchievementSystem system) => system.OnSongComplete += static (achievement, args) =>
    {
        if (args.Play.IsSurvivedSong() && args.Play.wheelState is { wheelChangedDirectionsAtAllLoose: false } wheel &&
            MathF.Abs(wheel.totalAngleMovedInThisDirection) >= LeastTurn) achievement.SetUnlock(true);
    };
}
