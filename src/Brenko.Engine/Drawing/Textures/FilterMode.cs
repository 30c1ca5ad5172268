/*
 * Says whether a texture blends neighbouring pixels or shows the nearest one.
 */
namespace Brenko.Engine;

public enum FilterMode { Bilinear, Point }
