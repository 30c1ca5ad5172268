namespace Zelk.Backgrounds;

public static class LyricBackgroundBehaviourExtension
{
    /// <summary>The words of what is played now. Only one who plays alone, and not to practise, sees them.</summary>
    public static PlayableLyricData? GetLyrics(this BackgroundBehaviour? behaviour)
    {
        if (behaviour.Alive()?.PlayState is not { TrackData: { Setup: { } setup } track } playState) return null;
        var isForLyrics = setup.SetupParameters.playType is PlayType.Standard or PlayType.Endless &&
            setup.PlayerOverrides.GetLengthOrZero() <= 1;
        if (!isForLyrics) return null;
        return track.TrackDataSections.GetElementOrDefault(playState.currentTrackDataSection).lyricData;
    }
}
