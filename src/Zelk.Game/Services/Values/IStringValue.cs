/*
 * A stored text, possibly null, whether a player's or large.
 */
namespace Zelk.Services;

public interface IStringValue : IDataValue
{
    string? Value { get; set; }
}
