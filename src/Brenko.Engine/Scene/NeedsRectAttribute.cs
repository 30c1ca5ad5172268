namespace Brenko.Engine;

/// <summary>Objects made with this component get a rectangle for a transform.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class NeedsRectAttribute : Attribute;
