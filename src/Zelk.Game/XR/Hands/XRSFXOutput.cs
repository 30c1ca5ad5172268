namespace Zelk.XR;

/// <summary>
/// The sound of a hand: the air that it cuts, higher and louder the faster it moves, and short pulses of noise. This side
/// measures the hand; <see cref="HandSound"/> makes the sound.
/// </summary>
public sealed partial class XRSFXOutput : Behaviour
{
    private const float FramesPerSecond = 60f;

    private readonly Pulse[] _pulses = new Pulse[64];
    private ParentComponentGetter<XRPlayerRig> _parentRig;
    private ParentComponentGetter<XRHand> _parentHand;
    private IAudioAttachment? _attachment;
    private uint nextPulseIndex;
    private State state;

    /// <summary>Noise that starts with the next block and dies away.</summary>
    public struct Pulse
    {
        /// <summary>The frame at which it starts; -1 until the sound has come to it.</summary>
        public int startPosition;

        /// <summary>In frames.</summary>
        public int length;
        public float randomPhase;

        /// <summary>In Hz.</summary>
        public float frequency;
        public Vector2 amplitude;
    }

    private struct State
    {
        // In the space of the rig: a player who is moved by the game makes no sound.
        public Vector3? positionLastFrame, velocityLastFrame;
        public float currentWhooshAmount, continuousWhooshReduction;

        /// <summary>The headset knew where the hand was.</summary>
        public bool wasSeen;
    }

    public static XRSystemSettings.WhooshSettings Settings => XRSystem.Settings.Alive()?.whooshSettings ?? default;

    /// <summary>What is heard now, from 0 to 1.</summary>
    private float Amount => Volatile.Read(ref state.currentWhooshAmount) * (1f - Volatile.Read(ref state.continuousWhooshReduction));

    /// <summary>The oldest of 64 makes room.</summary>
    public void AddPulse(Pulse pulse)
    {
        ref var slot = ref _pulses[nextPulseIndex++ % (uint)_pulses.Length];
        var length = pulse.length;
        // Without a length it is silent, so half a pulse is never heard.
        Volatile.Write(ref slot.length, 0);
        (slot.frequency, slot.amplitude) = (pulse.frequency, pulse.amplitude);
        slot.randomPhase = Random.Shared.NextSingle() * 10f;
        slot.startPosition = -1;
        Volatile.Write(ref slot.length, length);
    }

    protected override void OnEnable()
    {
        state = default;
        _attachment = AudioOutput.Attach(new HandSound(this));
    }

    protected override void OnUpdate()
    {
        if (!_parentRig.TryGetValue(this, out var rig)) return;
        PlaceSound();
        var position = rig.Transform.PointToLocal(Transform.Position);
        var isSeen = _parentHand.GetValue(this) is not { device: null };
        if (state.positionLastFrame is { } last && Clock.UnscaledDelta > 0f)
            // A hand that was out of sight has not flown to where it comes back.
            Measure(isSeen && state.wasSeen ? (last - position) / Clock.UnscaledDelta : Vector3.Zero);
        (state.positionLastFrame, state.wasSeen) = (position, isSeen);
    }

    protected override void OnDisable()
    {
        _attachment?.End();
        _attachment = null;
    }

    private void Measure(Vector3 velocity)
    {
        var settings = Settings;
        var dt = Clock.UnscaledDelta;
        if (state.velocityLastFrame is { } last)
        {
            var speed = velocity.Length();
            var amount = MathF.Max(speed - last.Length(), 0f) * settings.accelAmount + speed * settings.velAmount;
            var fallen = state.currentWhooshAmount * MathF.Pow(settings.falloff, dt * FramesPerSecond);
            Volatile.Write(ref state.currentWhooshAmount, MathF.Max(fallen, amount.Clamp01()));
        }
        var change = settings.continuousReductionIncrease.GetValue(state.currentWhooshAmount) -
            settings.continuousReductionDecrease.GetValue(state.currentWhooshAmount);
        Volatile.Write(ref state.continuousWhooshReduction, (state.continuousWhooshReduction + dt * change).Clamp01());
        state.velocityLastFrame = velocity;
    }
}
