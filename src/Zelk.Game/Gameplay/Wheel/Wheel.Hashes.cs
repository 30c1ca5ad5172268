/*
 * Keeps the hashes of animator parameter names as static fields, computed once, so that callers
 * can set parameters without hashing a string each time.
 */
namespace Zelk.Gameplay;

public static partial class Wheel
{
    /// <summary>What animators of wheel and display call their parameters. One that lacks some isn't told.</summary>
    public static class Hashes
    {
        /// <summary>
        /// Each hash is made from the field's own name. Renaming a field therefore changes its
        /// hash, and the parameter in the animators must be renamed with it, or they no longer
        /// match.
        /// </summary>
        public static readonly int Tapped = Animator.Hash(nameof(Tapped));
        public static readonly int TapFlash = Animator.Hash(nameof(TapFlash));
        public static readonly int Failure = Animator.Hash(nameof(Failure));
        public static readonly int BeatTap = Animator.Hash(nameof(BeatTap));
        public static readonly int BeatUnnecessaryTap = Animator.Hash(nameof(BeatUnnecessaryTap));
        public static readonly int BeatState = Animator.Hash(nameof(BeatState));
        public static readonly int Held = Animator.Hash(nameof(Held));
        public static readonly int Spin = Animator.Hash(nameof(Spin));
        public static readonly int SpinLeft = Animator.Hash(nameof(SpinLeft));
        public static readonly int SpinRight = Animator.Hash(nameof(SpinRight));
        public static readonly int WheelPulseMove = Animator.Hash(nameof(WheelPulseMove));
        public static readonly int PFCStar = Animator.Hash(nameof(PFCStar));
    }
}
