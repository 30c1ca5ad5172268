namespace Zelk.Backgrounds;

/// <summary>What decides how a ground is built. Grounds with equal settings share a mesh.</summary>
public struct CachedMeshSettings
{
    public int CountX, CountY;

    /// <summary>Of the first row, along the track.</summary>
    public float YOffset;
    public float Scale;
    public bool LayoutAsSquares, UseSpectrumData;
    public TessellationPatternType pattern;
    public float ShapeInset, ShapeDefaultHeight;
    public SphereSizeSettings sphereSizeSettings;

    /// <summary>From a distance along the track to the height map.</summary>
    public readonly float VerticalScale => 1f / (Scale * CountY);

    public readonly bool Equal(in CachedMeshSettings other) =>
        CountX == other.CountX && CountY == other.CountY && LayoutAsSquares == other.LayoutAsSquares &&
        UseSpectrumData == other.UseSpectrumData && pattern == other.pattern && Scale.IsAbout(other.Scale) &&
        ShapeInset.IsAbout(other.ShapeInset) && ShapeDefaultHeight.IsAbout(other.ShapeDefaultHeight) &&
        YOffset.IsAbout(other.YOffset) && sphereSizeSettings.IsAbout(other.sphereSizeSettings);
}
