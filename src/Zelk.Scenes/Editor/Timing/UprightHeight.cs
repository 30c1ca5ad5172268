using ZuMenuPlay;

namespace Zelk.Scenes;

/// <summary>Wants another height in windows that are higher than wide.</summary>
public sealed class UprightHeight : Behaviour
{
    public float usual, upright;

    protected override void OnEnable() => OnUpdate();

    protected override void OnUpdate() =>
        SceneObject.GetOrAdd<LayoutElement>().PreferredHeight = BuildCondition.BuildFlags.IsPortraitAspect.IsFlagActive() ? upright : usual;
}
