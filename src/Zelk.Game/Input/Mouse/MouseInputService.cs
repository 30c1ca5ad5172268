/*
 * Owns the mouse controller, which InitService builds from the first user mapping or, failing
 * that, the first inbuilt one. Updating and listing both go through MouseGameControllers, so
 * simulated touches silence the mouse in both while the controller itself is kept.
 */
namespace Zelk.Input;

public sealed class MouseInputService : InputService
{
    /// <summary>
    /// Handed out to callers and shared, so nothing may be added to it.
    /// </summary>
    private static readonly List<MouseGameController> emptyMouse = [];

    private readonly List<MouseGameController> singleMouse = [];

    /// <summary>None while the mouse plays a finger.</summary>
    public List<MouseGameController> MouseGameControllers =>
        DebugOptions.SimulateTouchesWithMouse ? emptyMouse : singleMouse;

    public override bool InitService()
    {
        var mappings = MouseUserInputMapping.Instance;
        var asset = mappings.UserMappingAssets.GetElementOrDefault(0) ?? mappings.InbuiltMappingAssets.GetElementOrDefault(0);
        // Without a usable asset the list stays empty and the loops over it do nothing. Each call
        // adds a controller, so it should run once.
        if (asset?.DeserializeToController() is MouseGameController mouse) singleMouse.Add(mouse);
        return true;
    }

    public override void UpdateService()
    {
        foreach (var mouse in MouseGameControllers) mouse.UpdateController();
    }

    public override void GetAllGameControllers(List<IGameController> controllers)
    {
        foreach (var mouse in MouseGameControllers)
            if (mouse.IsPluggedIn()) controllers.Add(mouse);
    }
}
