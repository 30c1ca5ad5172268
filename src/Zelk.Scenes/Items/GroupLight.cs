/*
 * Lays a coloured gradient behind a group of controls and fades it in while the selected object
 * lies within that group. Add builds the shape fully transparent and puts the behaviour on the
 * group itself, because OnUpdate asks its own Transform about the selection.
 */
namespace Zelk.Scenes;

/// <summary>Soft light between the controls of the part of a page that the player is in.</summary>
internal sealed class GroupLight : Behaviour
{
    private const float Fade = 6f, Strength = 0.45f;

    public Graphic? light;

    public static void Add(RectTransform group)
    {
        var ground = group.Fill("Group light", 24f, 0f, 24f);
        // First among its siblings, so that the controls are drawn over it.
        ground.SiblingIndex = 0;
        var shape = ground.Shape(MenuColor.Accent, 0f, 0f);
        (shape.RaycastTarget, shape.Color) = (false, Color.White.WithAlpha(0f));
        var gradient = ground.SceneObject.Add<FourPointGradientMeshEffect>();
        gradient.Axis = FourPointGradientMeshEffect.AxisType.Vertical;
        (gradient.Point0, gradient.Point1) = (new(0f, 1f, 0f), new(0.2f, 1f, 1f));
        (gradient.Point2, gradient.Point3) = (new(0.7f, 0.8f, 0.8f), new(1f, 0.6f, 0f));
        group.SceneObject.Add<GroupLight>().light = shape;
    }

    protected override void OnUpdate()
    {
        if (!light.IsAlive()) return;
        // Scaled by Strength, so a full fade takes 1 / Fade, a sixth of a second, whatever
        // Strength is.
        var alpha = MathUtils.MoveTowards(light.Color.a, Transform.IsParentOfSelectedSceneObject() ? Strength : 0f, Fade * Strength * Clock.UnscaledDelta);
        if (alpha != light.Color.a) light.Color = light.Color.WithAlpha(alpha);
    }
}
