namespace Zelk.Framework;

/// <summary>
/// The parts of the game's scene. They are copied while the intro is waited for, and wake behind the solid colour: one
/// after the other, so that no frame is long.
/// </summary>
public sealed partial class StartupScene
{
    private const double SecondsPerFrame = 0.005;

    private readonly List<PermanentHandle<SceneObject>> _templates = [];
    private Queue<SceneObject>? _asleep;
    private int _made;

    private bool HasTemplates => _templates.TrueForAll(static template => template.IsLoaded || template.HasError);

    /// <returns>False when there was none left.</returns>
    private bool MakeNextPart()
    {
        var scene = GameStateManager.GameScene.Alive() ?? MakeScene();
        if (_made == _templates.Count) return false;
        var handle = _templates[_made++];
        // A game that lacks a part may still be of use; an empty window is not.
        if (handle.Asset.Alive() is { } template) SceneObject.Instantiate(template, scene.Transform).SetActive(true);
        else Log.Error($"A part of the game's scene is missing: {handle}.");
        return true;
    }

    private static SceneObject MakeScene()
    {
        var scene = GameStateManager.GameScene = new SceneObject("GameScene");
        scene.SetActive(false);
        return scene;
    }

    /// <returns>Whether all are awake.</returns>
    private static bool WakeParts(Queue<SceneObject> asleep)
    {
        var start = Clock.RealNow;
        while (asleep.Count > 0 && Clock.RealNow - start < SecondsPerFrame) asleep.Dequeue().SetActive(true);
        return asleep.Count == 0;
    }

    /// <returns>The parts that are to be on. They are still off.</returns>
    private static Queue<SceneObject> SwitchSceneOn(SceneObject scene)
    {
        var handlers = new List<IStartupInitialiseHandler>();
        scene.GetAllInDescendants(handlers, inactiveToo: true);
        foreach (var handler in handlers)
            if (handler is Component { IsDestroyed: false }) handler.OnStartupInitialise();
        foreach (var state in GameStates.WithoutMenu()) Log.Error($"The state {state.StateName} has no menu.");
        foreach (var state in GameStates.AllGameStates)
            if (state.Config.BackGoesToState is { } back && GameStates.Find(back) is null)
                Log.Error($"\"Back\" leads from {state.StateName} to {back}, which is no state.");
        foreach (var fault in KeyboardUserInputMapping.Instance.FindFaults()) Log.Error(fault);
        var parts = new Queue<SceneObject>();
        for (var i = 0; i < scene.Transform.ChildCount; i++)
            if (scene.Transform.GetChild(i).SceneObject is { ActiveSelf: true } part) parts.Enqueue(part);
        foreach (var part in parts) part.SetActive(false);
        scene.SetActive(true);
        return parts;
    }
}
