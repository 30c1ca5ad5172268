namespace Zelk.UI;

/// <summary>The share of the points.</summary>
public sealed class ExtendedStatPercentageDisplay : ExtendedStatAbstractDisplay
{
    public TranslatedText? percentageText;

    public override void SetupStat(in PlayStateStats stats, string statName)
    {
        base.SetupStat(stats, statName);
        if (!percentageText.IsAlive()) return;
        var stat = stats.GetStatCollectionForName(activeStatName);
        if (stat.maxPossibleScore > 0) percentageText.SetIntParam((int)(stat.score * 100L / stat.maxPossibleScore));
        else percentageText.SetStringParam("-");
        percentageText.TextToAppend = stat.maxPossibleScore > 0 ? "%" : "";
    }
}
