/*
 * Shows a tier's number and an explanation that fades in while the selection is inside it.
 * SetupListItem stores the tier, which the song rows below read for their brightness, and
 * UpdateState then runs in each frame to choose the text and move the fade.
 */
namespace Unlocks;

/// <summary>A tier with its songs. While the player is in it, it says what opens them.</summary>
public sealed class UnlockableTracksTierDisplayHandler : Behaviour, ISelectionListItemHandler
{
    private const float FadeSpeed = 4f;

    public TranslatedText? tierText;
    public CanvasGroup? extraInfoGroup;
    public ZuSelectionListDisplay? tracksDisplay;

    [field: NotStored] public UnlockableTracksTier? Tier { get; private set; }

    public void SetupListItem(ItemWithContext item)
    {
        Tier = item.item as UnlockableTracksTier;
        if (extraInfoGroup.IsAlive()) extraInfoGroup.Alpha = 0f;
        UpdateState();
    }

    public void UpdateState()
    {
        // With the Mobile flag the text stays shown, wherever the selection is.
        var isShown = Transform.IsParentOfSelectedSceneObject() || BuildCondition.BuildFlags.Mobile.IsFlagActive();
        if (isShown)
        {
            tierText.SetTranslation(GetExplanation());
            tierText.SetIntParam((Tier?.tierIndex ?? 0) + 1);
        }
        if (!extraInfoGroup.IsAlive()) return;
        // At 4 per second a full fade takes a quarter of a second.
        var alpha = MathUtils.MoveTowards(extraInfoGroup.Alpha, isShown ? 1f : 0f, FadeSpeed * Clock.UnscaledDelta);
        if (extraInfoGroup.Alpha != alpha) extraInfoGroup.Alpha = alpha;
        // Switched off only at 0, so that the fade out can be seen to its end.
        extraInfoGroup.SceneObject.SetActiveIfNeeded(alpha > 0f);
    }

    protected override void OnUpdate() => UpdateState();

    private TranslationReference GetExplanation()
    {
        // A closed tier comes first, since a key would not help there yet.
        if (!UnlockableTracksTier.IsTierAvailable(Tier)) return Strings.TrackUnlockPreviousTierExplanation;
        var selected = UIUtils.SelectedObject?.FindInAncestors<ZuSelectionListItemDisplay>()?.Item.item;
        return selected.IsItemLocked() && UnlockProgressionConfig.KeyCount == 0 ? Strings.TrackUnlockKeysExplanation : Strings.TrackUnlockTierFormat;
    }
}
