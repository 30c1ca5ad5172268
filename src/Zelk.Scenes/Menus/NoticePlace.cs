using Zelk.XR;
using ZuMenuPlay;

namespace Zelk.Scenes;

/// <summary>Keeps notices away from buttons: they stand at the lower edge, but not where buttons do.</summary>
internal sealed class NoticePlace : Behaviour
{
    /// <summary>For windows whose pixels would not do for two lines of a long text.</summary>
    private const float LargerWidth = 360f, FewPixelsPerUnit = 1.3f;

    private const float FromEdge = 14f;

    [NotStored] private Place _place;

    /// <param name="Anchor">By shares of the screen. Rows stand upon it, the first so far away from it.</param>
    /// <param name="Side">Which side of the rows is there, from 0, the left one, to 1.</param>
    private readonly record struct Place(
        Vector2 Anchor, Vector2 Offset, float Side = 0.5f, int MostAtOnce = int.MaxValue, float? Width = null, float Scale = 1f);

    protected override void OnEnable() => OnUpdate();

    protected override void OnUpdate()
    {
        var list = (RectTransform)Transform;
        var place = FindPlace();
        var hasFewPixels = Window.Width < FewPixelsPerUnit * ((RectTransform)list.Parent!).Rect.width;
        if (!Utils.UpdateValue(ref _place, place with { Width = place.Width ?? (hasFewPixels ? LargerWidth : Notices.Width) })) return;
        SceneObject.Get<NotificationSystemGUI>()!.mostAtOnce = _place.MostAtOnce;
        list.AnchorMin = list.AnchorMax = _place.Anchor;
        list.Pivot = new Vector2(_place.Side, 0f);
        (list.SizeDelta, list.AnchoredPosition) = (new Vector2(_place.Width!.Value, 0f), _place.Offset);
        list.LocalScale = new Vector3(_place.Scale);
    }

    private Place FindPlace()
    {
        // There is no edge in a headset, and room above the menu.
        if (XRSystem.Connected) return new Place(At.Top, new Vector2(0f, 10f), Width: Notices.Width);
        var isUpright = BuildCondition.BuildFlags.IsPortraitAspect.IsFlagActive();
        var isShared = PlayState.Active is { IsLocalMultiplayer: true };
        if (GameStates.LevelComplete.IsActive()) return FindPlaceInResults(isShared, isUpright);
        // Over the track that is looked at.
        if (GameStates.LevelSelect.IsActive())
            return isUpright ? new Place(At.Bottom, new Vector2(0f, 402f)) : new Place(At.TopRight, new Vector2(-24f, -128f), Side: 1f, MostAtOnce: 2);
        // Its buttons stand on the left, down to the lower edge.
        if (GameStates.MainMenu.IsActive() && !isUpright) return new Place(At.BottomRight, new Vector2(-24f, FromEdge), Side: 1f);
        // Above its panel, which reaches down to the lower edge.
        if (GameStates.PracticeModePaused.IsActive()) return new Place(At.Bottom, new Vector2(0f, 226f));
        // Below, they would lie over somebody's track.
        if (isShared && Track.IsPlaying) return new Place(At.Top, new Vector2(0f, 1f - Notices.RowHeight), MostAtOnce: 1);
        // In upright windows the ways back and on stand there.
        return new Place(At.Bottom, new Vector2(0f, isUpright ? 56f : FromEdge));
    }

    private Place FindPlaceInResults(bool isShared, bool isUpright)
    {
        // Players stand from edge to edge: beside their title, or below them.
        if (isShared)
            return isUpright ? new Place(At.Bottom, new Vector2(0f, 148f)) : new Place(At.TopRight, new Vector2(-24f, -42f), Side: 1f, MostAtOnce: 1);
        // Above the player's level.
        if (NoticeRoom.Shown is not { } room) return new Place(At.Bottom, new Vector2(0f, isUpright ? 200f : 110f));
        var screen = ((RectTransform)Transform.Parent!).Rect.Size;
        // Narrow windows leave room above the results, and within them too few pixels to read a long text.
        if (!isUpright && (screen.Y - Compose.ScreenHeight) / 2f > FromEdge + Notices.RowHeight)
            return new Place(At.Top, new Vector2(0f, -FromEdge - Notices.RowHeight), MostAtOnce: 1);
        var (lowerLeft, upperRight) = room.OnScreen;
        var size = (upperRight - lowerLeft) * screen;
        var scale = size.Y / NoticeRoom.Height;
        return new Place(lowerLeft, Vector2.Zero, Side: 0f, NoticeRoom.Rows, size.X / scale, scale);
    }
}
