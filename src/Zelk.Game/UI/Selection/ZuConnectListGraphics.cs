/*
 * Puts each cover of the middle list back in its own place late in the frame, then moves it part
 * of the way to the cover of the same item in the list above or below. Those two lists are read
 * here and not changed; a cover without a counterpart stays at home.
 */
namespace Zelk.UI;

/// <summary>
/// Joins a list to those above and below it that show the same songs: their covers glide from one into the other.
/// </summary>
public sealed class ZuConnectListGraphics : Behaviour
{
    private const float AtHome = 0.0001f;
    private const DrivenTransformProperties Driven =
        DrivenTransformProperties.AllX | DrivenTransformProperties.AllY | DrivenTransformProperties.AllZ | DrivenTransformProperties.Rotation;

    public ZuSelectionListDisplay? aboveList, bellowList, middleList;

    /// <summary>The cover in a view.</summary>
    public static Graphic? GetTransformToDrive(ZuSelectionListItemDisplay? item) =>
        item.Alive()?.SceneObject.FindInDescendants<AlbumArtTextureSetter>(inactiveToo: true)?.SceneObject.Get<Graphic>();

    protected override void OnLateUpdate()
    {
        if (!middleList.IsAlive() || middleList.CurrentList is not { items.Count: > 0 } list) return;
        foreach (var view in middleList.ActiveItems)
            if (GetTransformToDrive(view) is { } graphic) Connect(graphic.RectTransform, view, list.currentPosition);
    }

    private void Connect(RectTransform rect, ZuSelectionListItemDisplay view, ListDisplayPosition position)
    {
        // Back to the rest place first, or GetWorldRect below would measure what the last frame
        // left.
        rect.Stretch();
        rect.LocalScale = Vector3.One;
        rect.LocalRotation = Quaternion.Identity;
        // At index 3 and offset 0.25, view 3 gives 0.25 and looks above, view 4 gives -0.75 and
        // looks below.
        var away = position.offset + (position.index - view.listIndex.x);
        if (MathF.Abs(away) <= AtHome) return;
        var neighbour = (away >= 0f ? aboveList : bellowList).Alive()?.GetActiveItemDisplay(view.Item);
        if (GetTransformToDrive(neighbour) is not { } other) return;
        // Eases out: 0.25 away gives 1 - 0.75 * 0.75 = 0.4375, and a whole item away gives 1, the
        // neighbour's place.
        var t = 1f - (1f - MathF.Abs(away)) * (1f - MathF.Abs(away));
        var between = TransformUtils.OrientedRect.Lerp(rect.GetWorldRect(), other.RectTransform.GetWorldRect(), t);
        rect.SetWorldRect(between, Driven, Vector2.Zero);
    }
}
