namespace Brenko.Utility;

/// <summary>Switches, names and finds scene objects. Missing and destroyed ones are passed over.</summary>
public static partial class SceneObjectUtils
{
    /// <summary>States the wanted activity; hooks run only when it is another one.</summary>
    public static void SetActiveIfNeeded(this SceneObject? sceneObject, bool active)
    {
        if (sceneObject.IsAlive() && sceneObject.ActiveSelf != active)
            sceneObject.SetActive(active);
    }

    /// <inheritdoc cref="SetActiveIfNeeded(SceneObject?, bool)"/>
    public static void SetActiveIfNeeded(this IReadOnlyList<SceneObject?>? sceneObjects, bool active)
    {
        for (var i = 0; i < sceneObjects.GetLengthOrZero(); i++)
            sceneObjects![i].SetActiveIfNeeded(active);
    }

    public static bool IsSceneObjectActiveSelf(this SceneObject? sceneObject) =>
        sceneObject.IsAlive() && sceneObject.ActiveSelf;

    /// <summary>False for templates, which were never copied into the scene.</summary>
    public static bool IsPartOfScene(this SceneObject? sceneObject) => sceneObject.IsAlive() && sceneObject.IsInScene;

    public static string GetName(this EngineObject? engineObject) => engineObject.Alive()?.Name ?? "";

    /// <summary>
    /// The names from the outermost parent, or from below <paramref name="terminateAtParent"/>, to the object.
    /// </summary>
    public static string GetDebugHierarchyName(this SceneObject? sceneObject, Transform? terminateAtParent = null)
    {
        if (!sceneObject.IsAlive())
            return "Null";

        var name = sceneObject.Name;
        for (var at = sceneObject.Transform.Parent; at != null && at != terminateAtParent; at = at.Parent)
            name = $"{at.Name}/{name}";
        return name;
    }

    /// <summary>At the end of the frame.</summary>
    public static void DestroySceneObject(this SceneObject? sceneObject) => EngineObject.Destroy(sceneObject);

    /// <inheritdoc cref="DestroySceneObject(SceneObject?)"/>
    public static void DestroySceneObject(this Component? component) =>
        EngineObject.Destroy(component.Alive()?.SceneObject);
}
