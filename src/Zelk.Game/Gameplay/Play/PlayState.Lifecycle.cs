using System.Runtime.InteropServices;

namespace Zelk.Gameplay;

public sealed partial class PlayState
{
    public PlayState(PlayableTrackDataHandle? handle, int playerIndex)
    {
        this.playerIndex = playerIndex;
        if (handle != null)
        {
            _handle = handle;
            handle.Borrow();
            playStateStatus = PlayStateStatus.Preparing;
        }
        TakePlaybackHandle();
        if (PreviewState == PreviewState.Calibration) wheelState.SnapWheelToMatchColor(0f, 0);
        Container = PlayStateContainer.GetContainer(this);
        EnsureBuffersAreSizedCorrectly();
    }

    /// <summary>A play of a track that somebody else holds: for previews made by hand, and for tests.</summary>
    public PlayState(PlayableTrackData trackData, int playerIndex = 0)
    {
        this.playerIndex = playerIndex;
        _trackData = trackData;
        playStateStatus = PlayStateStatus.Preparing;
        TakePlaybackHandle();
        EnsureBuffersAreSizedCorrectly();
    }

    /// <summary>From now on the notes count. What was best before shows whether this play is better.</summary>
    public void Start(int bestScore = 0, MedalValue bestMedal = default)
    {
        playStateStatus = PlayStateStatus.Playing;
        (topScoreWas, medalWas) = (bestScore, bestMedal);
    }

    /// <summary>Gives back all that was borrowed. The play is not used again.</summary>
    public void Release()
    {
        TrackRenderer.PlayStateReleased(this);
        TrackPreviewHelper.PlayStateReleased(this);
        ClearPlayState();
        StopSounds();
        Container.Alive()?.Return();
        Container = null;
        if (playerIndex == 0 && PlaybackHandle is { } music) TrackPlaybackSystem.Instance?.ReleasePlaybackHandle(music);
        PlaybackHandle = null;
        _handle?.Return();
        _handle = null;
    }

    public void ClearPlayState()
    {
        Hud?.ClearAccuracyLog();
        Container.Alive()?.ClearHoldEdges();
        if (ScoreState is { } score) score.lastSpinSectionEntered = -1;
    }

    /// <summary>Makes the state of the current section exist, for the notes as they are now.</summary>
    public void EnsureBuffersAreSizedCorrectly()
    {
        while (_scoreStates.Count <= currentTrackDataSection) _scoreStates.Add(null);
        var noteData = TrackData?.GetNoteData(currentTrackDataSection);
        ref var score = ref CollectionsMarshal.AsSpan(_scoreStates)[currentTrackDataSection];
        if (score == null || score.noteData != noteData)
        {
            score = new ScoreState(noteData) { currentTick = _currentTrackTick };
            DisableVisualFeedbackForFrames(2);
        }
        score.EnsureBuffersAreSizedCorrectly();
    }

    private void TakePlaybackHandle()
    {
        PlaybackHandle = playerIndex == 0
            ? TrackPlaybackSystem.Instance?.CreatePlaybackHandle(FillFrameCallback)
            : Active?.PlaybackHandle;
    }
}
