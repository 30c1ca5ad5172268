namespace ZuMenuPlay.LevelComplete;

/// <summary>Ends a lesson: who has just learnt to play gets no marks, but the way on.</summary>
public sealed class ZuSelectionListItemDisplay_LessonDone : ZuSelectionListItemDisplay
{
    /// <summary>Comes when the level has had its experience.</summary>
    public SceneObject? next;

    public static bool IsLesson(PlayState? play) =>
        play is { playStateStatus: PlayStateStatus.Success, TrackData.HasTutorialTrackData: true };

    public override bool TemplateValidForItem(ItemWithContext item) =>
        item.item is IPlayStateItem { CompleteStateType: LevelCompleteStateType.CountUpScore or LevelCompleteStateType.Menu } step &&
        IsLesson(step.PlayState);

    public override void Setup() =>
        next.Alive()?.SetActiveIfNeeded(Item.item is IPlayStateItem { CompleteStateType: LevelCompleteStateType.Menu });
}
