namespace Zelk.Scenes;

/// <summary>
/// What stands side by side in the game's one scene, in this order. To add a screen, compose its menus as
/// <see cref="AchievementsScreen"/> does and name it here; how the player gets there and back stands in
/// <see cref="StateTree"/>.
/// </summary>
internal static class Screens
{
    public static readonly Screen[] All =
    [
        new("Play", PlayScene.Build),
        new("Menu world", MenuWorld.Build),
        new("Menu pattern", MenuPattern.Build),
        new("Main menu", MainMenuScreen.Build),
        new("Song menu", SongMenu.Build),
        new("Locked songs", LockedSongsScreen.Build),
        new("Achievements", AchievementsScreen.Build),
        new("Settings", SettingsScreen.Build),
        new("Practice panel", PracticePanel.Build),
        new("Launch flight", LaunchFlight.Build),
    ];

    public static void Register()
    {
        foreach (var screen in All) ContentStore.AddTemplate("menus", screen.Name, screen.Guid, screen.Build);
    }
}
