/*
 * PlayerProgress judges it by key, like any other IntValueStoredInFile.
 */
namespace Zelk.Framework;

public sealed class PlayerValueStoredInFile : IntValueStoredInFile, IPlayerValue;
