namespace Zelk.UI;

/// <summary>A number that an animation drives and other elements read, by the name of its object.</summary>
public sealed class AnimatedLayoutValue : UIBehaviour
{
    public float value;

    /// <summary>The nearest value of that name beside the way up from the element; 0 when there is none.</summary>
    public static float GetValueForTransform(Transform? transform, string? transformName)
    {
        if (transformName.IsNullOrEmpty()) return 0f;
        for (var at = transform; at.IsAlive(); at = at.Parent)
            if (at.SceneObject.Get<AnimatedLayoutValuesInDirectionChildren>()?.GetValue(transformName!) is { } found) return found.value;
        return 0f;
    }

    protected override void OnCreated() => OnParentChanged();

    protected override void OnParentChanged() => Transform.Parent.Alive()?.SceneObject.GetOrAdd<AnimatedLayoutValuesInDirectionChildren>();
}
