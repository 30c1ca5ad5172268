/*
 * Keeps a path's turns and default shape in public fields and shows the same values through the
 * properties of ISplinePathData.
 */
namespace Zelk.Rendering;

/// <summary>A path that is stored inside its chart.</summary>
public class SplinePathDataEmbeded : ISplinePathData
{
    public List<TrackTurn> trackTurns = [];
    /// <summary>
    /// While this is null or empty, corkscrewSize and defaultHeight hold for the whole path.
    /// </summary>
    public List<TrackTurnDefaultSettingsAtTime>? trackTurnDefaultSettingsAtTime;
    public float corkscrewSize;
    public float defaultHeight = 0.5f;

    public List<TrackTurn> TrackTurns => trackTurns;

    public List<TrackTurnDefaultSettingsAtTime>? TrackTurnDefaultSettingsAtTime => trackTurnDefaultSettingsAtTime;

    public float CorkscrewSize { get => corkscrewSize; set => corkscrewSize = value; }

    public float DefaultHeight { get => defaultHeight; set => defaultHeight = value; }
}
