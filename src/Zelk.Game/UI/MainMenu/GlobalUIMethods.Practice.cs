namespace Zelk.UI;

public static partial class GlobalUIMethods
{
    /// <summary>So much is heard before the moment at which the player gave up.</summary>
    private const float PracticeRunUp = 4f;

    /// <summary>The play is one of a single song, by a single player: the others would have to look on.</summary>
    public static bool CanPracticePlay => !LocalMultiplayerSystem.IsShared && Track.PlayHandle?.Setup is { IsSetupForSingleTrackSegment: true } setup &&
        setup.TrackDataSegmentForSingleTrackDataSetup.GetTrackInfoMetadata()?.trackType == TrackType.Song;

    /// <summary>In the pause, from there; after a play, where it went worst.</summary>
    public static void PracticeWhereNeeded()
    {
        var time = PlayState.Active is not { } play ? 0f : play.Completed ? GetWeakestTime(play) : (float)play.GetMusicTime() - PracticeRunUp;
        Track.PracticeTrack(Track.PlayHandle, time);
    }

    private static float GetWeakestTime(PlayState play)
    {
        if (play.NoteData?.ScoringSections is not { Count: > 0 } sections) return 0f;
        var stats = play.playStateStats;
        var weakest = 0;
        for (var i = 1; i < Math.Min((int)stats.sections.sectionsCount, sections.Count); i++)
            if (stats.sections.GetScorePercentage(i) < stats.sections.GetScorePercentage(weakest)) weakest = i;
        if (play.playStateStatus == PlayStateStatus.Failure) weakest = ((int)stats.diedAtSection).Clamp(0, sections.Count - 1);
        return sections[weakest].TickRange.min.ToSecondsFloat() - PracticeRunUp;
    }
}
