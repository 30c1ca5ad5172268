namespace Zelk.Scenes;

/// <summary>Tells the content store of everything that is composed in code.</summary>
public static class SceneContent
{
    private const string Settings = "settings";

    /// <summary>What is seen until the menus are there.</summary>
    public static void ShowStart()
    {
        PlayPicture.AddFeatures();
        MenuPicture.AddFeatures();
        StartupScreen.Show();
    }

    /// <summary>Once, before the game looks for its content.</summary>
    public static void Register()
    {
        ContentStore.AddTemplate(Settings, "BuildSettings", BuildSettingsTemplate.Guid, BuildSettingsTemplate.Build);
        NotePalettes.Register();
        NoteShapes.Register();
        NoteLook.Register();
        WheelModel.Register();
        DomeDisplay.Register();
        TutorialPrompt.Register();
        ItemContent.Register();
        TrackSkin.Register();
        PlayContainer.Register();
        PlayScene.Register();
        Worlds.Register();
        DialogBox.Register();
        Notices.Register();
        OptionList.Register();
        MainMenuScreen.Register();
        SongMenu.Register();
        AchievementsScreen.Register();
        SettingTip.Register();
        SettingsScreen.Register();
        PracticePanel.Register();
        MenuWorld.Register();
        MenuPattern.Register();
        StateTree.Register();
        LaunchFlight.Register();
        StartupScreen.Register();
    }
}
