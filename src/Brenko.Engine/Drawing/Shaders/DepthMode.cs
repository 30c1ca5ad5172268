/*
 * Says how a draw uses the depth; Off holds until a shader's #state line chooses another.
 */
namespace Brenko.Engine;

public enum DepthMode { Off, Test, Write }
