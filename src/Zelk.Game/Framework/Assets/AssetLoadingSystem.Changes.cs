/*
 * Tells objects when a player's file they use has changed. Changes are only collected by file id
 * as they are signalled; Update passes them on at its end, so several changes to one file lead to
 * one reload.
 */
namespace Zelk.Framework;

public sealed partial class AssetLoadingSystem
{
    private readonly List<int> _saveFilesChanged = [];
    /// <summary>
    /// Keeps its users alive until they unbind.
    /// </summary>
    private readonly Dictionary<int, List<IUsesAssetReferences>> _objectsBoundToSaveFiles = [];

    /// <summary>From now on the object hears of changes to the player's file that the reference leads into.</summary>
    public void BindObjectToAssetRef(IUsesAssetReferences objectUsingReference, AssetReference? assetReference)
    {
        if (assetReference?.customFile is not { } file) return;
        if (!_objectsBoundToSaveFiles.TryGetValue(file.FileId, out var bound))
            _objectsBoundToSaveFiles.Add(file.FileId, bound = []);
        bound.AddUnique(objectUsingReference);
    }

    public void UnbindObjectFromAssetRef(IUsesAssetReferences objectUsingReference, AssetReference? assetReference)
    {
        // Looks up the file the reference holds now, so unbind before the reference is pointed at
        // another file.
        if (assetReference?.customFile is { } file && _objectsBoundToSaveFiles.TryGetValue(file.FileId, out var bound))
            bound.Remove(objectUsingReference);
    }

    private void HandleOnAssetChanged(IAssetFromReference asset)
    {
        if (asset is { HasHandleLoaded: true, CustomFile: { } file }) _saveFilesChanged.AddUnique(file.FileId);
    }

    private void TellWhoUsesChangedFiles()
    {
        if (_saveFilesChanged.Count == 0) return;
        // A separate list lets users bind and unbind while they are told, and one bound to two
        // changed files is told once.
        using var told = ListPool<IUsesAssetReferences>.GetBorrowBlock();
        for (var i = _saveFilesChanged.Count - 1; i >= 0; i--)
            if (_objectsBoundToSaveFiles.TryGetValue(_saveFilesChanged[i], out var bound))
                foreach (var user in bound) told.List.AddUnique(user);
        // Cleared before the calls, so changes signalled during a reload are kept for the next
        // update.
        _saveFilesChanged.Clear();
        // All caches go before the first reload, so nobody rebuilds from another user's stale
        // data.
        foreach (var user in told.List) user.ClearCachesBecauseAssetReferenceChanged();
        foreach (var user in told.List) user.ReloadDataBecauseAssetReferenceChanged();
    }
}
