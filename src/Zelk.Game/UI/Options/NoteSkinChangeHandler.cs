/*
 * Fits the main note skin selector and the extra slots to whether a menu profile keeps separate
 * note skins. Enabling, a change of the menu profile and the toggle all end in Update, which reads
 * the setting afresh and holds no copy of it.
 */
namespace Zelk.UI;

/// <summary>Lets players choose one look for all notes, or one for each kind.</summary>
public sealed class NoteSkinChangeHandler : Behaviour
{
    public TranslatedText? mainSkinsLabel;
    public ZuDropdownPopoutOpener? mainSkinsOpener;

    /// <summary>For the kinds beside the main one.</summary>
    public SceneObject?[] ExtraSlots = [];

    private static ItemSystem.NoteSkinConfigs? NoteSkinsSet => ItemSystem.Instance?.NoteSkins;

    public void UpdateActiveSelectors() => Update(PlayerProfileStore.ActiveMenuProfileIndex);

    public void ToggleSeperateNoteSkins()
    {
        var profile = PlayerProfileStore.ActiveMenuProfileIndex;
        NoteSkinsSet?.SetSeparateNoteSkins(profile, !NoteSkinsSet.HasSeparateNoteSkins(profile));
        UpdateActiveSelectors();
    }

    protected override void OnEnable()
    {
        // The event tells only of later changes, so the present profile is shown by hand first.
        UpdateActiveSelectors();
        PlayerProfileStore.OnMenuProfileChanged += Update;
    }

    protected override void OnDisable() => PlayerProfileStore.OnMenuProfileChanged -= Update;

    private void Update(int profile)
    {
        // Without an item system this is false, so the extra slots hide and the common title is
        // used.
        var isSeparate = NoteSkinsSet?.HasSeparateNoteSkins(profile) == true;
        foreach (var slot in ExtraSlots) slot.Alive()?.SetActiveIfNeeded(isSeparate);
        var title = isSeparate ? Strings.NoteSkinType_MatchA : Strings.UnlockType_NoteSkin;
        mainSkinsLabel.SetTranslation(title);
        if (mainSkinsOpener.IsAlive()) mainSkinsOpener.titleTranslation = title.Key;
    }
}
