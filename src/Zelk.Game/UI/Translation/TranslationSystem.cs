namespace Zelk.UI;

/// <summary>
/// Knows the texts of the game in all its languages, and which language the player reads. Whoever keeps a text compares
/// <see cref="GenerationId"/> and asks again when it has moved.
/// </summary>
public partial class TranslationSystem : GameSystemSingleton<TranslationSystem, TranslationSystemSettings>, ITranslationSystem
{
    public const int NumSupportedLanguages = (int)SupportedLanguage.Count;

    private const SupportedLanguage FollowsDevice = SupportedLanguage.Unknown;

    // Until the stored settings can be read.
    private static int _chosenLanguageIndex = (int)FollowsDevice;

    private readonly List<LanguageInfo> _enabledLanguages = [];

    static TranslationSystem() => StaticState.OnReset(static () =>
    {
        CurrentLanguage = SupportedLanguage.Unknown;
        _chosenLanguageIndex = (int)FollowsDevice;
        // It never goes back: references outlive a reset.
        GenerationId++;
    });

    /// <summary>Moves with every change of language, texts or keys. Never 0.</summary>
    public static int GenerationId { get; private set; } = 1;

    public static SupportedLanguage CurrentLanguage { get; set; } = SupportedLanguage.Unknown;

    /// <summary>What the player has chosen; -1 follows the device.</summary>
    public static int ChosenLanguageIndex
    {
        get => PlayerSettingsData.Instance?.CurrentLanguageIndex?.Value ?? _chosenLanguageIndex;
        set
        {
            _chosenLanguageIndex = value;
            PlayerSettingsData.Instance?.CurrentLanguageIndex.SetValue(value);
        }
    }

    public SupportedLanguage DeviceLanguage { get; set; } = SupportedLanguage.Unknown;

    public List<LanguageInfo> EnabledLanguages => _enabledLanguages;

    public int Priority => 0;

    public static void IncreaseGenerationId() => GenerationId++;

    public LanguageSettings? GetLanguageSettings() => Settings?.languageSettings;

    protected override void InitSettings_Internal()
    {
        if (Settings == null)
            return;
        // A table whose file is damaged costs only its texts.
        Settings.translations = Array.FindAll(Settings.translations, static table => table.IsAlive());
        WarnOfRepeatedKeys();
        EnsureLanguagesAreSorted();
        DeviceLanguage = DetectDeviceLanguage(Settings.languageSettings);
        RefreshEnabledLanguages();
        _keyGenerationId = GenerationId;
        IncreaseGenerationId();
        Update();
    }

    public override void UpdateInitialising() => Update();

    public override void UpdateInitialised() => Update();

    /// <summary>Goes on to the next language that the player can choose.</summary>
    public void CycleLanguage()
    {
        for (var step = 1; step < NumSupportedLanguages; step++)
        {
            var candidate = ((int)CurrentLanguage + step) % NumSupportedLanguages;
            if (!IsEnabled(candidate))
                continue;
            ChosenLanguageIndex = candidate;
            return;
        }
    }

    private void Update()
    {
        if (Settings == null)
            return;
        var language = CalculateCurrentLanguage();
        if (language != CurrentLanguage)
        {
            IncreaseGenerationId();
            CurrentLanguage = language;
        }

        GenerateTranslationLookupIfNeeded();
        RefreshEnabledLanguages();
        CreateMissingKeys();
    }
}
