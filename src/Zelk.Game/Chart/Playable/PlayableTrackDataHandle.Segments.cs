using System.Diagnostics.CodeAnalysis;

namespace Zelk.Chart;

public sealed partial class PlayableTrackDataHandle
{
    /// <summary>
    /// One step toward a segment; true when it has all it needs. The background of the first song that brings one serves
    /// all that follow.
    /// </summary>
    private bool LoadSegment(TrackDataSegment segment, ref LoadedData.Segment loaded, ref BackgroundAssetReference? background)
    {
        if (!segment.metadata.IsMetadataReady(MetadataHandle.AlwaysRequired)) return false;
        if (!TryUse(segment.metadata.TrackInfoRef, out var trackInfo)) return false;

        var isReady = LoadChartsOfOtherPlayers(segment.metadata);
        if (!background.HasAsset()) background = trackInfo.GetLoadableBackground();

        var charts = segment.metadata.TrackDataMetadata!;
        if (!TryUse(charts.GetRefForDifficulty(segment.difficulty), out var trackData))
        {
            if (!charts.GetRefForDifficulty(segment.difficulty).HasAsset()) issues |= HandleIssue.TrackDataError;
            return false;
        }

        loaded.trackInfo = trackInfo;
        loaded.trackData = trackData;
        if (Setup.SetupParameters.previewState == PreviewState.NotPreview) loaded.splinePath = trackData.SplineData;
        trackData.LoadAllNeededData();
        isReady &= trackData.IsAllDataLoaded;
        if (trackData.HasError) issues |= HandleIssue.ClipInfoError;
        isReady &= LoadBackground(ref loaded, background);
        foreach (var reference in trackData.clipInfoAssetReferences) isReady &= LoadClipInfo(reference);
        return isReady;
    }

    private bool LoadChartsOfOtherPlayers(MetadataHandle song)
    {
        var areLoaded = true;
        foreach (ref var other in loadedData!.dataOverridesForDifficulties.AsSpan())
            if (!other.trackData.IsAlive())
                areLoaded &= TryUse(song.TrackDataMetadata!.GetRefForDifficulty(other.difficulty), out other.trackData);
        return areLoaded;
    }

    private bool LoadBackground(ref LoadedData.Segment loaded, BackgroundAssetReference? overriding)
    {
        var reference = overriding.HasAsset() ? overriding : loaded.trackData!.BackgroundAssetReference;
        if (!reference.HasAsset() && loaded.trackInfo!.IsCustom) reference = BackgroundSystem.DefaultCustomBackground;
        if (!reference.HasAsset()) reference = BackgroundSystem.DefaultBackground;

        // A track can be played without one.
        if (!reference.HasAsset()) return true;
        if (!TryUse(reference, out loaded.background)) return reference.HasError();
        return LoadGroundSettings(ref loaded, overriding.HasAsset());
    }

    private bool LoadGroundSettings(ref LoadedData.Segment loaded, bool isOverridden)
    {
        var trackData = loaded.trackData!;
        var colouring = GetColouring(loaded);
        var alternates = BackgroundSystem.Instance?.GetAlternateGroundSettings(colouring) ?? default;
        return LoadIfAny(colouring, ref loaded.defaultColourSettings) &
            LoadIfAny(alternates.alternateLight, ref loaded.alternateLightGroundSettings) &
            LoadIfAny(alternates.alternateDark, ref loaded.alternateDarkGroundSettings) &
            (isOverridden ||
                (LoadIfAny(trackData.groundSettingsToUse, ref loaded.groundSettingsToUse) &
                LoadIfAny(trackData.groundSettingsOverTime, ref loaded.groundSettingsOverTime)));
    }

    private FacetedGroundSettingsAssetReference? GetColouring(LoadedData.Segment loaded) =>
        Setup.SetupParameters.playType switch
        {
            PlayType.Standard => loaded.trackInfo!.GetLoadableColouring() ?? loaded.background!.defaultColourSettings,
            PlayType.Endless => BackgroundSystem.Instance?.GetDefaultGroundSettingsForBackground(
                loaded.trackData!.BackgroundAssetReference?.Guid),
            _ => loaded.background!.defaultColourSettings,
        };

    private bool LoadClipInfo(ClipInfoAssetReference reference)
    {
        if (!TryUse(reference, out var clipInfo)) return false;
        // Players export their music again, and it may still be in memory as it was. An open editor looks for itself.
        if (clipInfo.clipAssetReference is { Guid: "" } own && !(IsEditing && data != null)) TrackPlaybackSystem.Instance?.GetLoadedClipHandle(own)?.ReadIfReplaced();
        if (clipInfo.clipAssetReference is { } music && music.HasAsset()) return !MayBeGone(music, reference) || TryUse(music, out _);
        issues |= HandleIssue.ClipError;
        return false;
    }

    /// <summary>Music of the player's own may be, and that of packs may never have been there. In the editor they can pick another.</summary>
    private bool MayBeGone(AudioClipAssetReference music, ClipInfoAssetReference clip) =>
        (music.Guid == "" || AssetBundleManager.IsDlcBundle(clip.Bundle)) && !IsEditing && Setup.SetupParameters.previewState == PreviewState.NotPreview;

    /// <summary>True when there is nothing to wait for any more: it is loaded, failed, or was never there.</summary>
    private bool LoadIfAny<T>(AssetReference<T>? reference, ref T? asset) where T : EngineObject =>
        !reference.HasAsset() || TryUse(reference, out asset) || reference.IsDoneLoading();

    /// <summary>Asks for an asset and gives it once it is there. A failure is kept as an issue.</summary>
    private bool TryUse<T>(AssetReference<T>? reference, [NotNullWhen(true)] out T? asset) where T : EngineObject
    {
        asset = null;
        if (reference == null) return false;
        AddUsedAssetReference(reference, loadNow: true);
        if (reference.HasError()) AddIssue(reference);
        return reference.TryGetLoadedAsset(out asset);
    }
}
