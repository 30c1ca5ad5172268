namespace Zelk.UI;

/// <summary>The beginning of a name is enough.</summary>
public sealed partial class CombinedTextInputDropdown
{
    [NotStored] private bool _returnsToField;

    public AssetReference? FindFileMatch(string fileNameOrBeginning) => FindFileMatch(fileNameOrBeginning, out _);

    /// <summary>The first entry of that beginning; never the one that stands for none.</summary>
    public AssetReference? FindFileMatch(string fileNameOrBeginning, out int index)
    {
        index = -1;
        if (fileNameOrBeginning == "" || customFilesList.Count == 0) return null;
        index = customFilesList.FindIndex(1, file => NameOf(file).StartsWith(fileNameOrBeginning, StringComparison.OrdinalIgnoreCase));
        return index < 0 ? null : customFilesList[index];
    }

    public void HandleTextInput(string text)
    {
        if (FindFileMatch(text) is not { } match)
        {
            ShowCompletion("");
            return;
        }
        lastMatchedFile = match;
        ShowCompletion(text + NameOf(match)[text.Length..]);
        if (Field?.textComponent.Alive() is not { } typed || !fileTextPrefill.IsAlive()) return;
        // Both texts lie over each other.
        typed.AutoSize = false;
        typed.FontSize = fileTextPrefill.FontSize;
    }

    public void HandleChangedTextInput(string oldLabel, string newLabel)
    {
        ShowCompletion("");
        // Whoever empties the field has picked nothing.
        if (newLabel != "") OnNewFileSelected?.Invoke(FindFileMatch(newLabel) ?? lastMatchedFile ?? defaultAssetReference);
        SetDropdownSelectionIndex();
    }

    public void HandleStoppedEditing()
    {
        ShowCompletion("");
        Field?.textComponent.Alive()?.AutoSize = true;
        SetDropdownSelectionIndex();
    }

    public void FileSelectedFromDropdown(int index)
    {
        SetSelectedIndex(index);
        // The list takes the selection once more when it closes.
        _returnsToField = true;
    }

    protected override void OnUpdate()
    {
        // Whoever types while the list is open means the field.
        Field?.stealFocusOnAnyAlphaNumericKey = fileDropdown is { IsExpanded: true };
        if (fileDropdown is not { IsExpanded: true } && Utils.UpdateValue(ref _returnsToField, false)) Field?.ReactivateAndSelectAll();
    }

    private void OpenList()
    {
        if (!fileDropdown.IsAlive()) return;
        fileDropdown.Show();
        fileDropdown.SceneObject.Get<ZuDropdown>()?.ClosePrevious();
    }

    private void CloseList()
    {
        if (fileDropdown is not { IsExpanded: true }) return;
        fileDropdown.Hide();
        Field?.ReactivateAndSelectAll();
    }

    private void ShowCompletion(string text)
    {
        if (!fileTextPrefill.IsAlive()) return;
        fileTextPrefill.Text = text;
        fileTextPrefill.ForceMeshUpdate();
    }

    /// <summary>Up and left lead back in the list, everything else on.</summary>
    private void Step(MoveDirection direction)
    {
        if (Field is not { } field) return;
        FindFileMatch(field.Text, out var index);
        if (index < 0) index = lastMatchedFile == null ? -1 : customFilesList.IndexOf(lastMatchedFile);
        var isForward = direction is MoveDirection.Right or MoveDirection.Down;
        index = (Math.Max(index, 0) + (isForward ? 1 : -1)).Clamp(0, Math.Max(customFilesList.Count - 1, 0));
        ZuNavigable.DisableShortcutsTemporarily();
        if (!field.AlreadySetTextThisFrame) SetSelectedIndex(index);
        field.ReactivateAndSelectEnd(selectStart: !isForward);
    }

    /// <summary>
    /// Lies on the text field: a step past the end of its text leads to the next name, not out of the field, and a click opens
    /// the list.
    /// </summary>
    public sealed class InputFieldMoveHandler : Component, IPointerClickHandler
    {
        private CombinedTextInputDropdown? Picker => SceneObject.FindInAncestors<CombinedTextInputDropdown>();

        public void Move(MoveDirection direction) => Picker?.Step(direction);

        public void OnPointerClick(PointerEventData eventData)
        {
            if (eventData.Button == PointerButton.Left) Picker?.OpenList();
        }
    }
}
