namespace Zelk.UI;

/// <summary>A text field that completes names, and a list that shows them all.</summary>
public sealed partial class CombinedTextInputDropdown : Behaviour
{
    public enum LoaderTypes
    {
        CustomAlbumArt = 0,
        CustomAudioClip = 1,
        BackgroundAssetId = 2,
        FacetedGroundSettingsId = 3,
    }

    public ZuInputField? fileTextField;
    public SdfText? fileTextPrefill;
    public Dropdown? fileDropdown;
    public LoaderTypes loaderType;

    /// <summary>The player has chosen another one.</summary>
    [NotStored] public Action<AssetReference?>? OnNewFileSelected;

    /// <summary>What the owner wants shown.</summary>
    [field: NotStored] public AssetReference? AssetReferenceToMatch { private get; set; }
}
