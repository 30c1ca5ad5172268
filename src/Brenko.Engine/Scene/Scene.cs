namespace Brenko.Engine;

/// <summary>Everything that lives: the objects without a parent, from which all others are reached.</summary>
public static class Scene
{
    private static readonly List<Transform> RootList = [];

    static Scene() => StaticState.OnReset(RootList.Clear);

    public static IReadOnlyList<Transform> Roots => RootList;

    /// <summary>The first component of its kind anywhere, or null.</summary>
    public static T? Find<T>(bool inactiveToo = false) where T : class
    {
        foreach (var root in RootList)
            if (root.SceneObject.FindInDescendants<T>(inactiveToo) is { } found) return found;
        return null;
    }

    /// <summary>Calls a hook of every component that is or was active.</summary>
    internal static void Broadcast(Action<Component> hook)
    {
        var all = new List<Component>();
        foreach (var root in RootList.ToArray())
        {
            root.SceneObject.GetAllInDescendants(all, inactiveToo: true);
            foreach (var component in all)
            {
                if (!component.IsCreated || component.IsDestroyed) continue;
                try
                {
                    hook(component);
                }
                catch (Exception e)
                {
                    Log.Exception(e, $"notice to {component}");
                }
            }
        }
    }

    internal static void Add(Transform root) => RootList.Add(root);

    internal static void Remove(Transform root) => RootList.Remove(root);
}
