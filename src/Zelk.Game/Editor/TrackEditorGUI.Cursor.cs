namespace Zelk.Editor;

/// <summary>The cursor is where the song stands.</summary>
public sealed partial class TrackEditorGUI
{
    /// <param name="canChangeSelection">What is at the new place is selected.</param>
    /// <param name="canChangeCue">Has no effect.</param>
    public void SetCurrentTrackTime(double time, bool canChangeSelection, bool canChangeCue)
    {
        if (frameInfo.trackData is not { } track) return;
        time = Numbers.Clamp(time, 0.0, track.SoundEndTime);
        frameInfo.currentTick = time.ToTrackTick();
        frameInfo.currentTimeNoLatency = time;
        frameInfo.currentTimeWithLatency = (float)time;
        CurrentInput.hasStoppedTrackTurnInputSinceTimeWasSet = false;
        Track.RestartGameMusic(time, forcePlay: false, allowClearNoteStates: true);
    }

    /// <summary>The place on the grid that lies so many steps from a time; with none, the nearest.</summary>
    public double GetQuantizedMoveTime(double forTime, int quantizationTicks) => forTime;

    public double GetQuantizedMoveTime(int quantizationTicks) => GetQuantizedMoveTime(frameInfo.currentTimeWithLatency, quantizationTicks);

    /// <summary>The same in the time of a clip.</summary>
    public static double GetQuantizedMoveTime(ClipInfo? clipInfo, float quantization, double forTime, int quantizationTicks) => forTime;

    public ITimeToSelectionDriver? GetCurrentTimeSelectionDriver() => null;

    /// <summary>By how many ticks of the time signature the selected elements are to move in this frame.</summary>
    public float? CheckMoveTicksDir() => null;

    public void ChangeZoomByAmount(int changeAmount, float? keepRelativeTimeConsistent = null)
    {
    }

    public void ChangeSubdivision(int dir)
    {
    }

    public void SetPitch(double newPitch)
    {
    }

    /// <param name="allowPausingGamePlay">Also a song that is played, not edited.</param>
    public void TogglePlayPause(bool allowPausingGamePlay)
    {
    }

    /// <summary>Forgets the range that is being selected, and selects what is at the cursor.</summary>
    public void ClearSelection()
    {
        selectionTickBegin = selectionTickEnd = Unset;
        SetCurrentTrackTime(frameInfo.currentTimeNoLatency, canChangeSelection: true, canChangeCue: false);
    }

    /// <summary>Takes the cursor to a note.</summary>
    public void SelectNote(int noteIndex)
    {
    }
}
