using Zelk.XR;
using ZuMenuPlay;

namespace Zelk.Scenes;

/// <summary>Keeps notices away from buttons: they stand at the lower edge, but not where buttons do.</summary>
internal sealed class NoticePlace : Behaviour
{
    private static readonly Vector2 Below = At.Bottom, Right = At.TopRight;

    protected override void OnEnable() => OnUpdate();

    protected override void OnUpdate()
    {
        var isUpright = BuildCondition.BuildFlags.IsPortraitAspect.IsFlagActive();
        var (anchor, place) = (Below, new Vector2(0f, 14f));
        var isShared = PlayState.Active is { IsLocalMultiplayer: true };
        var hasOneLine = isShared && Track.IsPlaying;
        // There is no edge in a headset, and room above the menu.
        if (XRSystem.Connected) (anchor, place) = (At.Top, new Vector2(0f, 10f));
        // Players stand from edge to edge: beside their title, or below them.
        else if (GameStates.LevelComplete.IsActive() && isShared)
        {
            (anchor, place) = isUpright ? (Below, new Vector2(0f, 148f)) : (Right, new Vector2(-24f, -42f));
            hasOneLine = !isUpright;
        }
        // Over the course of the song, or above the player's level.
        else if (GameStates.LevelComplete.IsActive()) (anchor, place) = isUpright ? (Below, new Vector2(0f, 200f)) : (Right, new Vector2(-34f, -112f));
        // Over the track that is looked at.
        else if (GameStates.LevelSelect.IsActive()) (anchor, place) = isUpright ? (Below, new Vector2(0f, 362f)) : (Right, new Vector2(-24f, -142f));
        // Below, they would lie over somebody's track.
        else if (hasOneLine) (anchor, place) = (At.Top, new Vector2(0f, -23f));
        SceneObject.Get<NotificationSystemGUI>()!.mostAtOnce = hasOneLine ? 1 : int.MaxValue;
        var list = (RectTransform)Transform;
        if (list.AnchorMin == anchor && list.AnchoredPosition == place) return;
        list.AnchorMin = list.AnchorMax = anchor;
        // Rows stand upon its lower edge.
        list.Pivot = anchor with { Y = 0f };
        list.AnchoredPosition = place;
    }
}
