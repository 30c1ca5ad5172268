namespace Looks;

/// <summary>A part of the picture, in shares of its height. X counts from the middle of the picture, Y from below.</summary>
internal readonly record struct Square(float X, float Y, float Side);
