namespace Zelk.Services;

/// <summary>A text that goes with the player.</summary>
public interface IPlayerStringValue : IStringValue, ISmallPlayerValue;
