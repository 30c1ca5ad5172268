/*
 * Turns an animated time into particle counts: after animations have written it, each system emits
 * the difference between the total due now and the total of the frame before.
 */
namespace Zelk.Backgrounds;

/// <summary>Emits as a time grows that an animation writes.</summary>
public sealed class EmitParticlesWithAnimatedTime : Behaviour
{
    public bool disableEmissionOnStart = true;
    public float time;
    public SystemToEmit[] systems = [];

    protected override void OnEnable()
    {
        foreach (var entry in systems)
        {
            // With no earlier total, the first frame just notes one, so a time that starts at 3
            // brings no burst.
            entry.LastExpectedCount = null;
            if (!disableEmissionOnStart || entry.system.Alive() is not { } system) continue;
            system.RateOverTime = system.RateOverDistance = 0f;
            system.Bursts.Clear();
        }
    }

    protected override void OnLateUpdate()
    {
        foreach (var entry in systems)
        {
            var expected = (entry.rate * time).FloorToInt();
            // At rate 10, going from 0.95 to 1.27 emits 12 - 9 = 3. A falling time emits nothing,
            // but its lower total is kept to count on from.
            var added = expected - (entry.LastExpectedCount ?? expected);
            if (added > 0) entry.system.Alive()?.Emit(added);
            entry.LastExpectedCount = expected;
        }
    }

    public sealed class SystemToEmit
    {
        public ParticleSystem? system;

        /// <summary>Particles for each second of that time.</summary>
        public float rate = 1f;

        internal int? LastExpectedCount { get; set; }
    }
}
