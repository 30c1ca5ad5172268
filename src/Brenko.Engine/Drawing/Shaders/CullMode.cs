namespace Brenko.Engine;

/// <summary>Which side of a triangle is left out.</summary>
public enum CullMode { Off, Back, Front }
