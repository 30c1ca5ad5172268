namespace Zelk.Rendering;

/// <summary>The path of a chart, whether it is stored with the chart or on its own.</summary>
public interface ISplinePathData
{
    /// <summary>In order of their start.</summary>
    List<TrackTurn> TrackTurns { get; }

    /// <summary>In order of their tick; null or empty where the two values below hold throughout.</summary>
    List<TrackTurnDefaultSettingsAtTime>? TrackTurnDefaultSettingsAtTime { get; }

    float CorkscrewSize { get; set; }

    float DefaultHeight { get; set; }
}
