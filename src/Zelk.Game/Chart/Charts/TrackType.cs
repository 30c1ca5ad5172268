/*
 * Kinds of track as separate bits, so that one value can combine several.
 */
namespace Zelk.Chart;

[Flags]
public enum TrackType
{
    None = 0,
    Song = 1,
    Calibration = 2,
    Tutorial = 4,
    Editor = 8,
    Random = 16,
    CreateCustom = 32,
    EditorFunction = 64,
}
