/*
 * Sets what goes with the player apart from device values.
 */
namespace Zelk.Services;

public interface ISmallPlayerValue : ISmallDataValue;
