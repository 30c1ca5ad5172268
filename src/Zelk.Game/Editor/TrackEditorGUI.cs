namespace Zelk.Editor;

/// <summary>
/// The chart editor. It lies over the track that is played and changes it in place: <see cref="Track"/> runs it frame by
/// frame, and the player goes back and forth between playing and editing. All that is stored of it stands here; each other
/// file is about one thing that it does.
/// </summary>
public sealed partial class TrackEditorGUI : Behaviour
{
    /// <summary>Half of what the zoomed timeline shows, in seconds.</summary>
    public const float DefaultEditorZoom = 4f;

    public const float DefaultQuantization = 1f / 32f;

    private static readonly TrackTick Unset = new(-1);

    /// <summary>How to get here, for those who try their chart.</summary>
    public TranslatedText? trackEditorExplanation;

    /// <summary>What to do with notes once they are set.</summary>
    public TranslatedText? nextSteps;

    /// <summary>How the song goes on that stands where it was edited.</summary>
    public TranslatedText? standingExplanation;

    /// <summary>Those that the player goes through with one key, in this order.</summary>
    public List<EditorMode> AllowedEditorModes =
        [EditorMode.NoteEditor, EditorMode.TrackTurnEditor, EditorMode.LyricEditor, EditorMode.ClipInfoEditor];

    public ClipInfoEditorPanel? ClipInfoEditorPanel;

    /// <summary>Back to the songs; song timing has one of its own.</summary>
    public Button? leaveButton;

    /// <summary>What is edited, as of this frame.</summary>
    [NotStored] public FrameInfo frameInfo;

    /// <summary>Outlives songs and modes: whoever taps a tempo may look something up in between.</summary>
    [NotStored] public readonly BPMTapper bpmTapper = new();

    [NotStored] public readonly TrackEditorFunctions_Notes NoteFunctions = new();

    /// <summary>Where a range of time was begun to be selected, and where it ends; negative for nowhere.</summary>
    [NotStored] private TrackTick selectionTickBegin = Unset, selectionTickEnd = Unset;

    [NotStored] private ClipInfoEditorData _clipInfoEditorData;
    [NotStored] private DetailedTimelineUI? _detailedTimelineUI;
    [NotStored] private FullTimelineUI? _fullTimelineUI;
    [NotStored] private TrackEditorInfoPanel? _infoPanel;
    [NotStored] private TrackEditorLegendPanel? _legendPanel;

    /// <summary>What lies between the opening and the closing of an edit.</summary>
    [NotStored] private PlayableTrackData? _trackDataCurrentlyEditing;
    [NotStored] private bool updateUndoTimingAtEndOfFrame;

    [NotStored] private double _nextLookAtMusicFiles;

    /// <summary>Holds the charts of all difficulties, so that going from one to the next is quick.</summary>
    [NotStored] private readonly AssetScopeGroup _difficulties = new();

    [NotStored] private readonly NoteSelectionDriver _noteSelectionDriver = new();
    [NotStored] private readonly TrackTurnSelectionDriver _trackTurnDriver = new();
    [NotStored] private readonly LyricEventSelectionDriver _lyricSelectionDriver = new();

    static TrackEditorGUI() => StaticState.OnReset(static () =>
    {
        Instance = null;
        ResetInput();
    });

    public static TrackEditorGUI? Instance { get; private set; }

    /// <summary>Steps of the cursor, in whole notes.</summary>
    public static IReadOnlyList<float> Quantizations { get; } = [1f / 64f, 1f / 48f, 1f / 32f, 1f / 24f, 1f / 16f, 1f / 12f, 1f / 8f];

    /// <summary>The chart under the cursor while it is edited.</summary>
    public static TrackData? EditedChart => Track.IsEditing ? Instance?.frameInfo.trackDataAsset : null;

    /// <summary>Every note claps; while a song's tempo is set, every beat clicks.</summary>
    [field: NotStored] public bool EnableClapNotes { get; set; }

    [field: NotStored] public float GUIEditorZoom { get; set; } = DefaultEditorZoom;

    [field: NotStored] public float Quantization { get; set; } = DefaultQuantization;

    public DetailedTimelineUI? DetailedTimelineUI => FindPart(ref _detailedTimelineUI);

    public FullTimelineUI? FullTimelineUI => FindPart(ref _fullTimelineUI);

    public TrackEditorInfoPanel? InfoPanel => FindPart(ref _infoPanel);

    public TrackEditorLegendPanel? LegendPanel => FindPart(ref _legendPanel);

    public ClipInfoEditorData clipInfoEditorData => _clipInfoEditorData;

    /// <summary>The track, while it is loaded.</summary>
    public PlayableTrackData? trackDataToEdit => frameInfo.trackData;

    public double CurrentEditingTime => frameInfo.currentTimeNoLatency;

    private T? FindPart<T>(ref T? part) where T : Component => part ??= SceneObject.FindInDescendants<T>(inactiveToo: true);
}
