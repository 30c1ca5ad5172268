/*
 * Makes the coloured wedges jump. Each WedgeVisuals holds the transform, colour applier and
 * animator of one slot. AddBounce picks a slot by an index that wraps round the list,
 * AddBounceEverything takes them all, and both end in DoPulse.
 */
namespace Zelk.Rendering;

public sealed partial class WheelVisuals
{
    /// <summary>One coloured slot of the wheel.</summary>
    public sealed class WedgeVisuals
    {
        private const string PulseLayer = "PulseMove";

        private readonly int _pulseLayer;

        public WedgeVisuals(SceneObject wedge, NoteColorType color)
        {
            Transform = wedge.Transform;
            ColorApplier = wedge.FindInDescendants<WheelWedgeColorApplier>(inactiveToo: true);
            // The applier may sit on an inactive child, and is told its colour before anything
            // else uses this wedge.
            if (ColorApplier is { } applier) applier.wedgeColorType = color;
            Animator = new AnimatorCache(wedge.Get<Animator>());
            // Without a living animator this is -1, and DoPulse then does nothing.
            _pulseLayer = Animator.animator.Alive()?.GetLayerIndex(PulseLayer) ?? -1;
        }

        public WheelWedgeColorApplier? ColorApplier { get; }

        public Transform Transform { get; }

        public AnimatorCache Animator { get; }

        /// <summary>Jumps up and comes back.</summary>
        public void DoPulse(float strength)
        {
            if (_pulseLayer < 0 || Animator.animator.Alive() is not { IsActiveAndEnabled: true } animator) return;
            animator.Play(Wheel.Hashes.WheelPulseMove, _pulseLayer);
            // The strength is the weight of the layer, not a speed: 0.5 blends the move in by
            // half.
            animator.SetLayerWeight(_pulseLayer, strength);
        }
    }

    /// <param name="colorWedgeIndex">The number of a slot round the wheel.</param>
    public void AddBounce(int colorWedgeIndex, float strength) =>
        WedgeMeshes.GetWrappedElementOrDefault(colorWedgeIndex)?.DoPulse(strength);

    public void AddBounceEverything(float strength)
    {
        foreach (var wedge in WedgeMeshes) wedge.DoPulse(strength);
    }
}
