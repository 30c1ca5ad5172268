namespace Zelk.Backgrounds;

/// <summary>Lets an animation set a whole number of an animator.</summary>
public sealed class AnimateAnimatorInteger : Behaviour
{
    public string parameterName = "";
    public int value;

    /// <summary>Without one, that of its own object.</summary>
    public Animator? animator;

    private AnimatorCache _animatorCache;
    private int? _parameterNameHash;

    protected override void OnCreated() =>
        _animatorCache = animator.IsAlive() ? new AnimatorCache(animator) : new AnimatorCache((Component)this);

    protected override void OnEnable() => UpdateInteger();

    protected override void OnUpdate() => UpdateInteger();

    protected override void OnAnimated() => UpdateInteger();

    private void UpdateInteger() =>
        _animatorCache.SetIntegerIfNeeded(_parameterNameHash ??= Animator.Hash(parameterName), value);
}
