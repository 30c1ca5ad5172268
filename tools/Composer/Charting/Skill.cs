namespace Composer.Charting;

/// <summary>What a chart of one difficulty may ask of a player's hands.</summary>
/// <param name="Gap">Seconds between two notes for the wheel.</param>
/// <param name="Burst">The same in every second bar, which answers the one before it.</param>
/// <param name="PressGap">Seconds between two presses of one hand.</param>
/// <param name="BeatGap">Seconds between two strokes of the other hand.</param>
/// <param name="Reach">How far the wheel turns from one note to the next at most, in columns.</param>
/// <param name="Speed">How fast it turns, in columns a second.</param>
/// <param name="Regular">How much notes on strong beats are preferred: a beginner leans on the pulse.</param>
/// <param name="Loyal">How much a phrase keeps its colour.</param>
public sealed record Skill(
    double Gap, double Burst, double PressGap, double BeatGap, int Reach, double Speed, double Regular, double Loyal)
{
    public static readonly Skill[] Levels =
    [
        new(0.42, 0.42, 1.3, 1.0, 2, 4, 1.5, 3),
        new(0.25, 0.22, 1.0, 0.6, 3, 7, 1.5, 2),
        new(0.24, 0.17, 0.5, 1.0, 4, 12, 1, 1.2),
        new(0.17, 0.12, 0.28, 0.45, 4, 18, 0.6, 0.8),
        new(0.125, 0.085, 0.18, 0.18, 4, 26, 0.3, 0.5),
        new(0.1, 0.062, 0.12, 0.12, 4, 36, 0, 0.3),
    ];
}
