namespace ZuMenuPlay.LevelComplete;

/// <summary>Puts away what a lesson has no use for, or shows larger.</summary>
public sealed class HiddenAfterLesson : Behaviour
{
    public SceneObject?[] parts = [];

    protected override void OnUpdate()
    {
        var isLesson = GameStates.LevelComplete.IsActive() && ZuSelectionListItemDisplay_LessonDone.IsLesson(PlayState.Active);
        foreach (var part in parts) part.Alive()?.SetActiveIfNeeded(!isLesson);
    }
}
