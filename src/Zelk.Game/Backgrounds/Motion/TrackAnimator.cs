/*
 * Writes a chosen clock of the music into the animator's "beat" parameter at each time update
 * while enabled.
 */
namespace Zelk.Backgrounds;

/// <summary>Tells an animator the beat.</summary>
public class TrackAnimator : Behaviour, ITimeReactiveObject
{
    private static readonly int BeatHash = Animator.Hash("beat");

    public float timeScale = 1f;
    public float barOffset;
    public float repeat = 1f;
    public TrackAnimationTimeScale timeScaleType;

    private Animator? _animator;

    /// <summary>
    /// The offset comes before the scale: 2.5 with offset 0.5, scale 0.5 and repeat 1 gives 1.5,
    /// wound round to 0.5.
    /// </summary>
    public void UpdateTimeReactiveObject(in TimePayload time) =>
        _animator.Alive()?.SetFloat(BeatHash, (float)time.GetTime(timeScaleType, barOffset, timeScale, repeat));

    protected override void OnCreated() => _animator = SceneObject.GetOrAdd<Animator>();

    protected override void OnEnable() => this.RegisterTimeReactive();

    protected override void OnDisable() => this.UnregisterTimeReactive();
}
