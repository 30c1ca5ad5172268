/*
 * Keeps customFilesList, the dropdown's options and the text field in step. SetFiles rebuilds the
 * list without touching the controls, so UpdateDropdown has to follow; it fills the options in
 * list order, which lets one index serve both, and ends in SetDropdownSelectionIndex. Entry 0 is
 * the default and shows as an empty field.
 */
namespace Zelk.UI;

/// <summary>What can be picked, and which of it is shown.</summary>
public sealed partial class CombinedTextInputDropdown
{
    private const string Nothing = "---";

    public void UpdateFileList(List<AssetReference> newFileList)
    {
        SetFiles(newFileList, sort: false);
        UpdateDropdown();
    }

    public void UpdateFileListWithBackgrounds()
    {
        SetFiles(BackgroundSystem.Instance?.PickableBackgrounds, sort: true);
        UpdateDropdown();
    }

    public void UpdateFileListWithGroundSettings()
    {
        SetFiles(BackgroundSystem.Instance?.AvailableGroundSettings, sort: true);
        UpdateDropdown();
    }

    public void SetFiles(IReadOnlyList<AssetReference>? files, bool sort)
    {
        customFilesList.Clear();
        _filesHashSet.Clear();
        // Taken up front, so the default isn't listed again if it is among the files.
        _filesHashSet.Add(defaultAssetReference.GetReferenceKey());
        foreach (var file in files ?? [])
        {
            if (!_filesHashSet.Add(file.GetReferenceKey())) continue;
            // A negative place is the complement of where to insert: unsorted, with 3 entries, ~3
            // is turned back into 3 and the file is appended.
            var place = sort ? customFilesList.BinarySearch(file, NameComp.Instance) : ~customFilesList.Count;
            customFilesList.Insert(place < 0 ? ~place : place, file);
        }
        // Only now, as the binary search needs a list sorted throughout.
        customFilesList.Insert(0, defaultAssetReference);
    }

    public void UpdateDropdown()
    {
        if (fileDropdown.IsAlive())
        {
            fileDropdown.ClearOptions();
            fileDropdown.AddOptions(customFilesList.Select(static file => NameOf(file) is { Length: > 0 } name ? name : Nothing));
        }
        SetDropdownSelectionIndex();
    }

    /// <summary>Shows what the owner wants shown, or the first entry when it is not in the list.</summary>
    public void SetDropdownSelectionIndex()
    {
        var index = assetReferenceToMatch == null ? 0 : Math.Max(customFilesList.FindIndex(IsWanted), 0);
        // Without notice, or showing a choice would count as picking it.
        fileDropdown.Alive()?.SetValueWithoutNotify(index);
        if (customFilesList.Count == 0 || Field is not { } field) return;
        var text = index == 0 ? "" : NameOf(customFilesList[index]);
        if (field.Text != text) field.SetText(text, force: true);
    }

    /// <summary>Tells the owner, and shows it.</summary>
    public void SetSelectedIndex(int index)
    {
        var file = customFilesList.GetElementOrDefault(index);
        OnNewFileSelected?.Invoke(file);
        // Set after the owner has been told, so this file stands even if the owner changed the
        // match during the call.
        assetReferenceToMatch = file;
        SetDropdownSelectionIndex();
    }

    private bool IsWanted(AssetReference? file) => NameOf(file).Equals(NameOf(assetReferenceToMatch), StringComparison.OrdinalIgnoreCase);

    private static string NameOf(AssetReference? file) => FileUtils.GetTypedName(file?.AssetName ?? "");

    public sealed class NameComp : IComparer<AssetReference?>
    {
        public static readonly NameComp Instance = new();

        public int Compare(AssetReference? x, AssetReference? y) => string.Compare(NameOf(x), NameOf(y), StringComparison.CurrentCulture);
    }
}
