namespace Zelk.Input;

public static class ActivePlayerExt
{
    /// <summary>Each player has looks and settings of their own; whoever plays alone has the first ones.</summary>
    public static int GetSettingsProfile(this ActivePlayer? player) => player?.index ?? 0;
}
