namespace Zelk.Chart;

/// <summary>What kind of note ends a spin.</summary>
public enum SpinnerEnding
{
    None = 0,
    TimedNote = 1,
    Spinner = 2,
}
