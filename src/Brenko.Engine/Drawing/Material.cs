namespace Brenko.Engine;

/// <summary>A shader with the values that it draws with.</summary>
public class Material : EngineObject;
