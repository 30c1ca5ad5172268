namespace Brenko.Engine;

/// <summary>How the pixels of a shader meet the picture. It stands in the shader's file.</summary>
public readonly record struct DrawState(BlendMode Blend, DepthMode Depth, CullMode Cull);
