/*
 * Feeds an animator's float parameters from the music's clocks. While enabled it is registered for
 * time updates, and on each one every property works out its value from the time and the copy's
 * local index.
 */
namespace Zelk.Backgrounds;

/// <summary>Moves an animator's parameters with the music. Copies in a row may follow one after the other.</summary>
public sealed class BackgroundTrackAnimator : BackgroundBehaviour, ITimeReactiveObject
{
    public PropertyToAnimate[] properties = [];

    private Animator? _animator;

    public void UpdateTimeReactiveObject(in TimePayload time)
    {
        if (!_animator.IsAlive()) return;
        foreach (var property in properties)
            _animator.SetFloat(property.PropertyHash, property.GetValue(time, LocalIndex));
    }

    protected override void OnCreated()
    {
        _animator = Get<Animator>();
        if (_animator == null) Destroy(this);
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        this.RegisterTimeReactive();
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        this.UnregisterTimeReactive();
    }

    public sealed class PropertyToAnimate
    {
        public string property = "";
        public TrackAnimationTimeScale timeScaleType;
        public float timeScale = 1f;

        /// <summary>0 lets the time run on.</summary>
        public float repeat = 1f;
        public float offset;
        public float offsetPerLocalIndex;
        public Curve? curve;

        private int? _propertyHash;

        /// <summary>
        /// Hashed at first use and kept, so a later change of the name has no effect.
        /// </summary>
        public int PropertyHash => _propertyHash ??= Animator.Hash(property);

        public float GetValue(in TimePayload time, int localIndex)
        {
            // The index shifts the time before scaling and winding: at time 3.75, copy 2 with 0.25
            // per index, scale 1 and repeat 4 is at 4.25, which winds round to 0.25.
            var t = (float)time.GetTime(timeScaleType, offset + offsetPerLocalIndex * localIndex, timeScale, repeat);
            // A curve whose last key is not after 0 is passed over, and the time itself is the
            // value.
            return curve is { LastKeyTime: > 0f } ? curve.Evaluate(t) : t;
        }
    }
}
