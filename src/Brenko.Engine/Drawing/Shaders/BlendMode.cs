namespace Brenko.Engine;

/// <summary>How what is drawn meets what is there.</summary>
public enum BlendMode { None, Alpha, Add, Premultiplied, Multiply }
