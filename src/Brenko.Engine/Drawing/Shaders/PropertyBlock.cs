namespace Brenko.Engine;

/// <summary>Values of a single draw, which go before those of its material. Made once and filled again and again.</summary>
public sealed class PropertyBlock : PropertyTable
{
    public bool IsEmpty => IsEmptyTable;

    public bool Has(int id) => TryGet(id, out _);

    public void Clear() => ClearValues();
}
