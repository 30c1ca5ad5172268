/*
 * Writes the points of one kind of note as a whole percentage of those possible, or a dash where
 * none were possible, which also avoids a division by zero.
 */
namespace Zelk.UI;

/// <summary>The share of the points.</summary>
public sealed class ExtendedStatPercentageDisplay : ExtendedStatAbstractDisplay
{
    public TranslatedText? percentageText;

    /// <summary>Only kinds of notes that came are shown.</summary>
    public bool isHiddenWhereMissing;

    public override void SetupStat(in PlayStateStats stats, string statName)
    {
        base.SetupStat(stats, statName);
        var stat = stats.GetStatCollectionForName(activeStatName);
        if (isHiddenWhereMissing) SceneObject.SetActiveIfNeeded(stat.maxPossibleScore > 0);
        if (!percentageText.IsAlive()) return;
        percentageText.Translation = stat.maxPossibleScore > 0 ? Strings.Practice_Share.Key : "SongText";
        // 100L makes the product a long before the division, which rounds down: 1999 of 2000 gives
        // 99.
        if (stat.maxPossibleScore > 0) percentageText.SetIntParam((int)(stat.score * 100L / stat.maxPossibleScore));
        else percentageText.SetStringParam("-");
    }
}
