/*
 * PlayerProgress joins text such as Exp only in this type.
 */
namespace Zelk.Framework;

public sealed class PlayerStringValueStoredInFile : StringValueStoredInFile, IPlayerStringValue;
