using ZuMenuPlay;

namespace Zelk.Scenes;

/// <summary>Gives a rectangle another place, and another size, in windows that are higher than wide.</summary>
public sealed class UprightPlace : Behaviour
{
    public Area area;

    /// <summary>Of the rectangle with all that stands in it.</summary>
    public float scale = 1f;

    [NotStored] private Area _usualArea;
    [NotStored] private float _usualScale;
    [NotStored] private bool _isUpright;

    protected override void OnCreated()
    {
        var rect = (RectTransform)Transform;
        (_usualArea, _usualScale) = (Area.Of(rect), rect.LocalScale.X);
    }

    protected override void OnEnable() => OnUpdate();

    protected override void OnUpdate()
    {
        if (!Utils.UpdateValue(ref _isUpright, BuildCondition.BuildFlags.IsPortraitAspect.IsFlagActive())) return;
        var rect = (RectTransform)Transform;
        rect.Take(_isUpright ? area : _usualArea);
        rect.LocalScale = new Vector3(_isUpright ? scale : _usualScale);
    }
}
