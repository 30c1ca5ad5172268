namespace Zelk.UI;

public static class EventSystemHelper
{
    private const int MostHops = 10;

    /// <summary>Selects nothing, or an object that the player can see. Any other is ignored.</summary>
    public static void SetSelectedSceneObject(SceneObject? sceneObject, EngineObject? caller = null)
    {
        if (sceneObject == null || sceneObject is { ActiveInHierarchy: true })
            UIUtils.SelectedObject = sceneObject;
    }

    /// <summary>From an object that is hidden, follows its neighbours to the left and up until one is there.</summary>
    public static SceneObject? FindNextActive(SceneObject? sceneObject)
    {
        for (var hop = 0; hop < MostHops && sceneObject.IsAlive() && !sceneObject.ActiveInHierarchy; hop++)
        {
            if (sceneObject.FindInDescendants<Selectable>(inactiveToo: true) is not { } selectable)
                break;
            if (selectable.SelectOnLeft.Alive() is { } left)
                sceneObject = left.SceneObject;
            if (!sceneObject.ActiveSelf && selectable.SelectOnUp.Alive() is { } up)
                sceneObject = up.SceneObject;
        }

        return sceneObject.Alive();
    }
}
