namespace Brenko.Utility;

/// <summary>While its state runs, a float parameter runs from 0 towards 1 with the clock, again and again.</summary>
public sealed class GlobalTimeAnimBehaviour : AnimatorBehaviour
{
    public string driveParameter = "GlobalTime";

    /// <summary>Rounds a second.</summary>
    public float scale = 1f;

    private int? _driveHash;

    protected override void OnStateUpdate(Animator animator, AnimatorStateInfo state, int layer) =>
        animator.SetFloat(_driveHash ??= Animator.Hash(driveParameter), (float)(Math.Abs(Clock.UnscaledNow * scale) % 1.0));
}
