namespace Zelk.Rendering;

/// <summary>The shape that the path takes between its turns.</summary>
public struct TrackTurnDefaultSettings(float corkscrewSize, float defaultHeight)
{
    /// <summary>How far the path swings up and down.</summary>
    public float corkscrewSize = corkscrewSize;

    /// <summary>The height above the ground to which the path is steered back.</summary>
    public float defaultHeight = defaultHeight;

    public static TrackTurnDefaultSettings Lerp(TrackTurnDefaultSettings a, TrackTurnDefaultSettings b, float t) => new(
        MathUtils.LerpClamped(a.corkscrewSize, b.corkscrewSize, t), MathUtils.LerpClamped(a.defaultHeight, b.defaultHeight, t));

    public readonly bool IsAbout(TrackTurnDefaultSettings other) =>
        corkscrewSize.IsAbout(other.corkscrewSize) && defaultHeight.IsAbout(other.defaultHeight);
}
