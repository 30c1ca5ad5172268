/*
 * Fetches a child of a transform by index or by name and makes it when it is missing, either as a
 * new object or as a copy of a template. The generic overloads go through
 * GetOrInstantiateTemplateChildAtIndex and then look for a component in the child it returns.
 */
namespace Brenko.Utility;

public static partial class SceneObjectUtils
{
    /// <summary>The child at the index; when there is none, one new child, wherever that puts it.</summary>
    public static SceneObject? GetOrCreateChildAtIndex(
        this Transform? parent, int childIndex, params ReadOnlySpan<Type> componentTypes)
    {
        if (!parent.IsAlive())
            return null;
        // GetChildOrNull yields null for a negative index too, so -1 also makes a new child. The
        // component types go only to a new child; one already there is returned as it is.
        return parent.GetChildOrNull(childIndex)?.SceneObject ?? new SceneObject("Child", parent, componentTypes);
    }

    public static SceneObject? GetOrCreateChildWithName(this Transform? parent, string withName)
    {
        if (!parent.IsAlive())
            return null;
        return parent.FindDirectChild(withName)?.SceneObject ?? new SceneObject(withName, parent);
    }

    /// <summary>The child at the index, after as many copies of the template as it takes to have one there.</summary>
    public static SceneObject? GetOrInstantiateTemplateChildAtIndex(
        this Transform? parent, SceneObject? template, int childIndex)
    {
        // The template is required even when the child already exists. A negative index must stop
        // here, since it would pass the comparison with ChildCount below and reach GetChild.
        if (childIndex < 0 || !parent.IsAlive() || !template.IsAlive())
            return null;
        if (childIndex < parent.ChildCount)
            return parent.GetChild(childIndex).SceneObject;

        SceneObject copy;
        // With 2 children and index 4 this makes three copies and returns the last. The check on
        // the copy ends the loop when a copy does not survive, as the count might then never pass
        // the index.
        do
        {
            copy = SceneObject.Instantiate(template, parent);
        }
        while (copy.IsAlive() && childIndex >= parent.ChildCount);
        return copy.Alive();
    }

    public static T? GetOrInstantiateChildAtIndex<T>(this Transform? parent, SceneObject? template, int childIndex)
        where T : class
    {
        // Copies made on the way stay under the parent even when no component is found.
        parent.GetOrInstantiateTemplateChildAtIndex(template, childIndex).TryGetComponentInChildren(out T? component);
        return component;
    }

    public static T? GetOrInstantiateChildAtIndex<T>(this Transform? parent, T? template, int childIndex)
        where T : Component =>
        parent.GetOrInstantiateChildAtIndex<T>(template.Alive()?.SceneObject, childIndex);
}
