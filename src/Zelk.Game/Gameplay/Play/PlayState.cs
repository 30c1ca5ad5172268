namespace Zelk.Gameplay;

/// <summary>
/// One player's play of one track: the song clock, the wheel, what became of the notes, and the health. It needs no
/// picture: without a container it plays just the same. <see cref="Track"/> runs it frame by frame.
/// </summary>
public sealed partial class PlayState
{
    private const int Uninitialised = int.MaxValue;

    public readonly int playerIndex;
    public readonly List<IGameController> controllers = [];
    public readonly WheelState wheelState = new();

    private readonly List<ScoreState?> _scoreStates = [];
    private readonly List<HealthChange> _healthChanges = [];
    private readonly List<int> _madeErrorOnNotesThisFrame = [];
    private PlayStateStats _playStateStats;
    private RenderFrameSettings _frameSettings;
    private ActiveStates _activeStates;
    private FrameTempStates _thisFrame, _prevFrame;
    private int _lastPerparedRenderingForFrame;
    private int _disableVisualFeedbackUntilFrame;

    /// <summary>The table of best plays has taken the result.</summary>
    private bool _isInTable;

    private PlayableTrackDataHandle? _handle;
    private PlayableTrackData? _trackData;
    private TrackTick _leadInTicks;
    private TrackTick _currentTrackTick;
    private int _health = Uninitialised;
    private TrackTick _healthChangedAtTick;

    /// <summary>The play of the first player; null between plays.</summary>
    public static PlayState? Active => Track.PlayStates.GetFirstElementOrDefault();

    public PlayableTrackDataHandle? Handle => _handle;

    public IPlayStateModifiers? modifiers { get; init; }

    public PlayStateStatus playStateStatus { get; private set; }

    /// <summary>The results, once the play is over.</summary>
    public ref readonly PlayStateStats playStateStats => ref _playStateStats;

    /// <summary>When the play was over, unscaled; 0 before that.</summary>
    public float completeAtTime { get; private set; }

    public bool hasProcessedSongComplete { get; private set; }

    /// <summary>Before this play.</summary>
    public int topScoreWas { get; private set; }

    /// <summary>Before this play.</summary>
    public MedalValue medalWas { get; private set; }

    /// <summary>By section of the track; a section that was not played yet may have none.</summary>
    public IReadOnlyList<ScoreState?> scoreStates => _scoreStates;

    public IReadOnlyList<HealthChange> healthChanges => _healthChanges;

    public float currentTrackTime { get; private set; }

    /// <summary>The clock of the frame before, in seconds and in ticks.</summary>
    public float previousTrackTime { get; private set; }

    public TrackTick previousTrackTick { get; private set; }

    public int currentTrackDataSection { get; private set; }

    /// <summary>How fast the music may play, 1 to 0, while a tutorial waits for this player.</summary>
    public float pitchScale { get; private set; } = 1f;

    public ref readonly RenderFrameSettings frameSettings => ref _frameSettings;

    public ref readonly ActiveStates activeStates => ref _activeStates;

    public ref readonly FrameTempStates thisFrame => ref _thisFrame;

    public TrackTick madeErrorAtTick { get; private set; } = TrackTick.MinValue;

    /// <summary>Until then a match note has to fit exactly on its moment.</summary>
    public TrackTick normalNoteLeniencyValidAfterTick { get; private set; }

    /// <summary>Notes outside of these are neither drawn nor heard nor judged.</summary>
    public TrackTick? dontDrawNotesBeforeTick { get; private set; }

    public TrackTick? dontDrawNotesBeyondTick { get; private set; }

    /// <summary>The practice sections that are played again and again; empty for none.</summary>
    public IntRange practiceScoreSectionsLoop { get; private set; }

    /// <summary>Seconds since health became low; 0 when it is not.</summary>
    public float lowHealthTimer { get; private set; }

    public float NotesAlpha { get; private set; } = 1f;

    /// <summary>In menus: the player's own input turns the wheel of the preview.</summary>
    public bool AllowUserControl { get; private set; }

    /// <summary>The music. The first player owns it, the others share it.</summary>
    public TrackPlaybackHandle? PlaybackHandle { get; private set; }

    /// <summary>The player's part of the scene; none for a play without a picture.</summary>
    public PlayStateContainer? Container { get; private set; }

    public DomeHud? Hud => Container.Alive()?.Hud.Alive();

    public WheelVisuals? WheelVisuals => Container.Alive()?.WheelVisuals.Alive();

    /// <summary>How much of the track lies ahead of the wheel.</summary>
    public TrackTick LeadInTicks => _leadInTicks;

    /// <summary>What drawing needs to know of this moment.</summary>
    public struct RenderFrameSettings
    {
        /// <summary>Units of the track texture in a second.</summary>
        public float trackTimeToPixel;
        public TrackTickRange renderTickRange;
        public Mat4 wheelMatrix;
    }

    /// <summary>What is being played right now; cleared every frame.</summary>
    public struct ActiveStates
    {
        public bool redMatch;
        public bool redTap;
        public bool redFreestyle;
        public bool blueMatch;
        public bool blueTap;
        public bool blueFreestyle;
        public bool purpleRightSpin;
        public bool greenLeftSpin;
        public bool scratchZone;
        public bool beatHold;
        public bool beat;
    }

    /// <summary>What judging finds out in one frame.</summary>
    public struct FrameTempStates
    {
        /// <summary>Notes pass by themselves, since nobody plays.</summary>
        public bool alwaysPassNotes;
        public bool madeError;
        public bool hasUsedSpin;
        public bool regrabbedBeat;
        public int totalScore;
        private bool _alwaysPassTimedNotes;

        public bool AlwaysPassTimedNotes
        {
            readonly get => _alwaysPassTimedNotes || alwaysPassNotes;
            set => _alwaysPassTimedNotes = value;
        }
    }

    public readonly record struct HealthChange(int fromHealth, int toHealth, TrackTick noteTick)
    {
        public int Change => toHealth - fromHealth;
    }
}
