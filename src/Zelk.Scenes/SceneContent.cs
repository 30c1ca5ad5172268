namespace Zelk.Scenes;

/// <summary>Tells the content store of everything that is composed in code.</summary>
public static class SceneContent
{
    private const string Settings = "settings";

    /// <summary>Without these nothing can be seen or read, however whole the rest is.</summary>
    private static readonly string[] NeededShaders = ["post/final", "ui/image", "ui/text"];

    /// <summary>The folders from which the first pictures are made.</summary>
    private static readonly string[] NeededFirst = ["texts", "shaders", "materials"];

    /// <summary>What is seen until the menus are there.</summary>
    /// <exception cref="InvalidDataException">Nothing could be seen or read.</exception>
    public static void ShowStart()
    {
        CheckWhatIsNeeded();
        // Meanwhile jobs read what the game asks for then. One folder leads to the next.
        foreach (var bundle in ContentStore.Bundles) bundle.FindLinksAhead();
        ContentStore.FindBundle(Settings)?.ReadAhead();
        // As most players have it. Until their settings are read, more would only make the first picture late.
        RenderSettings.SampleCount = 1;
        PlayPicture.AddFeatures();
        MenuPicture.AddFeatures();
        StartupScreen.Show();
        PublisherParts.Add();
    }

    private static void CheckWhatIsNeeded()
    {
        foreach (var name in NeededShaders)
            if (ContentStore.Load<Shader>("shaders", name) is not { CanDraw: true })
                throw new InvalidDataException($"The shader {name} is missing or damaged.");
        if (ContentStore.Load<Translations>("texts", "Game") is null) throw new InvalidDataException("The texts of the menus are missing or damaged.");
    }

    /// <summary>Once, before the game looks for its content.</summary>
    public static void Register()
    {
        foreach (var name in NeededFirst) ContentStore.FindBundle(name)?.ReadAhead();
        // By itself, for it takes as long as all the rest of the settings.
        ContentStore.AddAsset(Settings, "Medals", Medals.Guid, Medals.Make);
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
        Screens.Register();
        Worlds.Register();
        DialogBox.Register();
        Notices.Register();
        OptionList.Register();
        SettingTip.Register();
        StateTree.Register();
        StartupScreen.Register();
        HeadsetRig.Register();
        HeadsetKeyboard.Register();
        HandTouch.Register();
        UpdateNotice.Register();
        RatingPrompt.Register();
    }
}
