namespace Zelk.Services;

/// <summary>A view of a stored text as something else.</summary>
public interface IStringValueWrapper
{
    IPlayerStringValue? PlayerValue { get; set; }
}
