namespace Brenko.Engine;

/// <summary>What a screen can show: pixels and their rate.</summary>
public readonly record struct Resolution(int Width, int Height, RefreshRate RefreshRate);
