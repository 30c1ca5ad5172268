namespace Zelk.Chart;

/// <summary>On which side of the border between two clips a fade lies.</summary>
public enum ClipTransition
{
    None = 0,
    FadeOutsideBorder = 1,
    FadeInsideBorder = 2,
}
