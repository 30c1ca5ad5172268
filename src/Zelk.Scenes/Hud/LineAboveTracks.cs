using ZuMenuPlay;

namespace Zelk.Scenes;

/// <summary>Makes what fills the window's width so low that it fits above the tracks of several players.</summary>
internal sealed class LineAboveTracks : Behaviour
{
    private const float Scale = 0.62f, Gap = 4f;

    /// <summary>How far below the upper edge things begin that this moves, in usual and in upright windows.</summary>
    public float top, topUpright;

    [NotStored] private (bool IsShared, bool IsUpright) _shown;

    protected override void OnUpdate()
    {
        var isShared = Track.IsPlaying && PlayState.Active is { IsLocalMultiplayer: true };
        if (!Utils.UpdateValue(ref _shown, (isShared, BuildCondition.BuildFlags.IsPortraitAspect.IsFlagActive()))) return;
        var rect = (RectTransform)Transform;
        var (half, up) = isShared ? (0.5f / Scale, (_shown.IsUpright ? topUpright : top) * Scale - Gap) : (0.5f, 0f);
        rect.Pivot = At.Top;
        rect.Take(Area.Inside().Across(0.5f - half, 0.5f + half).Up(1f - 2f * half, 1f).Moved(0f, up));
        rect.LocalScale = new Vector3(0.5f / half);
    }
}
