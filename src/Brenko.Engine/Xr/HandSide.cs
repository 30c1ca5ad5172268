/*
 * Tells the hands apart; HandController.Id is this value plus one.
 */
namespace Brenko.Engine;

public enum HandSide { Left, Right }
