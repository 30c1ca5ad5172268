/*
 * Decides whether two requests for a play are equal. SetupsMatch compares two whole setups,
 * MatchesSingleTrackDataSetup one setup with the loose arguments for a song. Both leave the
 * parameters to SetupParameters.ParametersMatch, which allows startAtTime a small tolerance, and
 * neither looks at LaunchedFromUpNext.
 */
namespace Zelk.Chart;

public sealed partial class PlayableTrackDataSetup
{
    /// <summary>Whether both ask for the same play. Modifiers count by identity.</summary>
    public static bool SetupsMatch(PlayableTrackDataSetup? a, PlayableTrackDataSetup? b)
    {
        if (ReferenceEquals(a, b)) return true;
        if (a == null || b == null) return false;
        return SetupParameters.ParametersMatch(a.SetupParameters, b.SetupParameters) &&
            ReferenceEquals(a.Modifiers, b.Modifiers) &&
            AssetReference.Equals(a.BackgroundOverride, b.BackgroundOverride) &&
            SequencesMatch(a.TrackDataSegments, b.TrackDataSegments) &&
            SequencesMatch(a.PlayerOverrides, b.PlayerOverrides);
    }

    /// <summary>Whether this is the setup that these arguments would make for one whole song.</summary>
    public bool MatchesSingleTrackDataSetup(
        MetadataHandle? metadataHandle,
        TrackData.DifficultyType difficultyType,
        SetupParameters setupParameters,
        BackgroundAssetReference? backgroundOverride)
    {
        // Also guards the index below, as it is true only with exactly one segment.
        if (!IsSetupForSingleTrackSegment) return false;
        var segment = TrackDataSegments[0];
        return ReferenceEquals(segment.metadata, metadataHandle) && segment.difficulty == difficultyType &&
            SetupParameters.ParametersMatch(SetupParameters, setupParameters) &&
            AssetReference.Equals(BackgroundOverride, backgroundOverride);
    }

    private static bool SequencesMatch<T>(List<T>? a, List<T>? b) where T : IEquatable<T>
    {
        // A null list equals an empty one, since both have length zero. Equal lengths also keep
        // the index into b in range, and order counts.
        if (a.GetLengthOrZero() != b.GetLengthOrZero()) return false;
        for (var i = 0; i < a.GetLengthOrZero(); i++)
            if (!a![i].Equals(b![i])) return false;
        return true;
    }
}
