namespace Zelk.Services;

[StoredType("AchievementSystemSettings")]
public sealed partial class AchievementSystemSettings : GameSettings;
