namespace Zelk.Editor;

/// <summary>Which bars of the audio a chart plays, and how they fade into each other. Notes move with their bars.</summary>
public sealed partial class TrackEditorGUI
{
    /// <summary>Seconds by which a press changes a fade.</summary>
    private const float FadeStep = 0.1f;

    /// <summary>Seconds of the fades that come with the buttons at the ends of the song.</summary>
    private const float FadeAtEnds = 2.5f;

    public void HandleClipSectionEditorInput()
    {
        if (frameInfo.trackData is not { } track) return;
        var chart = frameInfo.trackDataAsset;
        var clearCacheCount = TrackData.GetClearCacheCount(chart);
        var time = frameInfo.currentTimeWithLatency;

        // From the outside inwards: a bar more at the beginning lets the section start a bar earlier.
        var startBars = CheckDirection(ZelkCommands.AddBarToBeginningOfClipSection, ZelkCommands.RemoveBarFromBeginningOfClipSection);
        var endBars = CheckDirection(ZelkCommands.RemoveBarFromEndOfClipSection, ZelkCommands.AddBarToEndOfClipSection);
        if (startBars != 0 || endBars != 0)
        {
            BeginEditing();
            var before = GetBarsOfFirst(chart);
            track.ModifyClipSectionBarRange(FindClipSection(track, time), startBars, endBars);
            if (GetBarsOfFirst(chart) != before) KeepPlacement(chart);
            EndEditing();
        }
        if (CheckCommand(ZelkCommands.InsertClipSection))
        {
            BeginEditing();
            track.InsertClipSection(time);
            EndEditing();
        }
        HandleFades(track, chart, time);
        TrackData.SignalChangeIfClearCacheCountChanged(chart, clearCacheCount);
    }

    private void HandleFades(PlayableTrackData track, TrackData? chart, double time)
    {
        var startFade = CheckDirection(ZelkCommands.DecreaseBeginningClipSectionFade, ZelkCommands.IncreaseBeginningClipSectionFade);
        var endFade = CheckDirection(ZelkCommands.DecreaseEndClipSectionFade, ZelkCommands.IncreaseEndClipSectionFade);
        if (startFade != 0 || endFade != 0)
        {
            BeginEditing();
            track.ModifyFadeTimesOfSectionAtTime(time, startFade * FadeStep, endFade * FadeStep);
            LetFadesBeHeard(chart, track.ClipSections.GetElementOrDefault(FindClipSection(track, time)).clipDataIndex, startFade > 0, endFade > 0);
            EndEditing();
        }

        var startType = CheckCommand(ZelkCommands.ChangeBeginningClipSectionFadeType) ? 1 : 0;
        var endType = CheckCommand(ZelkCommands.ChangeEndClipSectionFadeType) ? 1 : 0;
        if (startType == 0 && endType == 0) return;
        BeginEditing();
        track.ModifyFadeTypesOfSectionAtTime(time, startType, endType);
        EndEditing();
    }

    /// <summary>
    /// A chart that plays its audio once and without fades follows the length of the audio by itself. What the player has
    /// cut stays cut: an end that fades in no time sounds the same.
    /// </summary>
    private static void KeepPlacement(TrackData? chart)
    {
        if (chart.Alive()?.clipData is [{ transitionIn: ClipTransition.None, transitionOut: ClipTransition.None }] placements)
            placements[0].transitionOut = ClipTransition.FadeOutsideBorder;
    }

    private static (int, int) GetBarsOfFirst(TrackData? chart) =>
        (chart.Alive()?.clipData).GetFirstElementOrDefault() is var first ? (first.startBar, first.endBar) : default;

    /// <summary>Who makes a fade longer wants one.</summary>
    private static void LetFadesBeHeard(TrackData? chart, int index, bool start, bool end)
    {
        if (!chart.IsAlive() || !chart.clipData.TryGetElement(index, out var placement)) return;
        if (start && placement.transitionIn == ClipTransition.None) placement.transitionIn = ClipTransition.FadeInsideBorder;
        if (end && placement.transitionOut == ClipTransition.None) placement.transitionOut = ClipTransition.FadeOutsideBorder;
        chart.clipData[index] = placement;
    }

