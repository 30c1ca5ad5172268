namespace Brenko.Engine;

/// <summary>What is asked of emitted particles; what is left open comes from the system.</summary>
/// <param name="Position">In the system's own space, in place of its shape.</param>
/// <param name="Velocity">In the system's own space.</param>
/// <param name="Rotation">In degrees.</param>
/// <param name="Turn">Degrees about z by which the system's shape is turned, for these particles alone.</param>
public readonly record struct EmitParams(Vector3? Position = null, Vector3? Velocity = null, Vector3? Rotation = null, float Turn = 0f);
