namespace Zelk.Services;

/// <summary>A number that goes with the player.</summary>
public interface IPlayerValue : IIntValue, ISmallPlayerValue;
