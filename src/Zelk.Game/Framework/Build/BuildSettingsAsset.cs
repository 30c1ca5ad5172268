namespace Zelk.Framework;

/// <summary>What the whole game refers to: its tuning, and the templates of its scene and menus.</summary>
public sealed class BuildSettingsAsset : GameSettingsFromTemplate
{
    public SceneObject? overrideMenuCanvas;
    public SceneObject? defaultPostProcessingVolumes;

    /// <summary>The game starts when it knows what all its songs are, not before.</summary>
    public bool waitForTrackMetaDataBeforeGameStart = true;
    public SceneObject? trackerShipTemplate;
    public Color startScreenFadeTransitionColor = Color.White;
    public GameplayVariables? gameplayVariables;

    /// <summary>What the game explains in words.</summary>
    public TutorialMessages? tutorialMessages;
    public SceneObject? notificationCanvasTemplate;

    /// <summary>What the scene of the game consists of.</summary>
    public SceneObjectPermanentReference[] sceneTemplates = [];
    public SceneObject? colorPopoutTemplate;
    public SceneObject? letterboxAndTransitionerTemplate;

    static BuildSettingsAsset() => StaticState.OnReset(static () => Instance = null);

    public static BuildSettingsAsset? Instance { get; private set; }

    /// <summary>Those of this product, which sit on the same template.</summary>
    public static BuildSettingsZu? SkuSettings => BuildSettingsZu.Instance;

    public static void SetInstance(BuildSettingsAsset instance)
    {
        if (Instance.Alive() == instance) return;
        Instance = instance;
        GameplayVariables.SetInstance(instance.gameplayVariables);
        BuildSettingsZu.SetInstance(instance);
    }

    public static void Shutdown()
    {
        BuildSettingsZu.Shutdown();
        Instance = null;
    }
}
