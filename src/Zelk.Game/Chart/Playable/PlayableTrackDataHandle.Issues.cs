namespace Zelk.Chart;

public sealed partial class PlayableTrackDataHandle
{
    private HandleIssue issues;

    protected override bool CanNeverLoad => HasAnyCriticalIssue();

    public void AddIssue(AssetReference reference) => AddIssue(GetIssueTypeForAssetReference(reference), reference);

    public void AddIssue(HandleIssue issue, AssetReference reference) => issues |= issue;

    public bool HasIssue(HandleIssue issue) => (issues & issue) == issue;

    /// <summary>Something is missing without which the track cannot be played: there is no use in waiting for it.</summary>
    public bool HasAnyCriticalIssue() => (issues & HandleIssue.CriticalIssues) != 0;

    /// <summary>The name of a sound file of the player's own that is not there or can't be read.</summary>
    public string? FindMissingMusic()
    {
        foreach (var used in usedAssetReferences)
            if (used.AssetReference is AudioClipAssetReference { Guid: "", HasError: true } clip) return clip.AssetName;
        return null;
    }

    protected override HandleIssue GetIssueTypeForAssetReference(AssetReference reference) => reference switch
    {
        ClipInfoAssetReference => HandleIssue.ClipInfoError,
        AudioClipAssetReference => HandleIssue.ClipError,
        TrackDataAssetReference => HandleIssue.TrackDataError,
        TrackInfoAssetReference => HandleIssue.TrackInfoError,
        _ => HandleIssue.BackgroundError,
    };
}
