/*
 * Composes a scene object with two settings components and fills them with templates and assets
 * from the content store, found by GUID. Build loads these while it runs, so the store has to know
 * them by then; the screens alone are merely named by GUID.
 */
using Zelk.Framework;
using Zelk.Gameplay;

namespace Zelk.Scenes;

/// <summary>The object that names what the whole game refers to.</summary>
internal static class BuildSettingsTemplate
{
    public const string Guid = "45c47f9b7e677ff8b95b9cd5b0434427";

    private const string GameplayTuning = "e44ae2b5ea484b84aa0b9c0557d99af8";
    private const string Tutorials = "779c89767cf0b06e2ce8df030c69d8b2";

    public static SceneObject Build()
    {
        var template = new SceneObject("Build settings");
        var settings = template.Add<BuildSettingsAsset>();
        settings.startScreenFadeTransitionColor = StartupScreen.Night;
        settings.trackerShipTemplate = ContentStore.Load<SceneObject>(TrackerShip.Guid);
        settings.gameplayVariables = ContentStore.Load<GameplayVariables>(GameplayTuning);
        // This goes into the loaded gameplay variables and not into the settings, so the load
        // above must come first. If that gave null, the assignment would throw, for the
        // exclamation mark only quiets the compiler.
        settings.gameplayVariables!.tutorialNoteVisualTemplateLeft = ContentStore.Load<SceneObject>(TutorialPrompt.Guid);
        settings.tutorialMessages = ContentStore.Load<TutorialMessages>(Tutorials);
        settings.overrideMenuCanvas = ContentStore.Load<SceneObject>(DialogBox.Guid);
        settings.notificationCanvasTemplate = ContentStore.Load<SceneObject>(Notices.Guid);
        settings.gameplayVariables!.gameStateHierarchy = ContentStore.Load<SceneObject>(StateTree.Guid);
        settings.gameplayVariables.playStateContainerTemplate = ContentStore.Load<SceneObject>(PlayContainer.Guid);
        settings.colorPopoutTemplate = ContentStore.Load<SceneObject>(ColorPicker.Guid);
        // Keeps the order of Screens.All.
        settings.sceneTemplates = [.. Screens.All.Select(static screen => new SceneObjectPermanentReference { guid = screen.Guid })];
        var own = template.Add<BuildSettingsZu>();
        own.domeTemplate = ContentStore.Load<SceneObject>(DomeDisplay.Guid);
        own.multiOptionPopoutTemplate = ContentStore.Load<SceneObject>(OptionList.Guid);
        own.medalDisplayConfig = ContentStore.Load<MedalDisplayConfig>(Medals.Guid);
        return template;
    }
}
