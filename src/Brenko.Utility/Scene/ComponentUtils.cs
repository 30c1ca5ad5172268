using System.Diagnostics.CodeAnalysis;

namespace Brenko.Utility;

/// <summary>
/// Finds, adds and switches components. What is missing or destroyed, the source or the answer, is null or false.
/// </summary>
public static partial class ComponentUtils
{
    /// <summary>
    /// Null only for an object that is gone; <see cref="SceneObject.GetOrAdd{T}"/> is for one that is there.
    /// </summary>
    public static T? GetOrCreateComponent<T>(this SceneObject? sceneObject) where T : Component =>
        sceneObject.Alive()?.GetOrAdd<T>();

    public static T? GetOrCreateComponent<T>(this Component? component) where T : Component =>
        component.Alive()?.SceneObject.GetOrAdd<T>();

    public static T? GetOrCreateComponent<T>(this SceneObject? sceneObject, out T? result) where T : Component =>
        result = sceneObject.GetOrCreateComponent<T>();

    public static T? GetOrCreateComponent<T>(this Component? component, out T? result) where T : Component =>
        result = component.GetOrCreateComponent<T>();

    public static T? GetOrAddComponent<T>(this SceneObject? sceneObject) where T : Component =>
        sceneObject.GetOrCreateComponent<T>();

    public static T? GetComponentOrNull<T>(this Component? component) where T : class => component.Alive()?.Get<T>();

    public static bool TryGetComponentOrNull<T>(this Component? component, [NotNullWhen(true)] out T? outComponent)
        where T : class =>
        GetSceneObject(component).TryGetComponentOrNull(out outComponent);

    public static bool TryGetComponentOrNull<T>(this SceneObject? sceneObject, [NotNullWhen(true)] out T? outComponent)
        where T : class =>
        (outComponent = sceneObject.Alive()?.Get<T>().Alive()) != null;

    /// <summary>The object itself first, then all below it, inactive ones too.</summary>
    public static bool TryGetComponentInChildren<T>(this Component? component, [NotNullWhen(true)] out T? outComponent)
        where T : class =>
        GetSceneObject(component).TryGetComponentInChildren(out outComponent);

    /// <inheritdoc cref="TryGetComponentInChildren{T}(Component?, out T?)"/>
    public static bool TryGetComponentInChildren<T>(
        this SceneObject? sceneObject, [NotNullWhen(true)] out T? outComponent) where T : class =>
        (outComponent = sceneObject.Alive()?.FindInDescendants<T>(inactiveToo: true).Alive()) != null;

    /// <summary>The object itself first, then all above it, inactive ones too.</summary>
    public static bool TryGetComponentInParent<T>(this Component? component, [NotNullWhen(true)] out T? outComponent)
        where T : class =>
        GetSceneObject(component).TryGetComponentInParent(out outComponent);

    /// <inheritdoc cref="TryGetComponentInParent{T}(Component?, out T?)"/>
    public static bool TryGetComponentInParent<T>(
        this SceneObject? sceneObject, [NotNullWhen(true)] out T? outComponent) where T : class =>
        (outComponent = sceneObject.Alive()?.FindInAncestors<T>(inactiveToo: true).Alive()) != null;

    /// <summary>Looks for a component only while the variable holds none that is alive.</summary>
    public static T? SetComponentIfNull<T>(this Component? component, ref T? outComponent) where T : class
    {
        if (outComponent.Alive() == null && component.IsAlive())
            outComponent = component.Get<T>();
        return outComponent;
    }

    public static bool HasComponent<T>(this Component? component) where T : class =>
        component.TryGetComponentOrNull<T>(out _);

    public static bool HasComponent<T>(this SceneObject? sceneObject) where T : class =>
        sceneObject.TryGetComponentOrNull<T>(out _);

    public static T? GetComponentInterface<T>(this Component? component) where T : class =>
        component.GetComponentOrNull<T>();

    /// <summary>Keeps the first component of its kind and destroys the others at the end of the frame.</summary>
    public static T? EnsureOnlyOneComponent<T>(this SceneObject sceneObject) where T : Component
    {
        using var block = ListPool<T>.GetBorrowBlock();
        var components = block.List;
        sceneObject.GetAll(components);
        for (var i = 1; i < components.Count; i++)
            EngineObject.Destroy(components[i]);
        return components.GetFirstElementOrDefault();
    }

    private static SceneObject? GetSceneObject(Component? component) => component.Alive()?.SceneObject;
}
