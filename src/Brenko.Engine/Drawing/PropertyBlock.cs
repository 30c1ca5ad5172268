namespace Brenko.Engine;

/// <summary>Values of a single draw, which go before those of its material.</summary>
public sealed class PropertyBlock : PropertyTable
{
    public void Clear() => ClearValues();
}
