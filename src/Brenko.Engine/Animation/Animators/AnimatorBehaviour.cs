namespace Brenko.Engine;

/// <summary>
/// Runs while an animator is in a state. One instance serves all animators of its controller, so it keeps nothing that
/// belongs to one of them.
/// </summary>
public abstract class AnimatorBehaviour
{
    protected internal virtual void OnStateEnter(Animator animator, AnimatorStateInfo state, int layer) { }

    protected internal virtual void OnStateUpdate(Animator animator, AnimatorStateInfo state, int layer) { }

    protected internal virtual void OnStateExit(Animator animator, AnimatorStateInfo state, int layer) { }
}
