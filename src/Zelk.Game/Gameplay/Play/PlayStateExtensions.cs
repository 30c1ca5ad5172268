namespace Zelk.Gameplay;

public static class PlayStateExtensions
{
    /// <summary>The short name of a full combo; empty for none.</summary>
    public static string GetTranslatedComboAbbreviation(this FullComboState comboState) => comboState switch
    {
        FullComboState.None => "",
        FullComboState.Perfect or FullComboState.PerfectPlus => new TranslationReference("FullComboAbbreviation_Perfect").Translation,
        _ => new TranslationReference("FullComboFC").Translation,
    };
}
