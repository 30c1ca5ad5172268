/*
 * A stored whole number, read and replaced through one property.
 */
namespace Zelk.Services;

public interface IIntValue : ISmallDataValue
{
    int Value { get; set; }
}
