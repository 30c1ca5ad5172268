using ZuMenuPlay;

namespace Zelk.Scenes;

/// <summary>Gives a rectangle another place, and another size, in windows that are higher than wide.</summary>
public sealed class UprightPlace : Behaviour
{
    public Place place;

    [NotStored] private Place _usualPlace;
    [NotStored] private bool _isUpright;

    /// <param name="Scale">Of the rectangle with all that stands in it.</param>
    public record struct Place(Vector2 AnchorMin, Vector2 AnchorMax, Vector2 OffsetMin, Vector2 OffsetMax, float Scale = 1f);

    protected override void OnCreated()
    {
        var rect = (RectTransform)Transform;
        _usualPlace = new Place(rect.AnchorMin, rect.AnchorMax, rect.OffsetMin, rect.OffsetMax, rect.LocalScale.X);
    }

    protected override void OnEnable() => OnUpdate();

    protected override void OnUpdate()
    {
        if (!Utils.UpdateValue(ref _isUpright, BuildCondition.BuildFlags.IsPortraitAspect.IsFlagActive())) return;
        var rect = (RectTransform)Transform;
        var now = _isUpright ? place : _usualPlace;
        (rect.AnchorMin, rect.AnchorMax) = (now.AnchorMin, now.AnchorMax);
        (rect.OffsetMin, rect.OffsetMax) = (now.OffsetMin, now.OffsetMax);
        rect.LocalScale = new Vector3(now.Scale);
    }
}
