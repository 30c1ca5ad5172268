using System.Diagnostics.CodeAnalysis;

namespace Zelk.Chart;

public static class PlayableTrackDataHandleExtensions
{
    public static bool IsPractice([NotNullWhen(true)] this PlayableTrackDataHandle? handle) =>
        handle?.Setup.SetupParameters.playType == PlayType.Practice;

    /// <summary>Whether the handle plays this one song. No song at all matches a song that is not loaded.</summary>
    public static bool DoesMatchSingleTrack(this PlayableTrackDataHandle? handle, MetadataHandle? track) =>
        handle != null &&
        handle.Setup.TrackDataSegmentForSingleTrackDataSetup.GetTrackInfoMetadata()?.trackId ==
        track?.TrackInfoMetadata?.trackId;

    /// <summary>
    /// The template to place in a background: the song may bring one of its own for the key, or leave the object out.
    /// </summary>
    /// <param name="segment">Whose background it is, of a track with several songs.</param>
    public static SceneObjectAssetReference? GetResolvedTemplate(
        this PlayableTrackDataHandle? handle, SceneObjectAssetReference? template, string? contextKey, int segment = 0)
    {
        var settings = BackgroundSystem.Settings.Alive();
        if (string.IsNullOrEmpty(contextKey))
            contextKey = settings?.ObjectReplacementKeys.GetValueOrDefault(template?.Guid ?? "");
        if (!string.IsNullOrEmpty(contextKey) && FindReplacement(handle, contextKey, segment) is { } replacement) template = replacement.objectRef;
        return settings == null ? template : settings.GetAsset(handle, template);
    }

    private static TrackInfo.BackgroundObjectReplacement? FindReplacement(PlayableTrackDataHandle? handle, string key, int segment)
    {
        var trackInfo = (handle?.loadedData?.segments).GetElementOrDefault(segment).trackInfo.Alive();
        if (trackInfo?.objectReplacements is not { } replacements) return null;
        foreach (var replacement in replacements)
            if (replacement.key == key) return replacement;
        return null;
    }
}
