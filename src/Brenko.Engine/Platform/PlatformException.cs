namespace Brenko.Engine;

/// <summary>The system refused something without which the program cannot run.</summary>
public sealed class PlatformException(string message) : Exception(message);
