namespace ZuMenuPlay.Achievements;

/// <summary>Shows something while achievements have experience to claim.</summary>
public sealed class ShownWhileExpWaits : Behaviour
{
    public SceneObject? content;

    protected override void OnEnable() => OnUpdate();

    protected override void OnUpdate() => content.Alive()?.SetActiveIfNeeded(AchievementSystem.Instance is { CurrentExpectedClaimReward: > 0 });
}
