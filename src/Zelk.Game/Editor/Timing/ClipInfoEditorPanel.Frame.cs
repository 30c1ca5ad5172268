/*
 * Brings the whole panel up to date once a frame. UpdateState takes the editor and its track, lets
 * the keys move the selection and calls Show; in frames without it, ShowUnlessShown calls Show
 * instead. Show first settles the time: it takes over the track's place after opening, keeps it
 * within the clip and sets the track to match. Only then does it place markers, waveforms and
 * playhead, so whatever reads PreviewTime belongs after KeepWithinClip.
 */
namespace Zelk.Editor;

public sealed partial class ClipInfoEditorPanel
{
    /// <summary>
    /// The frame in which Show last ran, which keeps the late update from drawing a second time.
    /// </summary>
    [NotStored] private int _shownInFrame;

    /// <summary>Once a frame while the editor is in this mode.</summary>
    public void UpdateState(TrackEditorGUI trackEditor)
    {
        (frameInfo.trackEditor, frameInfo.trackDataHandle) = (trackEditor, trackEditor.frameInfo.trackDataHandle);
        // With both commands in one frame, right wins.
        if (TrackEditorGUI.CheckCommand(ZelkCommands.EditorMoveNoteRight)) ChangeSelectionInDirection(1);
        else if (TrackEditorGUI.CheckCommand(ZelkCommands.EditorMoveNoteLeft)) ChangeSelectionInDirection(-1);
        Show(trackEditor);
    }

    public void NewTrackPlaying()
    {
        // Cleared before the panel is filled, so that nothing of the former track is taken for the
        // new one.
        CurrentTrackInfo = null;
        frameInfo.Clear();
        PopulateAll();
    }

    /// <summary>The editor rests while the player types, but the clip may play on.</summary>
    private void ShowUnlessShown()
    {
        if (_shownInFrame != Clock.Frame && Editor is { frameInfo.trackData: not null } editor) Show(editor);
    }

    private void Show(TrackEditorGUI trackEditor)
    {
        _shownInFrame = Clock.Frame;
        // Read again each time, as the clip may have been loaded or replaced since the last frame.
        frameInfo.clipInfo = (CurrentTrack?.GetEditorClipInfoRef()).GetLoadedAsset<ClipInfo>();

        BeginWhereTheTrackStands(trackEditor);
        var length = KeepWithinClip(trackEditor);
        if (CurrentTrack is { } track)
            trackEditor.SetCurrentTrackTime(track.GetTrackTimeForClipTime(track.GetEditorClipInfoRef(), PreviewTime), true, false);

        // GUIEditorZoom is the number of seconds on either side of the playhead: at 10 seconds, a
        // zoom of 4 shows 8 seconds, from 6 to 14.
        var previewLength = 2.0 * trackEditor.GUIEditorZoom;
        var previewStartTime = PreviewTime - trackEditor.GUIEditorZoom;
        if (trackEditor.frameInfo.trackInfo is { } trackInfo)
        {
            TakeLoadedAlbumArt(trackInfo);
            TakeNameOfMusic(trackInfo);
            albumArtCombinedInput.Alive()?.AssetReferenceToMatch = _nextAlbumArt ?? trackInfo.albumArtReference;
        }
        if (playPauseImage.IsAlive())
            playPauseImage.Sprite = trackEditor.clipInfoEditorData.shouldBePlaying ? pauseSprite : playSprite;
        UpdateTrackInfo(trackEditor.frameInfo.trackInfo);

        UpdateCuePointObjects(length);
        UpdateBPMMarkerObjects(previewStartTime, previewLength);
        UpdateTimeSignatureObjects(previewStartTime, previewLength);
        if (topClipInfoBarLineGraphic.IsAlive())
        {
            topClipInfoBarLineGraphic.UpdateState(Clip, previewStartTime, previewStartTime + previewLength);
            topClipInfoBarLineGraphic.RebuildVertexUIVertexStream();
        }
        UpdateClipTimingInfo(previewStartTime, previewLength);
        FollowMetronome(trackEditor);
        ShowTappedTempo(trackEditor.bpmTapper.AverageBPM);
        ShowNextStep(trackEditor);
        DrawWaveforms(previewStartTime, previewLength, length);
        MarkOnFullTimeline(previewStartTime, previewLength, length);
        FitDetails();
    }

    /// <summary>Whoever opens the panel goes on at the place where the track stood.</summary>
    private void BeginWhereTheTrackStands(TrackEditorGUI trackEditor)
    {
        // Taking the flag down here makes the jump happen once, and later frames leave the time to
        // the player.
        if (!Utils.UpdateValue(ref forceCalculateNewClipTime, false)) return;
        if (trackEditor.frameInfo.playState is not { } play || CurrentTrack is not { } track) return;
        trackEditor.SetClipInfoTime(track.GetClipTimeForTrackTime(track.GetEditorClipInfoRef(), play.GetMusicTime()), false);
    }

    /// <summary>The clip may be left by one bar at either end, and not at all while there is no audio.</summary>
    /// <returns>How long it is.</returns>
    private double KeepWithinClip(TrackEditorGUI trackEditor)
    {
        double earliest = 0, latest = 0, length = 0;
        if (Clip is { IsClipAssetReady: true } clip)
        {
            // With bars 0 to 40 in the clip, the time may run from bar -1 to bar 41.
            earliest = clip.GetTimeAtBar(clip.FirstBarInClip - 1);
            latest = clip.GetTimeAtBar(clip.LastBarInClip + 1);
            length = clip.ClipLength;
            if (audioClipCombinedInput.IsAlive()) audioClipCombinedInput.AssetReferenceToMatch = clip.clipAssetReference;
        }
        var time = PreviewTime;
        // The limits themselves are allowed, so a time that was just put on one of them does not
        // stop the clip again.
        if (time >= earliest && time <= latest) return length;
        trackEditor.StopClipInfoPlaying();
        trackEditor.SetClipInfoTime(time < earliest ? earliest : latest, false);
        wasPlayingClipBeforeDrag = false;
        return length;
    }

    private void MarkOnFullTimeline(double previewStartTime, double previewLength, double length)
    {
        // In a clip of 80 seconds, a window from 6 to 14 covers the shares 0.075 to 0.175. A
        // length of 0 throws nothing with doubles, and SetShare deals with the result.
        SetShare(zoomedInAreaPreview, previewStartTime / length, (previewStartTime + previewLength) / length);
        // Both ends get the same share, so the playhead marks a point and no stretch.
        SetShare(playbackPlayhead, PreviewTime / length, PreviewTime / length);
    }

    /// <summary>Without a clip there are no shares: what is no number counts as 1.</summary>
    private static void SetShare(RectTransform? rect, double from, double to)
    {
        if (!rect.IsAlive()) return;
        rect.AnchorMin = new Vector2((float)from.Clamp01(), 0f);
        rect.AnchorMax = new Vector2((float)to.Clamp01(), 1f);
    }

    private void FitDetails()
    {
        if (!detailsContainerLayoutElement.IsAlive()) return;
        var height = currentDetailsPanel.IsAlive() ? LayoutSizes.Preferred(currentDetailsPanel.RectTransform, 1) : 0f;
        // The rebuild is forced only when the height has changed, since this runs in every frame.
        // Without an open page the height is 0.
        if (detailsContainerLayoutElement.PreferredHeight == height) return;
        detailsContainerLayoutElement.PreferredHeight = height;
        LayoutRebuilder.ForceRebuildNow(detailsContainerLayoutElement.RectTransform);
    }
}
