/*
 * Ties particle systems to the vibration that goes with them, as a pair picked by colour or as a
 * set that is emitted together. Both kinds depend on Initialise, which stores the wheel's particle
 * collection and passes each system to ClearEmission. Before that their emit calls do nothing, and
 * afterwards every emission goes through the collection.
 */
namespace Zelk.Rendering;

public sealed partial class WheelVisuals
{
    /// <summary>How the controller trembles with an effect.</summary>
    public struct Vibration(float amount, float duration, float frequency)
    {
        public float amount = amount;

        /// <summary>In seconds.</summary>
        public float duration = duration;
        public float frequency = frequency;
    }

    /// <summary>One effect in both colours of notes.</summary>
    public sealed class ColoredParticle
    {
        public Vibration vibration;

        /// <summary>For the colour with index 1.</summary>
        public ParticleSystem? a;

        /// <summary>For all others; a copy of the first where the template has none.</summary>
        public ParticleSystem? b;
        [NotStored] private ActiveParticleCollection? _collection;

        internal void Initialise(ActiveParticleCollection collection)
        {
            _collection = collection;
            // The copy hangs under the same parent as a. If a is missing too, b stays missing; a
            // second call finds b alive and makes no further copy.
            if (!b.IsAlive() && a.IsAlive()) b = SceneObject.Instantiate(a, a.Transform.Parent);
            ClearEmission(a);
            ClearEmission(b);
        }

        /// <summary>
        /// Only index 1 picks a; 0 and negative numbers pick b.
        /// </summary>
        public void EmitAtAngle(float angle, int colorIndex) =>
            _collection?.EmitAtAngle(colorIndex == 1 ? a : b, angle);
    }

    /// <summary>Systems that show one thing together.</summary>
    public sealed class NoteParticleSystems
    {
        public Vibration vibration;

        /// <summary>From each of them.</summary>
        public int emitCount = 1;
        public ParticleSystem?[] systems = [];
        [NotStored] private ActiveParticleCollection? _parentCollection;

        internal void Initialise(ActiveParticleCollection parentCollection)
        {
            _parentCollection = parentCollection;
            foreach (var system in systems) ClearEmission(system);
        }

        public void Emit(in EmitParams wish)
        {
            // The count goes to each system in turn, so three systems with an emitCount of 2 make
            // three calls for 2 each.
            foreach (var system in systems) _parentCollection?.EmitParticle(system, wish, emitCount);
        }

        public void EmitWithVibration(float stereoOffset, NoteType noteType)
        {
            // Without a living container or a play state the vibration is skipped, but the
            // particles below are still emitted.
            _parentCollection?.ParentVisuals.ParentContainer.Alive()?.PlayState?.TriggerVibration(
                noteType, vibration.amount, stereoOffset, vibration.duration, vibration.frequency);
            Emit(default);
        }

        public void SetEmissionEnabled(bool enabled)
        {
            foreach (var system in systems) _parentCollection?.SetEmissionEnabled(system, enabled);
        }
    }
}
