namespace Brenko.Engine;

/// <param name="Percentage">How much of it is done; 100 unlocks it.</param>
public sealed record PlatformAchievement(string Id, double Percentage);
