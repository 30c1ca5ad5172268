namespace Zelk.Framework;

/// <summary>What a stored value of a <see cref="DataStore"/> reads before the player has set it.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class DefaultAttribute(object value) : Attribute
{
    private readonly object? _withHeadset;

    public object Value => value;

    /// <summary>For the copy of the settings that is used with a headset, when it is another one.</summary>
    public object WithHeadset
    {
        get => _withHeadset ?? value;
        init => _withHeadset = value;
    }
}
