namespace Zelk.Services;

public interface ILargeStringOrJson : IStringValue
{
    /// <summary>The text as UTF-8, where the value keeps it that way.</summary>
    ReadOnlySpan<byte> Data => default;
}
