namespace Zelk.States;

/// <summary>Tells when a value changes that is looked at every frame. The first one it sees is no change.</summary>
public struct ChangeChecker<T> where T : struct, IEquatable<T>
{
    private T? _rememberedValue;

    public bool CheckChanged(T newValue)
    {
        _rememberedValue ??= newValue;
        return Utils.UpdateValue(ref _rememberedValue, newValue);
    }

    public static implicit operator T(ChangeChecker<T> checker) => checker._rememberedValue.GetValueOrDefault();
}
