/*
 * Draws clip sections, in their own editor mode only, and the turns of the track. Both take their
 * edges from XWithin, which holds them inside the strip, so parts beyond it shrink to nothing. The
 * entry methods use frameInfo.trackData without a check, because OnRebuild returns before calling
 * them when it is null.
 */
namespace Zelk.Editor;

/// <summary>Which parts of the audio play, and where the track turns.</summary>
public sealed partial class DetailedTimelineUI
{
    private void AddClipSections()
    {
        if (TrackEditorGUI.editorMode != TrackEditorGUI.EditorMode.ClipSectionEditor) return;
        for (var i = 0; i < frameInfo.trackData!.ClipSections.Count; i++) AddClipSection(frameInfo.trackData.ClipSections[i], i);
    }

    /// <summary>Where it fades in there is only its upper half, and where it fades out its lower half lies twice.</summary>
    private void AddClipSection(in ClipSection clipSection, int clipSectionIndex)
    {
        var (start, end) = (clipSection.StartTrackTime, clipSection.EndTrackTime);
        // Compared in ticks, as the drawn range is; a section that only touches an edge still goes
        // on.
        if (end.ToTrackTick() < frameInfo.drawTickRange.min || start.ToTrackTick() > frameInfo.drawTickRange.max) return;
        // Light adds up: much more would hide the notes.
        var color = clipSectionIndex % 2 == 0 ? new Color(1f, 0f, 1f, 0.08f) : new Color(0f, 1f, 0f, 0.08f);
        var fadedIn = XWithin(start + clipSection.transitionTrackIn.Size);
        var fadesOut = XWithin(end - clipSection.transitionTrackOut.Size);
        var (bottom, top) = (frameInfo.position.Y, frameInfo.position.Y + frameInfo.guiHeight);
        var middle = (bottom + top) * 0.5f;
        // With a section from 10 to 20 seconds and fades of 2, the upper half alone covers 10 to
        // 12, the full height 12 to 20, and the lower half once more 18 to 20.
        AddQuad(XWithin(start), fadedIn, middle, top, color);
        AddQuad(fadesOut, XWithin(end), bottom, middle, color);
        AddQuad(fadedIn, XWithin(end), bottom, top, color);
    }

    private void AddTrackTurnsAndVisualEdits()
    {
        var track = frameInfo.trackData!;
        // Begins with the section at the left edge, as its turns may still be in view.
        for (var i = track.GetTrackDataSectionIndexForTick(frameInfo.drawTickRange.min); i < track.TrackDataSections.Count; i++)
        {
            var section = track.TrackDataSections[i];
            if (section.StartTick > frameInfo.drawTickRange.max) break;
            if (section.splinePathData is { } path) AddTrackTurns(track, section, path.TrackTurns);
        }
    }

    private void AddTrackTurns(PlayableTrackData track, in PlayableTrackDataSection section, List<TrackTurn> turns)
    {
        var isEdited = TrackEditorGUI.IsTrackTurnMode;
        var (bottom, height) = (frameInfo.position.Y, frameInfo.guiHeight);
        // While turns are edited they rise to the middle of the strip. Otherwise the top is the
        // strip's lower edge, and only the part hanging below it shows, clear of the notes.
        var top = isEdited ? bottom + 0.5f * height : bottom;
        var length = section.tickRange.Length.ToSeconds();
        for (var i = 0; i < turns.Count; i++)
        {
            // Start times count in seconds from the start of the section; turns that begin outside
            // it are left out.
            if (turns[i].startTime < 0f || turns[i].startTime > length) continue;
            var start = section.StartTick.ToSeconds() + turns[i].startTime;
            var (left, right) = (XWithin(start), XWithin(start + turns[i].length));
            // Both ends held at the same edge mean that the turn lies outside the strip. Without
            // this its start line would still be drawn at that edge.
            if (left == right) continue;
            var alpha = isEdited && track.TrackTurnIsSelected.IsIndexSelected(i) ? 1f : 0.5f;
            // The body has half the alpha of the start line: 0.25 and 0.5, or 0.5 and 1 for a
            // selected turn.
            AddQuad(left, right, bottom - 0.15f * height, top, trackTurnColor * new Color(1f, 1f, 1f, 0.5f * alpha));
            // Reaches a little lower than the body, so starts stay visible where turns touch. For
            // a turn that began before the strip it stands at the left edge.
            AddLine(left, 2f, bottom - 0.2f * height, top, trackTurnColor * new Color(1f, 1f, 1f, alpha));
        }
    }

    /// <summary>At the edge of the strip for what lies beyond it.</summary>
    private float XWithin(double time) =>
        frameInfo.position.X + frameInfo.guiWidth * time.ToTrackTick().LinearMap(frameInfo.drawTickRange);
}
