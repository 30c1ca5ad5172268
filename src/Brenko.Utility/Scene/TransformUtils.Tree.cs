namespace Brenko.Utility;

public static partial class TransformUtils
{
    public static Transform? GetTransform(this SceneObject? sceneObject) => sceneObject.Alive()?.Transform;

    public static Transform? GetParent(this Component? component) => component.Alive()?.Transform.Parent;

    /// <summary>At the root, the object's own transform.</summary>
    public static Transform? GetParentOrMe(this Component? component) =>
        component.GetParent() ?? component.Alive()?.Transform;

    public static RectTransform? GetParentRect(this Component? component) => component.GetParent() as RectTransform;

    public static Transform? GetNextSibling(this Transform? transform) =>
        transform.Alive()?.Parent is { } parent ? parent.GetChildOrNull(transform!.SiblingIndex + 1) : null;

    /// <summary>Despite its name, the next sibling: null for the last one.</summary>
    public static Transform? IsLastSibling(this Transform? transform) => transform.GetNextSibling();

    public static bool IsChildActiveAtIndex(this Transform? parent, int childIndex) =>
        parent.GetChildOrNull(childIndex) is { SceneObject.ActiveSelf: true };

    /// <summary>The transform itself first, then depth first.</summary>
    public static Transform? FindChildInHierarchyWithName(this Transform? transform, string name)
    {
        foreach (var child in transform.AllChildrenTransformsRecursive())
        {
            if (child!.Name == name)
                return child;
        }

        return null;
    }

    /// <returns>Whether there was any.</returns>
    public static bool DestroyChildrenImmediate(this Transform? transform)
    {
        var any = false;
        while (transform.GetChildCountOrZero() > 0)
        {
            EngineObject.DestroyNow(transform!.GetChild(transform.ChildCount - 1).SceneObject);
            any = true;
        }

        return any;
    }

    /// <inheritdoc cref="DestroyChildrenImmediate"/>
    public static bool DestroyChildren(this Transform? transform) => transform.DestroyChildrenImmediate();

    /// <summary>From the transform's own space to the world, with a direction of length 1.</summary>
    public static Ray TransformRay(this Transform transform, Ray ray) =>
        new(transform.PointToWorld(ray.origin), Rotation.Normalize(transform.DirectionToWorld(ray.direction)));

    /// <summary>From the world to the transform's own space, with a direction of length 1.</summary>
    public static Ray InverseTransformRay(this Transform transform, Ray ray) =>
        new(transform.PointToLocal(ray.origin), Rotation.Normalize(transform.DirectionToLocal(ray.direction)));

    /// <summary>The direct children. Walk them reversed to destroy or move them on the way.</summary>
    public static EachChildTransformEnumerator EachChildTransform(this Transform? transform) => new(transform);

    public static EachChildTransformEnumerator EachChildTransformStartingAt(this Transform? transform, int index) =>
        new(transform, new IntRange.Enumerator(new IntRange(index, transform.GetChildCountOrZero())));

    /// <summary>The transform itself first, then everything below it, depth first.</summary>
    public static AllChildrenTransformsRecursiveEnumerator AllChildrenTransformsRecursive(this Transform? transform) =>
        new(transform);
}
