namespace Zelk.Chart;

/// <summary>For what a menu shows a track that is not being played.</summary>
public enum PreviewState
{
    NotPreview = 0,
    Preview = 1,
    InputTest = 2,
    Accessibility = 3,
    CustomisePreview = 4,
    Calibration = 5,
}
