/*
 * Sets numbers and player texts apart from large texts; adds nothing.
 */
namespace Zelk.Services;

public interface ISmallDataValue : IDataValue;
