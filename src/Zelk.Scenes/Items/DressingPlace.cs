namespace Zelk.Scenes;

/// <summary>Shows the companion beside the list while something for it is looked at.</summary>
internal sealed class DressingPlace : Behaviour
{
    public SceneObject? companion;

    public static void Add(RectTransform preview)
    {
        var place = preview.Fill("Dressing place");
        var stand = place.Box("Stand", 200f, 200f, 0f, 70f, At.Bottom);
        MenuFigure.Add(stand, 200f, isOnTop: true);
        place.SceneObject.Add<DressingPlace>().companion = stand.SceneObject;
        stand.SceneObject.SetActive(false);
    }

    protected override void OnUpdate() => companion.SetActiveIfNeeded(MenuCharacterAnimationHandler.IsBeingDressed);
}
