using Zelk.Backgrounds;

namespace Zelk.Editor;

/// <summary>
/// Another world takes its time to load. It is got ready beside the one that is shown, and all that undo may bring back is
/// kept, so that the track is there in every frame.
/// </summary>
public sealed partial class TrackEditorGUI
{
    [NotStored] private readonly List<PlayableTrackDataHandle> _worlds = [];

    /// <summary>Colourings, and the song's cover, which some worlds show.</summary>
    [NotStored] private readonly AssetScopeGroup _looks = new();

    /// <summary>The last one that was picked. Others may still be loading.</summary>
    [NotStored] private string? _wantedWorld;

    /// <param name="id">Empty for the usual one.</param>
    public void ChangeWorld(string id)
    {
        if (frameInfo.trackInfo is not { } song) return;
        _wantedWorld = id;
        var world = BackgroundSystem.Instance?.GetBackground(new BackgroundId(id));
        if (!world.HasAsset()) world = frameInfo.trackDataAsset?.BackgroundAssetReference;
        if (!world.HasAsset()) world = BackgroundSystem.DefaultCustomBackground;
        if (KeepWorld(world) is { } handle) handle.CallWhenLoaded(_ => SetWorld(song, id));
        else SetWorld(song, id);
    }

    private void SetWorld(TrackInfo song, string id)
    {
        if (_wantedWorld != id || frameInfo.trackInfo != song || song.backgroundId.backgroundId.ThisOrEmpty() == id) return;
        BeginEditingJustObject(song);
        song.backgroundId = new BackgroundId(id);
        song.SetDirty();
        EndEditing();
    }

    private void KeepLooks()
    {
        foreach (var used in frameInfo.trackDataHandle?.usedAssetReferences ?? [])
            if (used.AssetReference is BackgroundAssetReference world) KeepWorld(world);
        if (BackgroundSystem.Instance is { } system) KeepCoverAndColourings(system);
    }

    private PlayableTrackDataHandle? KeepWorld(BackgroundAssetReference? world)
    {
        if (!BackgroundManager.CanCreateDummyBackground || TrackLoadingSystem.Instance is not { } loading) return null;
        var handle = loading.BorrowHandle(BackgroundManager.CreateDummyBackgroundSetup(world, XRSystem.Connected));
        if (_worlds.Contains(handle)) loading.ReturnHandle(handle);
        else _worlds.Add(handle);
        handle.LoadIfNeeded();
        return handle;
    }

    /// <summary>All colourings that can be picked: they are small.</summary>
    private void KeepCoverAndColourings(BackgroundSystem system)
    {
        var kept = new List<AssetReference>();
        if (frameInfo.trackInfo?.albumArtReference is { } cover) kept.Add(cover);
        foreach (var pickable in system.AvailableGroundSettings)
        {
            var colouring = system.GetGroundSettings(new FacetedGroundSettingsId(pickable.Guid));
            var alternates = system.GetAlternateGroundSettings(colouring);
            foreach (var reference in (ReadOnlySpan<AssetReference?>)[colouring, alternates.alternateDark, alternates.alternateLight])
                if (reference.HasAsset()) kept.Add(reference);
        }
        _looks.ChangeReferences(kept);
    }

    private void LetGoOfLooks()
    {
        _looks.ChangeReferences();
        foreach (var world in _worlds) TrackLoadingSystem.Instance?.ReturnHandle(world);
        _worlds.Clear();
    }
}
