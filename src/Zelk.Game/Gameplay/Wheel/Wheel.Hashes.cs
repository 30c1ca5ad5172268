namespace Zelk.Gameplay;

public static partial class Wheel
{
    /// <summary>What animators of wheel and display call their parameters. One that lacks some isn't told.</summary>
    public static class Hashes
    {
        public static readonly int Tapped = Animator.Hash("Tapped");
        public static readonly int Failure = Animator.Hash("Failure");
        public static readonly int BeatTap = Animator.Hash("BeatTap");
        public static readonly int BeatUnnecessaryTap = Animator.Hash("BeatUnnecessaryTap");
        public static readonly int BeatState = Animator.Hash("BeatState");
        public static readonly int Held = Animator.Hash("Held");
        public static readonly int Spin = Animator.Hash("Spin");
        public static readonly int SpinLeft = Animator.Hash("SpinLeft");
        public static readonly int SpinRight = Animator.Hash("SpinRight");
        public static readonly int WheelPulseMove = Animator.Hash("WheelPulseMove");
        public static readonly int PFCStar = Animator.Hash("PFCStar");
    }
}
