namespace Brenko.Engine;

/// <summary>Triangles in the memory of the graphics card.</summary>
public class Mesh : EngineObject;
