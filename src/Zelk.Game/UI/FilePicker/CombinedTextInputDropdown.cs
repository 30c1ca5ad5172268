namespace Zelk.UI;

/// <summary>
/// Picks one of many files: the player types the beginning of a name and sees how it goes on, opens the list of all names,
/// or steps from one to the next. Whoever owns it hears of the choice, and says what is to be shown.
/// </summary>
public sealed partial class CombinedTextInputDropdown : Behaviour
{
    public ZuInputField? fileTextField;

    /// <summary>Lies behind the field and shows the whole name.</summary>
    public SdfText? fileTextPrefill;
    public Dropdown? fileDropdown;

    /// <summary>The player has chosen another one.</summary>
    [NotStored] public Action<AssetReference?>? OnNewFileSelected;
    public LoaderTypes loaderType;

    [NotStored] private AssetReference? lastMatchedFile;
    [NotStored] private CustomFileLoader? customLoader;

    // The first one stands for none of the others.
    [NotStored] private readonly List<AssetReference?> customFilesList = [];
    [NotStored] private readonly HashSet<AssetReferenceKey> _filesHashSet = [];
    [NotStored] private AssetReference? assetReferenceToMatch;
    [NotStored] private string? _nameToMatch;

    public enum LoaderTypes
    {
        CustomAlbumArt = 0,
        CustomAudioClip = 1,
        BackgroundAssetId = 2,
        FacetedGroundSettingsId = 3,
    }

    /// <summary>What the owner wants shown.</summary>
    public AssetReference? AssetReferenceToMatch
    {
        set
        {
            // Undo lets a reference name something else.
            if (ReferenceEquals(assetReferenceToMatch, value) && _nameToMatch == NameOf(value)) return;
            (assetReferenceToMatch, _nameToMatch) = (value, NameOf(value));
            SetDropdownSelectionIndex();
        }
    }

    /// <summary>What there is as long as nothing is picked.</summary>
    public string Hint
    {
        set
        {
            if (Field?.placeholder is SdfText hint && hint.Text != value) hint.Text = value;
        }
    }

    /// <summary>The first entry; the next list begins with it.</summary>
    [field: NotStored] public AssetReference defaultAssetReference { get; set; } = new();

    /// <summary>There is something to pick.</summary>
    public bool HasFiles => customFilesList.Count > 1;

    /// <summary>The player writes a name or looks through the list.</summary>
    public bool IsInUse => _returnsToField || Field is { IsFocused: true } || fileDropdown.Alive() is { IsExpanded: true };

    private ZuNavigableInputField? Field => fileTextField.Alive()?.textField;

    public void SetDefaultAssetReference(AssetReference assetReference) => defaultAssetReference = assetReference;

    /// <summary>What the player puts there is in the list when it opens again.</summary>
    public void ShowFolder()
    {
        fileDropdown.Alive()?.Hide();
        customLoader?.ShowInExplorer();
    }

    protected override void OnCreated() => Field.Alive()?.SceneObject.GetOrAdd<InputFieldMoveHandler>();

    protected override void OnEnable()
    {
        if (Field is { } field)
        {
            field.OnValueChanged += HandleChangedTextInput;
            field.OnStartedEditing += CloseList;
            field.OnStoppedEditing += HandleStoppedEditing;
            field.validateInput += FileUtils.HandleFileInputValidation;
            field.ValueChanged.Add(HandleTextInput);
        }
        FillList();
        fileDropdown.Alive()?.ValueChanged.Add(FileSelectedFromDropdown);
    }

    protected override void OnDisable()
    {
        fileDropdown.Alive()?.ValueChanged.Remove(FileSelectedFromDropdown);
        if (Field is { } field)
        {
            field.OnValueChanged -= HandleChangedTextInput;
            field.OnStartedEditing -= CloseList;
            field.OnStoppedEditing -= HandleStoppedEditing;
            field.validateInput -= FileUtils.HandleFileInputValidation;
            field.ValueChanged.Remove(HandleTextInput);
        }
        customLoader?.UnRegisterFileChangeCallback(UpdateFileList);
        customLoader = null;
    }

    private void FillList()
    {
        switch (loaderType)
        {
            case LoaderTypes.FacetedGroundSettingsId: UpdateFileListWithGroundSettings(); break;
            case LoaderTypes.BackgroundAssetId: UpdateFileListWithBackgrounds(); break;
            case LoaderTypes.CustomAudioClip: Follow(PlayerServiceManager.Instance?.GetFirstServiceOfType<CustomAudioClipLoader>()); break;
            case LoaderTypes.CustomAlbumArt: Follow(PlayerServiceManager.Instance?.GetFirstServiceOfType<CustomAlbumArtLoader>()); break;
        }
    }

    private void Follow(CustomFileLoader? loader)
    {
        customLoader = loader;
        loader?.RegisterFileChangeCallback(UpdateFileList);
    }
}
