/*
 * Places the open panel level with the control it follows, and blocks or frees the groups around
 * it on the way. SetupPopout runs it at once and OnLateUpdate repeats it, so the panel goes along
 * when its control moves.
 */
namespace Zelk.UI;

public sealed partial class ZuPopoutControlHandler
{
    /// <summary>Level with the control, as far as the container has room.</summary>
    public void UpdatePopoutToMatchTransform()
    {
        if (ActiveInstance is not { } popout) return;
        // Without a container nothing can be placed, so the groups are freed before the return
        // below.
        SetGroupsInteractable(!container.IsAlive() || !popout.shouldDisableGroupInteractivity);
        if (!container.IsAlive()) return;
        popout.sceneObject.SetActiveIfNeeded(true);
        if (Utils.UpdateValue(ref popout.hasRebuiltLayout, true)) LayoutRebuilder.ForceRebuildNow(popout.Transform);

        var isPortrait = BuildCondition.BuildFlags.IsPortraitAspect.IsFlagActive();
        var size = popout.Transform.Rect.Size;
        if (isPortrait && popout.canUseAltPosition && containerPortrait.IsAlive())
        {
            popout.Transform.Position = containerPortrait.Position;
            popout.Transform.AnchoredPosition3D = new Vector3(popout.Transform.AnchoredPosition - new Vector2(0f, size.Y * 0.5f), 0f);
            return;
        }
        var target = popout.followTransform.Alive() as RectTransform ?? (RectTransform)Transform;
        // In a container 600 high, a panel 200 high is kept between 100 and 500; one 800 high goes
        // to 400.
        var middle = TransformUtils.GetRelativeBoundsOfRectTransform(container, target).Center.Y;
        // Too tall for the container, it keeps its lower end inside.
        var y = MathF.Max(MathF.Min(middle, container.Rect.height - size.Y * 0.5f), size.Y * 0.5f);
        var x = popout.template.RectTransform!.AnchoredPosition.X;
        if (isPortrait) x = MathF.Min(x, portraitXOffset - size.X * 0.5f);
        if (!popout.Transform.AnchoredPosition.IsAbout(new Vector2(x, y))) popout.Transform.AnchoredPosition = new Vector2(x, y);
    }
}
