namespace Brenko.Engine;

/// <summary>What a shader property is set to: up to four numbers, or an object.</summary>
internal readonly record struct PropertyValue(Vector4 Numbers, bool IsColor = false, object? Object = null);
