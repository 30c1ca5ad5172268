namespace Zelk.Editor;

/// <summary>
/// Song timing: one audio clip with its tempo, bars and named places, and the texts and difficulties of its song. The clip
/// plays by itself here, in its own time, and the track goes along in silence. All that the scene gives the panel stands
/// here; each other file is about one thing that it does.
/// </summary>
public sealed partial class ClipInfoEditorPanel : Behaviour
{
    /// <summary>Of all tempos and times that can be typed: as fine as notes are placed.</summary>
    private const string DoubleFormatting = "0.#####";

    /// <summary>Is as high as the page that is open.</summary>
    public LayoutElement? detailsContainerLayoutElement;
    public TranslatedText? detailsPanelHeading;

    /// <summary>What to do next, for whoever makes their first song.</summary>
    public TranslatedText? nextStep;

    /// <summary>Shines where the music is picked, until it is.</summary>
    public SceneObject? musicLight;
    public ClipInfoDetailsPanel? trackDetailsPanel, bpmMarkerPanel, timeSignatureMarkerPanel, cuePointMarkerPanel;

    public ZuInputField? trackNameField, subtitleField, artistField, featuringField, charterField;
    public CombinedTextInputDropdown? audioClipCombinedInput, albumArtCombinedInput;
    public Button? matchLengthToAudioButton;
    public Toggle? difficultyEasyToggle, difficultyNormalToggle, difficultyHardToggle, difficultyExpertToggle, difficultyZuToggle;
    public ZuInputField? difficultyRatingEasyField, difficultyRatingNormalField, difficultyRatingHardField;
    public ZuInputField? difficultyRatingExpertField, difficultyRatingZuField;

    public RawImage? zoomedSpectrum, fullSpectrum;
    public DragResponsiveRectTransform? zoomedTimelineDragArea, fullTimelineDragArea;
    public Button? zoomInSpectrumButton, zoomOutSpectrumButton;

    /// <summary>Over the whole clip: what the other timeline shows of it, and what is heard.</summary>
    public RectTransform? zoomedInAreaPreview, playbackPlayhead;
    public ClipInfoBarLineGraphic? topClipInfoBarLineGraphic;
    public DetailedTimelineTextBar? clipTimingTextBar;

    public Button? playPauseButton;
    public Image? playPauseImage;
    public Sprite? playSprite, pauseSprite;
    public Button? saveButton, detailsButton, helpButton, noteEditorButton;

    public RectTransform? bpmMarkerParent, timeSignatureParent, cuePointParent;
    public BPMMarkerObject? bpmMarkerTemplate;
    public TimeSignatureObject? timeSignatureTemplate;
    public CuePointObject? cuePointTemplate;
    public Button? bpmMarkerAddButton, timeSignatureMarkerAddButton;
    public CuePointAddArea? cuePointAddArea;

    public ZuInputField? bpmMarkerField, bpmMarkerTimeField;
    public Toggle? bpmMarkerInterpolateToggle;
    public ZuInputField? timeSignatureTicksPerBarField, timeSignatureTickDivisorField, timeSignatureStartingBeatField;
    public ZuInputField? timeSignatureBeatLengthField, timeSignatureBeatLengthDottedField;
    public ZuInputField? cuePointNameField, cuePointTimeField;
    public Button? bpmMarkerDelete, timeSignatureMarkerDelete, cuePointMarkerDelete;

    public Button? metronomeButton, tapBPM, resetBPMTap;

    /// <summary>Gives the tapped tempo to the selected marker.</summary>
    public Button? useTappedBPM;
    public Graphic? metronomeIcon;
    public SdfText? averageBPMField, roundedBPMField;

    [NotStored] private FrameInfo frameInfo;
    [NotStored] private ClipInfoDetailsPanel? currentDetailsPanel;
    [NotStored] private bool forceCalculateNewClipTime, forceTrackInfoUpdate;
    [NotStored] private Color saveButtonColor;

    /// <summary>The clip goes on when the timeline is let go.</summary>
    [NotStored] private bool wasPlayingClipBeforeDrag;

    /// <summary>The song whose details are shown.</summary>
    [field: NotStored] public TrackInfo? CurrentTrackInfo { get; private set; }

    /// <summary>Where the pointer is measured while it scrolls and zooms.</summary>
    public RectTransform? zoomedTimeline => zoomedTimelineDragArea.Alive()?.RectTransform;

    private TrackEditorGUI? Editor => frameInfo.trackEditor.Alive();

    private ClipInfo? Clip => frameInfo.clipInfo.Alive();

    private PlayableTrackData? CurrentTrack => frameInfo.trackDataHandle?.Data;

    /// <summary>Where the clip stands, in seconds from its start.</summary>
    private double PreviewTime => Editor?.clipInfoEditorData.GetCurrentTrackTime() ?? 0;

    /// <summary>What one frame of the panel works with.</summary>
    private struct FrameInfo
    {
        public PlayableTrackDataHandle? trackDataHandle;
        public TrackEditorGUI? trackEditor;
        public ClipInfo? clipInfo;

        public void Clear() => this = default;
    }
}
