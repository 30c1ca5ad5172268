namespace Zelk.XR;

/// <summary>Tells an animation whether the player wears a headset.</summary>
public sealed class AnimatorControllerBehaviourIsVR : AnimatorBehaviour
{
    public static readonly int IsVRHash = Animator.Hash("IsVR");

    protected override void OnStateEnter(Animator animator, AnimatorStateInfo state, int layer) =>
        new AnimatorCache(animator).SetFloatIfNeeded(IsVRHash, XRSystem.Connected ? 1f : 0f);
}
