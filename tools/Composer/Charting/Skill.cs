namespace Composer.Charting;

/// <summary>What a chart of one difficulty may ask of a player's hands.</summary>
/// <param name="Gap">Seconds between two notes for the wheel.</param>
/// <param name="PressGap">Seconds between two presses of one hand.</param>
/// <param name="BeatGap">Seconds between two strokes of the other hand.</param>
/// <param name="Reach">How far the wheel turns from one note to the next at most, in columns.</param>
/// <param name="Speed">How fast it turns, in columns a second.</param>
/// <param name="Regular">How much notes on strong beats are preferred: a beginner leans on the pulse.</param>
public sealed record Skill(
    string Name, double Gap, double PressGap, double BeatGap, int Reach, double Speed, double Regular, bool BothHands)
{
    public static readonly Skill[] Levels =
    [
        new("Easy", 0.40, 0.75, 1.0, 2, 4, 3, false),
        new("Normal", 0.27, 0.5, 0.6, 3, 7, 1.5, false),
        new("Hard", 0.17, 0.3, 0.32, 4, 12, 0.7, true),
        new("Expert", 0.11, 0.2, 0.22, 4, 18, 0.3, true),
        new("Zu", 0.085, 0.15, 0.16, 4, 26, 0.1, true),
        new("ZiriZu", 0.062, 0.11, 0.12, 4, 36, 0, true),
    ];
}
