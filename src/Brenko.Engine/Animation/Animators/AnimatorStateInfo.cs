namespace Brenko.Engine;

/// <summary>Where an animator's layer is. All zero when there is nothing.</summary>
/// <param name="NameHash">Of the state's name.</param>
/// <param name="NormalizedTime">How often the clip has played through, with the share of the present time.</param>
/// <param name="Length">Seconds.</param>
public readonly record struct AnimatorStateInfo(int NameHash, float NormalizedTime, float Length, float Speed, bool Loop)
{
    public bool IsName(string name) => NameHash == Animator.Hash(name);
}
