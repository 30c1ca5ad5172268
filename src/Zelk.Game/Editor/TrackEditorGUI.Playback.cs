namespace Zelk.Editor;

/// <summary>How much is seen at once, and how fast the song plays. In song timing both mean the clip that is timed.</summary>
public sealed partial class TrackEditorGUI
{
    private const int StepsPerDoubling = 2, SmallestZoom = -22, LargestZoom = 19;
    private const double SlowestPitch = 0.0625, FastestPitch = 16.0;

    /// <summary>The zoom above which it keeps the cursor on the grid.</summary>
    private const float SnapsAboveZoom = 0.55f;

    /// <param name="changeAmount">Two double what is seen.</param>
    /// <param name="keepRelativeTimeConsistent">A place on the timeline, from 0 to 1, at which everything stays where it is.</param>
    public void ChangeZoomByAmount(int changeAmount, float? keepRelativeTimeConsistent = null)
    {
        if (changeAmount == 0) return;
        var before = GUIEditorZoom;
        var step = (StepsPerDoubling * MathF.Log2(before)).RoundToInt();
        GUIEditorZoom = MathF.Pow(2f, (step + changeAmount).Clamp(SmallestZoom, LargestZoom) / (float)StepsPerDoubling);
        if (keepRelativeTimeConsistent is not { } place) return;

        var fromMiddle = 2f * place - 1f;
        var time = GetRelevantTime() + before * fromMiddle - fromMiddle * GUIEditorZoom;
        if (GUIEditorZoom > SnapsAboveZoom)
            time = !IsClipInfoMode ? GetQuantizedMoveTime(time, 0)
                : frameInfo.clipInfo is { } clipInfo ? GetQuantizedMoveTime(clipInfo, Quantization, time, 0) : time;
        SetRelevantTime(time);
    }

    /// <param name="steps">So many of them double the speed.</param>
    public void ChangePitchLogarithmic(int steps, int stepsPerLogarithm, double lowWrapping = -double.MaxValue, double highWrapping = double.MaxValue)
    {
        var step = Math.Round(Math.Log2(frameInfo.basePitch) * stepsPerLogarithm + steps);
        var pitch = Math.Pow(2.0, step / stepsPerLogarithm);
        if (pitch < lowWrapping) pitch = highWrapping;
        if (pitch > highWrapping) pitch = lowWrapping;
        SetPitch(pitch);
    }

    public void SetPitch(double newPitch)
    {
        frameInfo.basePitch = newPitch.Clamp(SlowestPitch, FastestPitch);
        PlayState.ChangePitch(frameInfo.basePitch, 1f);
        _clipInfoEditorData.playbackHandle?.Pitch = frameInfo.basePitch;
    }

    /// <param name="allowPausingGamePlay">Also a song that is played, not edited.</param>
    public void TogglePlayPause(bool allowPausingGamePlay)
    {
        if (!IsClipInfoMode)
        {
            var (isHeld, canPause) = (Track.debugState.musicPaused, allowPausingGamePlay || Track.IsEditing);
            if (isHeld || canPause) Track.SetDebugPaused(!isHeld);
        }
        else if (_clipInfoEditorData.shouldBePlaying)
        {
            _clipInfoEditorData.playbackHandle.SetIsMusicPlaying(false);
            _clipInfoEditorData.shouldBePlaying = false;
        }
        else SetClipInfoTime(_clipInfoEditorData.GetCurrentTrackTime(), forcePlay: true);
    }

    public double GetRelevantTime() => IsClipInfoMode ? _clipInfoEditorData.GetCurrentTrackTime() : frameInfo.currentTimeNoLatency;

    public void SetRelevantTime(double newTime)
    {
        if (IsClipInfoMode) _clipInfoEditorData.playbackHandle.SetMusicPlaybackTime(newTime);
        else SetCurrentTrackTime(newTime, canChangeSelection: false, canChangeCue: false);
    }

    public bool IsMusicPlaying() => IsClipInfoMode ? _clipInfoEditorData.isActuallyPlaying : frameInfo.isPlayingTrackMusic;

    /// <summary>Whoever tries a chart finds the song as they left it in the editor: it may stand still.</summary>
    private void ShowWhetherSongStands()
    {
        if (standingExplanation.Alive() is not { } explanation) return;
        var stands = Track.IsPlaying && Track.debugState.musicPaused && frameInfo.currentTick < frameInfo.trackData?.GameplayEndTick;
        if (explanation.SceneObject.ActiveSelf == stands) return;
        if (stands) explanation.TextToAppend = " - " + GetKeyName(ZelkCommands.EditorTogglePlayback);
        explanation.SceneObject.SetActive(stands);
    }

    private void ZoomByInput()
    {
        ref var input = ref CurrentInput;
        var change = input.zoomAmount;
        var place = change != 0 && !IsMusicPlaying() ? input.mouseHoveringTimelinePercentage : null;
        if (change == 0) change = CheckCommand(ZelkCommands.ZoomTimelineOut) ? 1 : CheckCommand(ZelkCommands.ZoomTimelineIn) ? -1 : 0;
        ChangeZoomByAmount(input.bigChange ? change * 4 : change, place);
    }
}
