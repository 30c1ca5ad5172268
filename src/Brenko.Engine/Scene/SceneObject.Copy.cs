namespace Brenko.Engine;

public sealed partial class SceneObject
{
    /// <summary>
    /// Copies a tree below a parent, as its last child, keeping the local placement. References inside the tree lead to
    /// the copies, those outside stay. Below an inactive parent no hook runs.
    /// </summary>
    public static SceneObject Instantiate(SceneObject original, Transform? parent = null)
    {
        var copier = new ObjectCopier();
        var copy = CopyTree(original, copier);
        CopyFields(original, copy, copier);
        copy.Transform.AttachTo(parent);
        copy.RefreshActive();
        return copy;
    }

    /// <summary>Copies a tree and puts it at a place in the world before any hook runs.</summary>
    public static SceneObject Instantiate(SceneObject original, Vector3 position, Quaternion rotation, Transform? parent = null)
    {
        var copier = new ObjectCopier();
        var copy = CopyTree(original, copier);
        CopyFields(original, copy, copier);
        copy.Transform.AttachTo(parent);
        copy.Transform.SetPose(position, rotation);
        copy.RefreshActive();
        return copy;
    }

    /// <summary>Copies the object that the component belongs to, and answers the component's counterpart.</summary>
    public static T Instantiate<T>(T original, Transform? parent = null) where T : Component
    {
        var index = original.SceneObject._components.IndexOf(original);
        return (T)Instantiate(original.SceneObject, parent)._components[index];
    }

    private static SceneObject CopyTree(SceneObject original, ObjectCopier copier)
    {
        var copy = new SceneObject(original.Name, original.Transform is RectTransform, TemplateScope.IsOpen)
        {
            Layer = original.Layer,
            HideFlags = original.HideFlags,
            Tag = original.Tag,
            ActiveSelf = original.ActiveSelf,
        };
        copier.Redirect(original, copy);
        copier.Redirect(original.Transform, copy.Transform);
        foreach (var component in original._components)
        {
            if (component is Transform) continue;
            var twin = (Component)Activator.CreateInstance(component.GetType(), nonPublic: true)!;
            copy.Attach(twin);
            copier.Redirect(component, twin);
        }
        for (var i = 0; i < original.Transform.ChildCount; i++)
            CopyTree(original.Transform.GetChild(i).SceneObject, copier).Transform.AttachTo(copy.Transform);
        return copy;
    }

    private static void CopyFields(SceneObject original, SceneObject copy, ObjectCopier copier)
    {
        for (var i = 0; i < original._components.Count; i++)
            copier.CopyFields(original._components[i], copy._components[i]);
        copy.Transform.OnFieldsCopied();
        for (var i = 0; i < original.Transform.ChildCount; i++)
            CopyFields(original.Transform.GetChild(i).SceneObject, copy.Transform.GetChild(i).SceneObject, copier);
    }
}
