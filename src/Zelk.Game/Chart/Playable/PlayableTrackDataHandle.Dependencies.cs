/*
 * Follows the references inside assets that have just arrived and asks for those as well.
 * CheckUsedAssetReferences calls FirstLoadedAssetReference when an asset is done, and each request
 * made here joins the list it is walking, so a chain from background to template to behaviour is
 * followed until nothing new appears. While editing, it also gathers the replacement keys into
 * loadedData.
 */
namespace Zelk.Chart;

public sealed partial class PlayableTrackDataHandle
{
    // Filled anew for every template.
    private static readonly List<BackgroundBehaviour> _childBehaviours = [];

    private bool IsEditing => Setup.SetupParameters.editMode;

    /// <summary>What arrives may need more: a background its templates, and those what their behaviours place.</summary>
    protected override void FirstLoadedAssetReference(AssetReference reference)
    {
        // An asset that is no longer alive matches no case and adds nothing.
        switch (reference.LoadedObject.Alive())
        {
            case TrackInfo song when Setup.SetupParameters.playType == PlayType.Endless:
                // Which of its songs a background belongs to shows only later.
                foreach (var replacement in song.objectReplacements)
                    if (replacement.objectRef.HasAsset()) AddUsedAssetReference(replacement.objectRef, loadNow: true);
                if (song.albumArtReference.HasAsset()) AddUsedAssetReference(song.albumArtReference, loadNow: true);
                break;
            case Background background:
                UseDependencies(background);
                break;
            case SceneObject template:
                UseDependencies(template);
                break;
            case FacetedGroundSettingsCollection collection:
                foreach (var settings in collection.colletion) UseColouring(settings.groundSettings.GetReference());
                break;
        }
    }

    /// <summary>With those between which the play moves it.</summary>
    private void UseColouring(FacetedGroundSettingsAssetReference? colouring)
    {
        // PlayableTrackData.MakeColouring looks up the same alternates when the track is built and
        // takes their loaded assets, so all three are requested here.
        var alternates = BackgroundSystem.Instance?.GetAlternateGroundSettings(colouring) ?? default;
        foreach (var reference in (ReadOnlySpan<AssetReference?>)[colouring, alternates.alternateDark, alternates.alternateLight])
            if (reference.HasAsset()) AddUsedAssetReference(reference, loadNow: true);
    }

    private void UseDependencies(Background background)
    {
        if (IsEditing)
            foreach (var globalObject in background.globalObjects)
                AddReplaceableKey(BackgroundSystem.Settings.Alive()?.ObjectReplacementKeys.GetValueOrDefault(globalObject.Guid));

        var references = background.GetDependantAssets(this);
        foreach (var reference in references) AddUsedAssetReference(reference, loadNow: true);
        // The list goes back to the pool here and must not be used afterwards.
        ListPool.Return(references);
    }

    /// <summary>
    /// The list of behaviours is static and shared by all handles, so nothing called inside the
    /// loop may refill it. Clearing it at the end keeps it from holding on to the template's
    /// behaviours.
    /// </summary>
    private void UseDependencies(SceneObject template)
    {
        template.GetAllInDescendants(_childBehaviours, inactiveToo: true);
        foreach (var behaviour in _childBehaviours)
        {
            if (IsEditing && behaviour is BackgroundBehaviourWithTemplate replaceable)
                AddReplaceableKey(replaceable.ResolvedReplacementKey);
            using var references = behaviour.GetDependantAssets(this);
            foreach (var reference in references) AddUsedAssetReference(reference, loadNow: true);
        }
        _childBehaviours.Clear();
    }

    /// <summary>
    /// Needs loadedData, which EnterLoading creates. The list is made with the first key, and empty
    /// keys are dropped.
    /// </summary>
    private void AddReplaceableKey(string? key)
    {
        if (!string.IsNullOrEmpty(key)) (loadedData!.replaceableKeys ??= []).AddUnique(key);
    }
}
