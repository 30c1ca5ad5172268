namespace Zelk.Backgrounds;

/// <summary>Lets an animation pull an animator's triggers, by their place in the list.</summary>
public sealed class AnimateAnimatorTriggers : Behaviour
{
    private const int None = -1;

    public int triggerIndex = None;
    public string[] triggers = [];
    public Animator? animator;

    private int _triggerIndexWas = None;

    protected override void OnUpdate()
    {
        if (triggerIndex == _triggerIndexWas) return;
        _triggerIndexWas = triggerIndex;
        if (triggers.GetElementOrDefault(triggerIndex) is { Length: > 0 } trigger)
            animator.Alive()?.SetTrigger(Animator.Hash(trigger));
    }
}
