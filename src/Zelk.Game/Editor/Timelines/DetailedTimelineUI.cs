namespace Zelk.Editor;

/// <summary>
/// The seconds around the cursor, which stands in the middle: bars, notes, turns, words, and behind them the waveform. It
/// is drawn anew in every frame. Time runs to the right, and the track's columns lie across.
/// </summary>
public sealed partial class DetailedTimelineUI : CodeControlledMaskableGraphic, IBeginDragHandler, IDragHandler, IEndDragHandler
{
    /// <summary>Of the height, for each column: the outermost ones lie at the edges.</summary>
    private const float ColumnScale = 0.125f;

    /// <summary>With two buttons that add and remove bars; the editor places and shows it.</summary>
    public RectTransform? clipDataButtons;
    public Button? clipDataLeftButton, clipDataRightButton;

    public Color playheadColor = new(1f, 1f, 1f, 0.5f);
    public Color barLineColor = new(1f, 1f, 1f, 0.25f);
    public int barLineWidth = 2;
    public Color tickLineColor = new(1f, 1f, 1f, 0.25f);
    public int tickLineWidth = 1;
    public Color subtickLineColor = new(1f, 1f, 1f, 0.125f);
    public int subtickLineWidth = 1;

    /// <summary>Above 1 it reaches below the strip.</summary>
    public float playheadHeightPercentage = 1.1f;
    public Color barNumberColor = Color.Black;
    public int noteCapHeight = 2;

    /// <summary>How far caps reach beyond their note.</summary>
    public int noteCapWidthExtent = 1;
    public float noteSectionAlphaMultiplier = 0.1f;
    public Color trackTurnColor = Color.White;

    [Stored] private bool _drawSpectrum;

    public DetailedTimelineTextBar? detailedTimelineTextBar, lyricsTextBar;
    public RawImage? spectrum;

    /// <summary>What lies behind the strip. It comes and goes with it.</summary>
    public SceneObject? background;

    [NotStored] private FrameInfo frameInfo;
    private AudioSpectrumTextureGenerator? _audioSpectrumTextureGenerator;
    private double? _timeWhenStartedDragging;
    private double _accumulatedDragInSeconds;

    /// <summary>Something else than notes is edited.</summary>
    public static bool FadeNoteVisuals =>
        TrackEditorGUI.editorMode is TrackEditorGUI.EditorMode.TrackTurnEditor or TrackEditorGUI.EditorMode.LyricEditor;

    /// <summary>Takes over what the editor shows in this frame, and places the labels. The rest follows with the rebuild.</summary>
    public void UpdateState(TrackEditorGUI trackEditor)
    {
        var editor = trackEditor.frameInfo;
        if (spectrum.IsAlive()) spectrum.Enabled = drawSpectrum;
        var reach = TrackTick.FromSeconds(trackEditor.GUIEditorZoom);
        var rect = RectTransform.Rect;
        frameInfo = frameInfo with
        {
            trackEditor = trackEditor,
            zoom = trackEditor.GUIEditorZoom,
            trackData = editor.trackData,
            currentTrackTick = editor.currentTick,
            colorProfile = editor.playState?.Settings.ColorProfile ?? 0,
            drawTickRange = new TrackTickRange(editor.currentTick - reach, editor.currentTick + reach),
            guiWidth = rect.width,
            guiHeight = rect.height,
            position = new Vector3(rect.Min, 0f),
        };
        AddBarTextsForTrack();
        ShowFault();
    }

    public float GetXPositionForTick(TrackTick tick) =>
        frameInfo.position.X + frameInfo.guiWidth * tick.LinearMapUnclamped(frameInfo.drawTickRange);

    /// <summary>As shares of the height, from the top.</summary>
    public (float center, float noteSize) GetCenterAndNoteSize(float column, float size) =>
        (0.5f - frameInfo.normalizeColumnScale * column, frameInfo.normalizeColumnScale * size);

    public (float bottom, float top) BottomAndTopFromNoteAndCenter(float noteSize, float center)
    {
        var height = noteSize * frameInfo.guiHeight;
        var bottom = frameInfo.position.Y + (1f - center) * frameInfo.guiHeight - 0.5f * height;
        return (bottom, bottom + height);
    }

    protected override void OnRebuild()
    {
        (frameInfo.guiWidth, frameInfo.guiHeight, frameInfo.position) = (graphicWidth, graphicHeight, graphicPosition);
        (frameInfo.pixelWidth, frameInfo.pixelHeight, frameInfo.normalizeColumnScale) = (pixelWidth, pixelHeight, ColumnScale);
        frameInfo.lastNoteBeforeMinDrawTick = frameInfo.noteData?.GetLastNoteIndexBeforeTick(frameInfo.drawTickRange.min) ?? -1;
        AddPlayhead();
        if (frameInfo.trackData == null || !TrackEditorGUI.IsTrackDataMode) return;
        AddBarQuadsForTrack();
        AddFreestyleSections();
        AddBeatNotes();
        AddNonBeatNotes();
        AddSpinnerSections();
        AddScratchSections();
        AddClipSections();
        AddTrackTurnsAndVisualEdits();
        AddLyrics();
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        background.Alive()?.SetActiveIfNeeded(true);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        background.Alive()?.SetActiveIfNeeded(false);
        // It would hold the samples of the whole song.
        _audioSpectrumTextureGenerator?.Dispose();
        _audioSpectrumTextureGenerator = null;
    }

    private void AddPlayhead()
    {
        var left = frameInfo.position.X + frameInfo.guiWidth * 0.5f;
        var (bottom, top) = (frameInfo.position.Y + frameInfo.guiHeight * (1f - playheadHeightPercentage), frameInfo.position.Y + frameInfo.guiHeight);
        AddQuad(left, left + frameInfo.pixelWidth, bottom, top, playheadColor);
    }

    /// <summary>A line over a part of the height, so many pixels wide.</summary>
    private void AddLine(float x, float pixels, float bottom, float top, Color color)
    {
        var half = pixels * frameInfo.pixelWidth * 0.5f;
        AddQuad(x - half, x + half, bottom, top, color);
    }
}
