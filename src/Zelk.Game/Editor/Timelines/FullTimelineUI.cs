namespace Zelk.Editor;

/// <summary>
/// The whole song, as wide as the screen, with its named places, faulty notes and what the other timeline shows of it. A
/// click leads to the nearest place, a drag anywhere.
/// </summary>
public sealed partial class FullTimelineUI : CodeControlledMaskableGraphic
{
    /// <summary>What is shown before the song and after it, as a share of its length.</summary>
    private const double Margin = 0.1;

    /// <summary>Texts that stand at the chosen place, and at the one below the pointer.</summary>
    public RectTransform? selectedCueNameTransform, highlightedCueNameTransform;

    [NotStored] private FrameInfo frameInfo;

    /// <summary>From when to when, in seconds.</summary>
    public (double x, double y) TimeRange => frameInfo.trackData is { SoundEndTime: var end } ? (-Margin * end, (1.0 + Margin) * end) : (0.0, 1.0);

    /// <summary>Takes over what the editor shows in this frame.</summary>
    public void UpdateState(TrackEditorGUI trackEditor)
    {
        var editor = trackEditor.frameInfo;
        frameInfo = new FrameInfo
        {
            trackEditor = trackEditor,
            trackData = editor.trackData,
            noteData = editor.noteData,
            currentTrackTime = editor.currentTimeWithLatency,
        };
        var current = frameInfo.trackData?.CurrentTrackCuePointIndex;
        var hovered = GetHoveredCuePoint();
        UpdateCuePointText(current, selectedCueNameTransform);
        UpdateCuePointText(hovered == current ? null : hovered, highlightedCueNameTransform);
    }

    public double GetTimeForNormalizedPosition(double normalizedPosition)
    {
        var (from, until) = TimeRange;
        return from + (until - from) * normalizedPosition.Clamp01();
    }

    /// <summary>The pointer's place on the whole screen.</summary>
    public static double GetNormalizedPosition(PointerEventData? eventData) => eventData == null ? 0.0 : (double)eventData.Position.X / Window.Width;

    /// <summary>Puts a text at a named place; none hides it.</summary>
    public void UpdateCuePointText(int? displayCuePoint, RectTransform? cueTransform)
    {
        if (!cueTransform.IsAlive() || cueTransform.SceneObject.FindInDescendants<SdfText>(inactiveToo: true) is not { } text) return;
        var isShown = displayCuePoint != null && frameInfo.trackData is { EditorTrackCuePoints.Count: > 0 };
        if (isShown)
        {
            var place = frameInfo.trackData!.EditorTrackCuePoints.GetClampedElementOrDefault(displayCuePoint!.Value);
            cueTransform.LocalPosition = cueTransform.LocalPosition with { X = GetShare(place.time) * RectTransform.Rect.width };
            text.Text = place.name;
        }
        cueTransform.SceneObject.SetActiveIfNeeded(isShown);
    }

    protected override void OnRebuild()
    {
        if (frameInfo.trackEditor is not { } editor) return;
        frameInfo.drawFromTime = frameInfo.currentTrackTime - editor.GUIEditorZoom;
        frameInfo.drawUntilTime = frameInfo.currentTrackTime + editor.GUIEditorZoom;
        if (TrackEditorGUI.IsTrackDataMode) AddTrackTimeline();
    }

    private void AddTrackTimeline()
    {
        if (frameInfo is not { trackData: { } track, noteData: { } notes }) return;
        var (bottom, top) = (graphicPosition.Y, graphicPosition.Y + graphicHeight);
        for (var i = 0; i < track.EditorTrackCuePoints.Count; i++)
        {
            var isCurrent = i == track.CurrentTrackCuePointIndex;
            AddLine(track.EditorTrackCuePoints[i].time, isCurrent ? 3f : 1f, top, isCurrent ? new Color(0f, 1f, 0f) : new Color(1f, 50f, 32f));
        }
        foreach (var i in track.InvalidNotes)
            AddLine(notes.GetNote(i).tick.ToSeconds(), 4f, (bottom + top) * 0.5f, new Color(1f, 0f, 0f, 0.75f));

        AddQuad(GetX(frameInfo.drawFromTime), GetX(frameInfo.drawUntilTime), bottom, top, Color.White.WithAlpha(0.3f));
        var edge = new Color(1f, 0.92156863f, 0.015686275f);
        AddLine(frameInfo.drawFromTime, 2f, top, edge);
        AddLine(frameInfo.drawUntilTime, 2f, top, edge);
    }

    private void AddLine(double time, float pixels, float top, Color color)
    {
        var (x, half) = (GetX(time), pixels * pixelWidth * 0.5f);
        AddQuad(x - half, x + half, graphicPosition.Y, top, color);
    }

    private float GetX(double time) => graphicPosition.X + graphicWidth * GetShare(time);

    private float GetShare(double time)
    {
        var (from, until) = TimeRange;
        return from == until ? 0f : (float)((time - from) / (until - from)).Clamp01();
    }

    public struct FrameInfo
    {
        public PlayableTrackData? trackData;
        public PlayableNoteData? noteData;
        public TrackEditorGUI? trackEditor;

        /// <summary>What the other timeline shows, in seconds.</summary>
        public double drawFromTime, drawUntilTime;
        public double currentTrackTime;
    }
}
