namespace Zelk.Scenes;

/// <summary>A place in a menu that is free for notices.</summary>
internal sealed class NoticeRoom : Behaviour
{
    public const int Rows = 1;

    /// <summary>In which they have their usual size.</summary>
    public const float Height = Rows * Notices.RowHeight;

    static NoticeRoom() => StaticState.OnReset(static () => Shown = null);

    public static NoticeRoom? Shown { get; private set; }

    /// <summary>By shares of the screen.</summary>
    public (Vector2 LowerLeft, Vector2 UpperRight) OnScreen
    {
        get
        {
            var (room, screen) = ((RectTransform)Transform, (RectTransform)SceneObject.FindInAncestors<Canvas>()!.Transform);
            return (ToShare(room.Rect.Min), ToShare(room.Rect.Max));

            Vector2 ToShare(Vector2 corner)
            {
                var point = screen.PointToLocal(room.PointToWorld(new Vector3(corner, 0f)));
                return (new Vector2(point.X, point.Y) - screen.Rect.Min) / screen.Rect.Size;
            }
        }
    }

    protected override void OnEnable() => Shown = this;

    protected override void OnDisable()
    {
        if (Shown == this) Shown = null;
    }
}