    private static int CheckDirection(ZelkCommands down, ZelkCommands up) => CheckCommand(down) ? -1 : CheckCommand(up) ? 1 : 0;

    /// <summary>The section that is heard at the time, fades left aside; -1 for none.</summary>
    private static int FindClipSection(PlayableTrackData track, double time) => track.ClipSections.FindIndex(
        section => section.StartTrackTimeNoTransition <= time && time < section.EndTrackTimeNoTransition);

    /// <summary>
    /// The buttons stand just outside the song, at its start or its end, whichever is nearer, and at the edge of the
    /// timeline while that is out of sight.
    /// </summary>
    public void UpdateClipSectionButtons()
    {
        if (DetailedTimelineUI.Alive()?.clipDataButtons.Alive() is not { } buttons || frameInfo.trackData is not { } track) return;
        var isShown = editorMode == EditorMode.NoteEditor;
        buttons.SetSceneObjectActiveIfNeeded(isShown);
        if (!isShown) return;

        var isAtStart = IsCursorNearStart(track);
        var border = isAtStart ? 0.0 : track.SoundEndTime;
        var leftEdge = frameInfo.currentTimeWithLatency - GUIEditorZoom;
        var anchor = GUIEditorZoom > 0f ? (float)((border - leftEdge) / (2.0 * GUIEditorZoom)).Clamp01() : 0f;
        (buttons.AnchorMin, buttons.AnchorMax) = (buttons.AnchorMin with { X = anchor }, buttons.AnchorMax with { X = anchor });
        // Where there is no room outside the song, they reach into it as far as they have to.
        var room = (isAtStart ? anchor : 1f - anchor) * DetailedTimelineUI!.RectTransform.Rect.width / buttons.Rect.width;
        buttons.Pivot = buttons.Pivot with { X = isAtStart ? room.Clamp01() : 1f - room.Clamp01() };
    }

    public void OnClipDataChangePressed(int direction)
    {
        if (frameInfo.trackData is not { } track) return;
        var chart = frameInfo.trackDataAsset;
        var clearCacheCount = TrackData.GetClearCacheCount(chart);
        var isAtStart = IsCursorNearStart(track);
        var index = isAtStart ? 0 : Math.Max((chart.Alive()?.clipData).GetLengthOrZero() - 1, 0);

        BeginEditing();
        track.ModifyClipSectionBarRange(index, isAtStart ? -direction : 0, isAtStart ? 0 : direction);
        SetFadesAtEnds(chart, index);
        EndEditing();

        var newTime = track.GetTimeAtBar(track.GetBarAtTime(frameInfo.currentTimeWithLatency) + direction);
        if (TrackData.SignalChangeIfClearCacheCountChanged(chart, clearCacheCount) && !isAtStart)
            SetCurrentTrackTime(newTime, false, false);
    }

    /// <summary>A song that does not play from its first bar begins softly, and every song ends softly.</summary>
    private static void SetFadesAtEnds(TrackData? chart, int index)
    {
        if (!chart.IsAlive() || !chart.clipData.TryGetElement(index, out var placement)) return;
        if (placement.startBar != 0)
            (placement.transitionIn, placement.transitionInValue, placement.transitionInOffset) = (ClipTransition.FadeInsideBorder, FadeAtEnds, 0f);
        (placement.transitionOut, placement.transitionOutValue, placement.transitionOutOffset) = (ClipTransition.FadeOutsideBorder, FadeAtEnds, 0f);
        chart.clipData[index] = placement;
        chart.SetDirty();
    }

    private bool IsCursorNearStart(PlayableTrackData track) => frameInfo.currentTimeWithLatency < track.SoundEndTime / 2;
}
