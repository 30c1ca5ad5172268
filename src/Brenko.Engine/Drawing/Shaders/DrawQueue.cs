/*
 * Names when a material is drawn; ByShader leaves it to the shader's queue line or, without one,
 * its blending.
 */
namespace Brenko.Engine;

public enum DrawQueue { ByShader, Opaque, Transparent }
