using ZuMenuPlay.Achievements;

namespace Zelk.UI;

/// <summary>An achievement in a list: coloured once it is won, marked as long as it waits to be claimed.</summary>
public sealed class ZuSelectionListItemDisplay_Achievement : ZuSelectionListItemDisplay
{
    private static readonly Color LockedColor = new(0.5f, 0.5f, 0.5f);

    public TranslatedText? expRewardAmount, description;
    public SceneObject? enableIfUnclaimed;
    public SlantedRectangle? icon;

    public override bool TemplateValidForItem(ItemWithContext item) => item.item is Achievement;

    public override void Setup()
    {
        var achievement = Item.item as Achievement;
        description.SetTranslation(achievement?.description);
        expRewardAmount.SetIntParam(achievement?.expRewardAmount ?? 0);
        UpdateState();
    }

    /// <summary>Who presses one takes them all.</summary>
    public void Claim() => SceneObject.FindInAncestors<AchievementTabHandler>()?.ClaimAllExp();

    protected override void OnUpdate() => UpdateState();

    private void UpdateState()
    {
        var achievement = Item.item as Achievement;
        var isUnlocked = achievement?.IsUnlocked() == true;
        if (icon.IsAlive()) icon.Color = isUnlocked ? Color.White : LockedColor;
        enableIfUnclaimed.SetActiveIfNeeded(isUnlocked && !achievement!.IsClaimed());
    }
}
