/*
 * Packs the result of each section into one byte, the share of points in the upper five bits and
 * the combo grade in the lower three. sectionsCount has to be set before values are written, as
 * SetAll does, because writes beyond it are passed over and reads beyond it give 0. The struct
 * turns into text and back through StoredRecord.
 */
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Zelk.Gameplay;

/// <summary>
/// How each part of a chart went, a byte for each: the grade of its combo and the share of its points.
/// </summary>
[StructLayout(LayoutKind.Sequential)]
public struct PlayStatePerformancePerSection
{
    public const int MostSections = 31;
    private const int BitsForComboState = 3;
    private const int ComboBitMask = (1 << BitsForComboState) - 1;
    private const int ScorePercentagePrecision = 31;

    public byte sectionsCount;
    private Sections _sections;

    public static PlayStatePerformancePerSection Parse(string? text) =>
        StoredRecord.Parse<PlayStatePerformancePerSection>(text);

    public void SetValueForSection(int sectionIndex, int score, int maxScore, FullComboState state)
    {
        if ((uint)sectionIndex >= (uint)Math.Min((int)sectionsCount, MostSections)) return;
        // Multiplied as long because score times 31 can pass the range of int, then cut to a whole
        // step: 500 of 1000 gives 15, which reads back as 15/31, about 0.48.
        var share = (long)score * ScorePercentagePrecision / (maxScore >= 2 ? maxScore : 1);
        // Something is never shown as nothing.
        share = share.Clamp(score >= 1 ? 1 : 0, ScorePercentagePrecision);
        _sections[sectionIndex] = (byte)(share << BitsForComboState | (long)state & ComboBitMask);
    }

    public void SetAll(int numSections, int totalScore, int maxScore, FullComboState state)
    {
        sectionsCount = (byte)numSections.Clamp(0, MostSections);
        for (var i = 0; i < sectionsCount; i++) SetValueForSection(i, totalScore, maxScore, state);
    }

    public readonly float GetScorePercentage(int i) =>
        (GetValue(i) >> BitsForComboState) / (float)ScorePercentagePrecision;

    /// <summary>
    /// A stored grade above Perfect is read as Perfect, so GetWorstComboState can start from there.
    /// </summary>
    public readonly FullComboState GetComboState(int i) =>
        (FullComboState)Math.Min(GetValue(i) & ComboBitMask, (int)FullComboState.Perfect);

    public readonly FullComboState GetWorstComboState()
    {
        if (sectionsCount == 0) return FullComboState.None;
        var worst = FullComboState.Perfect;
        for (var i = 0; i < sectionsCount; i++)
            if (GetComboState(i) < worst) worst = GetComboState(i);
        return worst;
    }

    public override readonly string ToString() => StoredRecord.ToText(this);

    private readonly int GetValue(int i) =>
        (uint)i < (uint)Math.Min((int)sectionsCount, MostSections) ? _sections[i] : 0;

    /// <summary>
    /// These 31 bytes and the count before them take 32 bytes of a stored record.
    /// </summary>
    [InlineArray(MostSections)]
    private struct Sections
    {
        private byte _first;
    }
}
