namespace Brenko.Utility;

/// <summary>A flag that goes through many hands by reference: each may set it, none can clear it again.</summary>
public struct OneWayBool
{
    private bool _value;

    public void Set() => _value = true;

    public static implicit operator bool(OneWayBool flag) => flag._value;
}
