namespace Zelk.Services;

/// <summary>What the game remembers of its own versions, and settings of devices.</summary>
public sealed class PlayerServiceManagerData : DataStore<PlayerServiceManagerData>
{
    public IDeviceValue? LastBuildExecutedOnThisInstall, HighestBuildExecutedOnThisInstall,
        FirstBuildExecutedOnThisInstall;
    public IPlayerValue? HighestBuildExecutedByThisUser, HighestBuildLeaderboardByThisUser;
    public IDeviceValue? EnablePeripheralRgb;
    [Default(10)] public IDeviceValue? Deadzone;

    /// <summary>The part of a stick's way that does not count.</summary>
    public float DeadzoneNormalized => Deadzone.GetPercentValue().Clamp(0f, 0.95f);
}
