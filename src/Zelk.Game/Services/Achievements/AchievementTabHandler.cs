namespace ZuMenuPlay.Achievements;

/// <summary>
/// The page of achievements: what waits to be claimed, what is still to be won, and what was claimed. One press claims all, and the
/// bar of experience counts it in.
/// </summary>
public sealed class AchievementTabHandler : Behaviour
{
    private const float HurriedSpeed = 10f;

    public AchievemntListContainer unclaimed, locked, claimed;

    /// <summary>All that waits.</summary>
    public TranslatedText? totalRewardAmount;

    [NotStored] private int? updatedForChangeIndex;
    [NotStored] private Sequence? activeAwardSequence;

    /// <summary>A list below a parent that is hidden while the list is empty.</summary>
    public struct AchievemntListContainer
    {
        public ZuSelectionListDisplay? display;
    }

    public void ClaimAllExp()
    {
        if (activeAwardSequence != null || AchievementSystem.Instance is not { } system) return;
        ZuNavigable.UsedShortcut();
        var total = 0;
        foreach (var achievement in system.Achievements) total += Math.Max(achievement.Claim(), 0);
        if (total < 1) return;

        var bar = UnlockProgressionDisplay.ActiveDisplays is [var only] ? only : null;
        if (bar != null) UnlockProgressionDisplay.OnExpAwarded(total, 0);
        if (PlayerSettingsData.Instance is { } player) player.Exp.Value += total;
        AchievementSystem.AchievementStateChangeIndex++;
        if (bar?.CreateSequence() is { } sequence)
        {
            activeAwardSequence = sequence;
            sequence.Call(() => Forget(sequence));
            sequence.Play();
        }
        UpdateState();
    }

    protected override void OnEnable()
    {
        updatedForChangeIndex = null;
        AchievementSystem.AchievementStateChangeIndex++;
        UpdateState();
        // A claim sounds like the results of a song, and there may have been none yet.
        if (AchievementSystem.Instance is { CurrentExpectedClaimReward: > 0 }) SoundEffectAssets.Instance.Alive()?.DecodeWhatEndsSongs();
    }

    protected override void OnDisable()
    {
        if (activeAwardSequence != null) activeAwardSequence.Speed = HurriedSpeed;
        activeAwardSequence = null;
    }

    protected override void OnUpdate()
    {
        if (activeAwardSequence != null && ZuNavigable.CanUseShortcut && InputMapping.DidPressSkipInput())
            activeAwardSequence.Speed = HurriedSpeed;
        UpdateState();
    }

    private void Forget(Sequence sequence)
    {
        if (activeAwardSequence == sequence) activeAwardSequence = null;
    }

    private void UpdateState()
    {
        if (AchievementSystem.Instance is not { } system) return;
        if (!Utils.UpdateValue(ref updatedForChangeIndex, AchievementSystem.AchievementStateChangeIndex)) return;
        system.UpdateLists();
        Show(unclaimed);
        Show(locked);
        Show(claimed);
        totalRewardAmount.SetTranslationKey(system.CurrentExpectedClaimReward > 0 ? "Achievements_Claim" : "Achievements_NothingToClaim");
        totalRewardAmount.SetIntParam(system.CurrentExpectedClaimReward);
    }

    private static void Show(AchievemntListContainer container)
    {
        if (container.display is not { ListOverride: { } list } display) return;
        display.Transform.Parent!.SceneObject.SetActiveIfNeeded(list.ActiveList.items.Count > 0);
    }
}
