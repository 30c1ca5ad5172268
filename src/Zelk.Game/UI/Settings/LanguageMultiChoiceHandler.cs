/*
 * Offers the enabled languages in alphabetical order and stores the chosen one. A choice just
 * raises setLanguageWhenPossible; OnUpdate carries it out once the list is closed, and OnDisable
 * does so if the page is left first. When the current language differs from the one last shown,
 * OnUpdate fills the option again.
 */
using System.Globalization;

namespace Zelk.UI;

/// <summary>
/// Chooses the language of the game, each called by its own name. While the list of them is open, all texts stay as they
/// are: nobody should lose their way in a language that they pass.
/// </summary>
public sealed class LanguageMultiChoiceHandler : Behaviour, ISetToDefaultsHandler
{
    private static List<LanguageInfo>? s_sortedLanguages;

    [NotStored] private ZuNavigableOptionMultiChoice? multiChoice;
    [NotStored] private ZuNavigableOptionMultiChoice.Callbacks? callbacks;
    [NotStored] private bool setLanguageWhenPossible;
    [NotStored] private SupportedLanguage _knownLanguage;

    static LanguageMultiChoiceHandler() => StaticState.OnReset(static () => s_sortedLanguages = null);

    /// <summary>
    /// Sorted at the first use and kept until StaticState resets it, so indices stay valid between
    /// frames.
    /// </summary>
    public static List<LanguageInfo> SortedLanguages => s_sortedLanguages ??= Sort();

    /// <summary>The language of the device.</summary>
    public void SetToDefaults()
    {
        // A choice still waiting would otherwise overwrite the reset at the next update.
        setLanguageWhenPossible = false;
        PlayerSettingsData.Instance?.CurrentLanguageIndex?.ResetData();
    }

    protected override void OnEnable()
    {
        multiChoice ??= SceneObject.Get<ZuNavigableOptionMultiChoice>();
        ShowCurrentLanguage();
    }

    protected override void OnUpdate()
    {
        if (!multiChoice.IsAlive() || multiChoice.ActivePopout != null) return;
        SetLanguage();
        if (_knownLanguage != TranslationSystem.CurrentLanguage) ShowCurrentLanguage();
    }

    protected override void OnDisable()
    {
        // Whoever leaves the page from within the list has only looked.
        if (multiChoice.Alive()?.ActivePopout != null) setLanguageWhenPossible = false;
        // No update follows while this is disabled, so a choice made with the list already closed
        // is stored now.
        SetLanguage();
    }

    private static List<LanguageInfo> Sort()
    {
        var languages = new List<LanguageInfo>(TranslationSystem.Instance?.EnabledLanguages ?? []);
        languages.Sort(static (a, b) => string.Compare(a.languageName, b.languageName, CultureInfo.CurrentCulture, CompareOptions.None));
        return languages;
    }

    private void ShowCurrentLanguage()
    {
        if (!multiChoice.IsAlive()) return;
        callbacks ??= new(static () => IntRange.FromCount(SortedLanguages.Count),
            static index => SortedLanguages.GetElementOrDefault(index)?.languageName, null, _ => setLanguageWhenPossible = true);
        _knownLanguage = TranslationSystem.CurrentLanguage;
        // A language missing from the list gives -1, which is shown as the first entry.
        var current = SortedLanguages.FindIndex(info => info.supportedLanguage == _knownLanguage);
        multiChoice.SetCallbacksAndValue(Math.Max(current, 0), callbacks.Value);
    }

    private void SetLanguage()
    {
        // Goes on just if the flag was set, and clears it, so one choice is stored once.
        if (!Utils.UpdateValue(ref setLanguageWhenPossible, false)) return;
        if (SortedLanguages.GetElementOrDefault(multiChoice?.TargetIndex ?? -1) is not { } chosen) return;
        // The store counts places in languageInfos, not in the sorted list, so the language has to
        // be looked up there.
        var place = Array.FindIndex(
            TranslationSystem.Instance?.GetLanguageSettings()?.languageInfos ?? [], info => info.supportedLanguage == chosen.supportedLanguage);
        if (place >= 0) PlayerSettingsData.Instance?.CurrentLanguageIndex.SetValue(place);
    }
}
