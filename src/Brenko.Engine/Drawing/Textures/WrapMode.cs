/*
 * Decides whether Texture clamps or repeats, alike on both axes.
 */
namespace Brenko.Engine;

public enum WrapMode { Clamp, Repeat }
