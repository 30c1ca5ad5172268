namespace Zelk.Chart;

public partial class SerializedLyricData
{
    /// <summary>A line as it is shown, with its syllables in clip time.</summary>
    public sealed class Line(string text, List<PlayableSyllable> syllables)
    {
        public string Text { get; } = text;

        public List<PlayableSyllable> Syllables { get; } = syllables;
    }
}
