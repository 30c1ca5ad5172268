namespace ZuMenuPlay.TrackMenus;

/// <summary>From here a new song goes straight into the editor, where its music is picked.</summary>
public sealed class ZuSelectionListItemDisplay_CreateNew : ZuSelectionListItemDisplay
{
    public override bool TemplateValidForItem(ItemWithContext item) => item.item is CreateNewCustomItem;

    public override void Setup()
    {
    }

    /// <summary>The first click brings the list here.</summary>
    public void SelectOrCreate()
    {
        if (ParentList?.TargetItem == Item.item) CreateSong();
        else SelectItem();
    }

    /// <summary>Whoever makes the first one is told what may be used.</summary>
    public void CreateSong()
    {
        if (SceneObject.Get<MobileCustomSetter>() is { } setter && PlayerSettingsData.Instance?.HasSeenCustomsDisclaimer.GetValue() == 0)
            setter.ShowDisclaimerModal(CreateSong);
        else if (CustomSongs.Create() is { } song)
            SongOpener.Edit(song, TrackData.DifficultyType.Normal, TrackEditorGUI.EditorMode.ClipInfoEditor);
    }
}
