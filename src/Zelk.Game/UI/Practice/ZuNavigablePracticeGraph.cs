using System.Diagnostics.CodeAnalysis;

namespace Zelk.UI;

/// <summary>
/// The parts of the song that is practised, side by side. The player picks one, or holds and goes on to others to repeat
/// them all; while the song plays, a key leads to the next part.
/// </summary>
public sealed partial class ZuNavigablePracticeGraph : Selectable, INavigableSelectable,
    IPointerMoveHandler, ISubmitHandler, IUpdateSelectedHandler
{
    /// <summary>What the player goes on with when a part is chosen.</summary>
    public ZuNavigable? selectNavigableOnConfirm;
    public PracticeSectionDisplay? sectionDisplayTemplate;
    public RectTransform? sectionDisplayContainer;

    /// <summary>The labels, which slide below the part that they speak of.</summary>
    public RectTransform? sectionDisplayMover;
    public RectTransform? sectionNameContainer;
    public TranslatedText? sectionName;

    private readonly List<PracticeSectionDisplay> _sectionDisplays = [];
    [NotStored] private float _currentSectionSmooth;
    [NotStored] private FloatRange _visibleRange;
    [NotStored] private bool _snapNextFrame;
    [NotStored] private int? _startedHoldingSection;
    [NotStored] private int? currentSelectedSection;
    [NotStored] private bool _isSelectingRange;
    [NotStored] private bool _hasPausedWithTouch;
    [NotStored] private bool _hasPlayedSinceResettingPractice;
    [NotStored] private float _accumulatedPointerMove;
    [NotStored] private int _lastHeldOnFrame;
    [NotStored] private float _holdTimer;
    [NotStored] private int? _updatedOnFrame;

    public SelectionState NavigableState => CurrentSelectionState;

    public bool IsSelected => EventSystem.Current is { } system && system.SelectedObject == SceneObject;

    /// <summary>The part that the player looks at.</summary>
    public int ActiveSection =>
        !GameStates.PlayingTrack.IsActive() && IsSelected && currentSelectedSection is { } selected ? selected : ActivePlayStateSection;

    /// <summary>The part that is played.</summary>
    public static int ActivePlayStateSection
    {
        get
        {
            if (!TryGetData(out var play, out var sections)) return 0;
            var tick = play.CurrentTrackTick;
            if (play.dontDrawNotesBeforeTick is { } start) tick = tick.Max(start);
            if (play.dontDrawNotesBeyondTick is { } end) tick = tick.Min(end - 1);
            var section = sections.GetSectionForIndexTick(tick);
            if (play.practiceScoreSectionsLoop is { Length: > 0 } loop) section = section.Clamp(loop.min, loop.max - 1);
            return ClampSection(section, sections);
        }
    }

    /// <summary>Those that are repeated, or will be when the player lets go.</summary>
    public IntRange? SelectedLoopingSections
    {
        get
        {
            if (_isSelectingRange && _startedHoldingSection is { } from && currentSelectedSection is { } to)
                return new IntRange(Math.Min(from, to), Math.Max(from, to) + 1);
            return PlayState.Active is { practiceScoreSectionsLoop: var loop } && loop != default ? loop : null;
        }
    }

    /// <summary>While the song plays, the mouse and its buttons belong to the wheel.</summary>
    public override bool IsInteractable() => base.IsInteractable() && GameStates.PracticeModePaused.IsActive();

    internal static bool TryGetData([NotNullWhen(true)] out PlayState? play, out List<NoteScoringSection> sections)
    {
        play = PlayState.Active is { NoteData: not null } active ? active : null;
        sections = play?.PracticeModeScoringSections ?? NoSections;
        return play != null && sections.Count > 0;
    }

    internal static TrackTickRange GetWholeRange(List<NoteScoringSection> sections) =>
        new(sections[0].TickRange.min, sections[^1].TickRange.max);

    /// <summary>How far into the song a moment lies, from 0 to 1.</summary>
    internal static float GetPlace(TrackTick tick, TrackTickRange whole) => tick.LinearMap(whole.min, whole.max);

    protected override void OnCreated() => sectionDisplayTemplate.Alive()?.SceneObject.SetActive(false);

    protected override void OnEnable()
    {
        base.OnEnable();
        _snapNextFrame = true;
    }

    protected override void OnUpdate()
    {
        JumpToSections();
        UpdateLabels();
    }

    private static readonly List<NoteScoringSection> NoSections = [];

    private static int ClampSection(int section, List<NoteScoringSection> sections) => section.Clamp(0, Math.Max(sections.Count - 1, 0));
}
