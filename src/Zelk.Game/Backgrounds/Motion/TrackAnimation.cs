namespace Zelk.Backgrounds;

/// <summary>Shows a clip as far as the music has come, so that both always agree.</summary>
public class TrackAnimation : Behaviour, ITimeReactiveObject
{
    public float timeScale = 1f;

    /// <summary>Moves the music's time on, before it is scaled.</summary>
    public float barOffset;
    public TrackAnimationTimeScale timeScaleType;
    public bool triggerAnimationEvents;

    /// <summary>The furthest step, in seconds of the clip, over which its calls are still made.</summary>
    public float animationTriggerEventsTimeFrameThreshold = 0.2f;
    public ClipWrap wrapMode;
    public Clip? clip;

    private ClipPlayer? _player;
    private float _timeWas;

    public void UpdateTimeReactiveObject(in TimePayload time)
    {
        if (!_player.IsAlive() || !clip.IsAlive()) return;
        var t = (float)time.GetTime(timeScaleType, barOffset, timeScale);
        if (wrapMode == ClipWrap.Default) t = t.Clamp(0f, clip.Length);
        if (t == _timeWas) return;
        if (triggerAnimationEvents && t - _timeWas < animationTriggerEventsTimeFrameThreshold)
            clip.SendEvents(SceneObject, _timeWas, t);
        _player.Sample(clip, t, wrapMode);
        _timeWas = t;
    }

    protected override void OnCreated() => _player = SceneObject.GetOrAdd<ClipPlayer>();

    protected override void OnEnable()
    {
        _player.Alive()?.Stop();
        this.RegisterTimeReactive();
    }

    protected override void OnDisable() => this.UnregisterTimeReactive();
}
