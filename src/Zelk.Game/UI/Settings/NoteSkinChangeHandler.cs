namespace Zelk.UI;

/// <summary>Lets players choose one look for all notes, or one for each kind.</summary>
public sealed class NoteSkinChangeHandler : Behaviour
{
    public TranslatedText? mainSkinsLabel;
    public ZuDropdownPopoutOpener? mainSkinsOpener;

    /// <summary>Stands behind the label while that names one kind: another kind has the same name.</summary>
    public string mainSkinsNote = "";

    /// <summary>For the kinds beside the main one.</summary>
    public SceneObject?[] ExtraSlots = [];

    private static ItemSystem.NoteSkinConfigs? NoteSkinsSet => ItemSystem.Instance?.NoteSkins;

    public void UpdateActiveSelectors() => Update(PlayerProfileStore.ActiveMenuProfileIndex);

    /// <summary>One look for all overwrites what was chosen for the other kinds, so the player is asked first.</summary>
    public void ToggleSeperateNoteSkins()
    {
        if (NoteSkinsSet is not { } notes) return;
        var profile = PlayerProfileStore.ActiveMenuProfileIndex;
        var isSeparate = notes.HasSeparateNoteSkins(profile);
        if (isSeparate && notes.HasOwnChoices(profile) && ModalMessageDialog.Instance is { } dialog)
            dialog.AddMessage(
                new TranslationReference("Looks_AskTogether").Translation, null,
                () => SetSeparate(profile, false), Strings.Okay, ModalMessageDialog.EmptyCallback, Strings.Cancel,
                ModalMessageDialog.ModalMessage.ButtonTypes.Cancel);
        else SetSeparate(profile, !isSeparate);
    }

    protected override void OnEnable()
    {
        UpdateActiveSelectors();
        PlayerProfileStore.OnMenuProfileChanged += Update;
    }

    protected override void OnDisable() => PlayerProfileStore.OnMenuProfileChanged -= Update;

    private void SetSeparate(int profile, bool value)
    {
        NoteSkinsSet?.SetSeparateNoteSkins(profile, value);
        UpdateActiveSelectors();
    }

    private void Update(int profile)
    {
        var isSeparate = NoteSkinsSet?.HasSeparateNoteSkins(profile) == true;
        foreach (var slot in ExtraSlots) slot.Alive()?.SetActiveIfNeeded(isSeparate);
        var title = isSeparate ? Strings.NoteSkinType_MatchA : Strings.UnlockType_NoteSkin;
        mainSkinsLabel.SetTranslation(title);
        if (mainSkinsLabel.IsAlive()) mainSkinsLabel.TextToAppend = isSeparate ? mainSkinsNote : "";
        if (mainSkinsOpener.IsAlive()) mainSkinsOpener.titleTranslation = title.Key;
    }
}
