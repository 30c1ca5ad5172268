/*
 * Emits the bursts listed under a trigger number, with one random count shared by all living
 * systems of a group.
 */
namespace Zelk.Rendering;

/// <summary>Bursts that animations set off by number.</summary>
public sealed class TriggerParticles : Component
{
    public ParticlesToTrigger[] triggers = [];

    public void SpawnParticles(int trigger)
    {
        // As unsigned, a negative number becomes huge, so one comparison drops it too.
        if ((uint)trigger >= (uint)triggers.Length) return;
        foreach (var group in triggers[trigger].systems)
        {
            // With 2 and 5 it draws 2, 3 or 4; with 3 and 3 there is nothing to draw and the count
            // is 3.
            var count = group.maxCount > group.minCount
                ? Random.Shared.Next(group.minCount, group.maxCount)
                : group.minCount;
            foreach (var system in group.systems) system.Alive()?.Emit(count);
        }
    }

    public struct ParticlesToTrigger
    {
        public ParticleSystems[] systems;

        public struct ParticleSystems
        {
            public ParticleSystem?[] systems;
            public int minCount;

            /// <summary>Never reached.</summary>
            public int maxCount;
        }
    }
}
