namespace Zelk.Chart;

public sealed partial class PlayableTrackData
{
    /// <summary>Charts with fewer notes have no leaderboard.</summary>
    private const int FewestNotesOfLeaderboard = 21;

    private Task<string?>? _noteHash;

    /// <summary>
    /// Where scores of this play go; none while it is not known, and for a play of several songs. A player's own chart gets
    /// a new one with every change of its notes.
    /// </summary>
    public string? GetLeaderboardKey()
    {
        if (Setup is not { IsSetupForSingleTrackSegment: true }) return null;
        var song = Setup.TrackDataSegments[0].metadata;
        return song.IsMetadataReady(MetadataHandle.AlwaysRequired)
            ? song.GetLeaderboardAndStatsKey(Difficulty, _noteHash is { IsCompletedSuccessfully: true } hash ? hash.Result : null)
            : null;
    }

    /// <summary>Starts on a job: a long chart has a long text.</summary>
    private void CalculateHashForCutsom(PlayableTrackDataHandle.LoadedData loadedData)
    {
        _noteHash = null;
        if (!Setup!.IsSetupForSingleTrackSegment) return;
        if (loadedData.segments[0].trackData is not { CustomFile: { } file } trackData) return;
        if (trackData.NoteCount < FewestNotesOfLeaderboard) return;

        foreach (var stored in file.AllEngineObjects)
        {
            if (!stored.Holds(trackData)) continue;
            if (stored.StoredText is { Length: > 0 } json) _noteHash = Task.Run(() => NoteHash.Compute(json));
            return;
        }
    }
}
