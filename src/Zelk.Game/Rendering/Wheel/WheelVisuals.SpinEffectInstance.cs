/*
 * Wraps one copy of an animated template so that it can be pooled and serve one spin after
 * another. Begin ties it to a spin and a span of ticks and shows it; ShowProgress and ShowFade
 * then drive its animator with values from 0 to 1. Begin leaves position and scale as the last use
 * had them, so callers set what they need afterwards.
 */
namespace Zelk.Rendering;

public sealed partial class WheelVisuals
{
    /// <summary>An animated sign for one spin.</summary>
    public sealed class SpinEffectInstance
    {
        private readonly AnimatorCache _animator;

        public SpinEffectInstance(Animator template, Transform? parent)
        {
            var copy = SceneObject.Instantiate(template, parent);
            (_animator, Transform) = (new AnimatorCache(copy), copy.Transform);
            if (copy.Get<Renderer>() is { } own) Renderers.Add(own);
            foreach (var below in Transform.AllChildrenTransformsRecursive())
                if (below!.Get<Renderer>() is { } renderer) Renderers.Add(renderer);
        }

        public Transform Transform { get; }

        public List<Renderer> Renderers { get; } = [];

        /// <summary>By the first note of its section; none when the spin was lost.</summary>
        public int? AttachedToSpinNote { get; set; }

        public TrackTick FirstAttachedAtTick { get; private set; }

        public TrackTick EndTick { get; private set; }

        /// <summary>
        /// Zero after Begin. For tap targets, fading and the end of their life are counted from
        /// here.
        /// </summary>
        public TrackTick LastAttachedAtTick { get; set; }

        /// <summary>From the top of a wheel of radius 1.</summary>
        public Vector3 PositionOnWheel { get; set; }

        public void Begin(int spinNote, TrackTick from, TrackTick to)
        {
            (AttachedToSpinNote, FirstAttachedAtTick, EndTick, LastAttachedAtTick) =
                (spinNote, from, to, TrackTick.Zero);
            Transform.SceneObject.SetActive(true);
            // Clears the fade of the last use; the progress stays as it was until ShowProgress is
            // called.
            ShowFade(0f);
        }

        public void ShowProgress(TrackTick now)
        {
            var length = (EndTick - FirstAttachedAtTick).ToSecondsFloat();
            // A span from 1 s to 1.5 s gives 0.5 at 1.25 s. An empty span would divide by zero, so
            // it jumps from 0 to 1 once its start has passed.
            var progress = length > 0f
                ? ((now - FirstAttachedAtTick).ToSecondsFloat() / length).Clamp01()
                : now > FirstAttachedAtTick ? 1f : 0f;
            _animator.SetFloatIfNeeded(ProgressHash, progress);
        }

        /// <summary>What the wheel has left behind fades, from 0 to 1.</summary>
        public void ShowFade(float faded) => _animator.SetFloatIfNeeded(FadeHash, faded.Clamp01());
    }
}
