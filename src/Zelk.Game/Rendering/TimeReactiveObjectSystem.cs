/*
 * Each frame takes one payload from the first source that has one: the menu music, the track that
 * is played or previewed, or a plain clock of one beat a second. UpdateTime smooths its beat while
 * the world menu is active, then hands it to the registered objects and sets the shader globals.
 * GetTrackTime also sets the pulse length as a side effect, and SmoothBeat carries its beat and
 * speed from frame to frame in fields, so the order of steps in UpdateTime matters.
 */
namespace Zelk.Rendering;

/// <summary>
/// Says once a frame where the music stands, whichever music that is, and moves everything that follows it. In the menus
/// the beat is smoothed, so that it goes on evenly when the music changes.
/// </summary>
public sealed partial class TimeReactiveObjectSystem : GameSystemSingletonNoSetting<TimeReactiveObjectSystem>
{
    private const float UsualBeatSpeed = 2f;
    private const float StandingStill = 0.1f;
    private static readonly int BeatTimeId = ShaderIds.Of("_BeatTime");
    private static readonly int PulseTimeId = ShaderIds.Of("_PulseTime");
    private static readonly int NormalisedTrackTimeId = ShaderIds.Of("_NormalisedTrackTime");

    private readonly List<ITimeReactiveObject> _objects = [];
    private TimePayload _payload;
    private IndexedPosition? _actualBeatWas;
    private float _syncedBeat, _currentBeatSpeed = UsualBeatSpeed, _globalTime;
    private double _beatsPerPulse = 1.0;
    private bool _followsMenu;

    static TimeReactiveObjectSystem() => StaticState.OnReset(static () => MenuTime = null);

    /// <summary>The music of menus, while there is any.</summary>
    public static Func<TimePayload?>? MenuTime { get; set; }

    /// <summary>Of this frame; all zero before there is a system.</summary>
    public static TimePayload Payload => Instance?._payload ?? default;

    public void AddTimeReactiveObject(ITimeReactiveObject added) => _objects.Add(added);

    public void RemoveTimeReactiveObject(ITimeReactiveObject removed) => _objects.Remove(removed);

    public override void UpdateInitialising() => UpdateTime(allowTrackLookup: false);

    public override void UpdateInitialised() => UpdateTime(allowTrackLookup: true);

    protected override void Shutdown_Internal() => _objects.Clear();

    private void UpdateTime(bool allowTrackLookup)
    {
        FollowMenu();
        _globalTime += Clock.UnscaledDelta;
        // Reset before a source is chosen, because GetTrackTime sets it only when a track is the
        // source; otherwise a pulse is one beat.
        _beatsPerPulse = 1.0;
        _payload = MenuTime?.Invoke() ?? (allowTrackLookup ? GetTrackTime() : null) ?? new TimePayload
        {
            BeatTime = (double)_globalTime,
            BarTime = _globalTime * 0.25,
            TrackTime = _globalTime,
        };
        if (GameStates.WorldMenu.IsActive()) SmoothBeat();
        _payload.Time = _globalTime;

        // Counting by index lets an object register another one during its update, where a foreach
        // over the list would throw.
        for (var i = 0; i < _objects.Count; i++) _objects[i].UpdateTimeReactiveObject(_payload);
        ShaderGlobals.SetVector(BeatTimeId, _payload.AsVector4);
        ShaderGlobals.SetFloat(PulseTimeId, (float)(_payload.BeatTime.AsDouble / _beatsPerPulse));
        ShaderGlobals.SetFloat(NormalisedTrackTimeId, (float)_payload.NormalisedTrackTime);
    }

    /// <summary>Of what is played, or else of what a menu shows.</summary>
    private TimePayload? GetTrackTime()
    {
        var playState = PlayState.Active is { TrackData: not null } active ? active : TrackPreviewHelper.CurrentPreviewPlayState;
        if (playState?.TrackData is not { } track) return null;
        var time = playState.GetMusicTime();
        var beat = track.GetBeatAtTime(time);
        _beatsPerPulse = track.Beats.GetBeatsPerPulse(beat);
        return new TimePayload
        {
            BarTime = track.GetBarAtTime(time),
            BeatTime = beat,
            TrackTime = time,
            NormalisedTrackTime = time / Math.Max(track.GameplayEndTick.ToSeconds(), 1.0),
        };
    }

    private void FollowMenu()
    {
        if (_followsMenu || GameStates.WorldMenu is not { } menu) return;
        _followsMenu = true;
        // Runs on opening and closing alike. With no earlier beat, the next SmoothBeat measures no
        // advance and falls back to the usual speed.
        menu.OnActiveChanged += _ =>
            (_actualBeatWas, _globalTime, _syncedBeat, _currentBeatSpeed) = (null, 0f, 1f, UsualBeatSpeed);
    }

    private void SmoothBeat()
    {
        var dt = Clock.UnscaledDelta;
        var actual = _payload.BeatTime;
        var advance = 0f;
        if (_actualBeatWas is { } before)
        {
            // Wraps the step to the nearer direction: offsets of 0.95 and then 0.05 differ by
            // -0.9, which becomes 0.1 forward, while 0.05 and then 0.95 give 0.1 back.
            advance = (actual.offset - before.offset).Repeat(1f);
            if (advance > 0.5f) advance -= 1f;
        }
        _actualBeatWas = actual;

        var speed = advance / MathF.Max(dt, 0.001f);
        var wanted = speed < StandingStill ? UsualBeatSpeed : speed;
        // The exponent makes the easing independent of the frame rate: 90% of the old speed is
        // kept after a 60th of a second, 81% after a 30th.
        _currentBeatSpeed = MathUtils.LerpClamped(wanted, _currentBeatSpeed, MathF.Pow(0.9f, dt * 60f));
        _syncedBeat += dt * _currentBeatSpeed;
        if (speed >= StandingStill)
        {
            // Only the place within two beats counts, so a jump by an even number of beats needs
            // no correction: 10.5 against 8.25 is an error of 0.25, of which 2% is made up in a
            // 60th of a second.
            var error = ((float)(actual.AsDouble - _syncedBeat)).Repeat(2f);
            if (error > 1f) error -= 2f;
            _syncedBeat += error * (1f - MathF.Pow(0.98f, dt * 60f));
        }
        _payload.BeatTime = (double)_syncedBeat;
    }
}
