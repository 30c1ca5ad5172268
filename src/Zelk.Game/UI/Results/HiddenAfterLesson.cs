namespace ZuMenuPlay.LevelComplete;

/// <summary>Puts away what a lesson has no use for, or shows larger, and leaves its room to the rest.</summary>
public sealed class HiddenAfterLesson : Behaviour
{
    public SceneObject?[] parts = [];

    /// <summary>1 after a lesson, for those who take the room.</summary>
    public AnimatedLayoutValue? room;

    protected override void OnUpdate()
    {
        var isLesson = GameStates.LevelComplete.IsActive() && ZuSelectionListItemDisplay_LessonDone.IsLesson(PlayState.Active);
        foreach (var part in parts) part.Alive()?.SetActiveIfNeeded(!isLesson);
        if (room.IsAlive()) room.value = isLesson ? 1f : 0f;
    }
}
