/*
 * Maps translation keys to a table and a position in it, and fetches texts by that pair.
 * GenerateTranslationLookupIfNeeded rebuilds the map when GenerationId has moved; between rebuilds
 * GetTranslationLookup adds further spellings and misses to it. Missing keys that may be created
 * wait in _keysToCreate until CreateMissingKeys, run from the system's update, puts them into the
 * last table and has the map rebuilt.
 */
namespace Zelk.UI;

/// <summary>
/// Where each key stands. Keys are found in any spelling, by their lower-case form, which is the same in every country.
/// </summary>
public partial class TranslationSystem
{
    private readonly Dictionary<string, TranslationLookup> _keyToTranslationLookup = [];
    private readonly List<string> _translationKeys = [];
    private readonly List<string> _keysToCreate = [];
    private int _keyGenerationId;

    public int NumTranslations => _translationKeys.Count;

    /// <summary>
    /// The index runs through the registered keys of all tables, not through one table as in a
    /// TranslationLookup: after a first table with 3 keys and no repeats, index 4 is the second key
    /// of the next table.
    /// </summary>
    public string? GetTranslationKey(int stringIndex) => _translationKeys.GetElementOrDefault(stringIndex);

    /// <inheritdoc/>
    public TranslationLookup GetTranslationLookup(string? key, bool allowCreation)
    {
        if (key.IsNullOrEmpty() || Settings == null)
            return TranslationLookup.Invalid;
        if (_keyToTranslationLookup.TryGetValue(key, out var lookup))
            return lookup;

        var lower = key.ToLowerInvariant();
        if (_keyToTranslationLookup.TryGetValue(lower, out lookup))
        {
            _keyToTranslationLookup[key] = lookup;
            return lookup;
        }

        // A key to be created is not stored as missing. Any other miss is, as written and in lower
        // case, so that asking again costs one search until the next rebuild.
        if (allowCreation)
            _keysToCreate.AddUnique(key);
        else
            _keyToTranslationLookup[lower] = _keyToTranslationLookup[key] = TranslationLookup.Invalid;
        return TranslationLookup.Invalid;
    }

    /// <inheritdoc/>
    public string GetTranslation(TranslationLookup translationLookup, SupportedLanguage supportedLanguage)
    {
        if (!translationLookup.IsValid)
            return "";
        return Settings?.translations.GetElementOrDefault(translationLookup.translationIndex)
            ?.GetTranslation(translationLookup.stringIndex, supportedLanguage) ?? "";
    }

    public string GetTranslationOrKey(string key)
    {
        var lookup = GetTranslationLookup(key, false);
        // A known key without a text gives an empty string, not the key.
        return lookup.IsValid ? GetTranslation(lookup, SupportedLanguage.Unknown) : key;
    }

    public string GetTranslationOrEmpty(string? key, SupportedLanguage language = SupportedLanguage.Unknown) =>
        GetTranslation(GetTranslationLookup(key, false), language);

    private void GenerateTranslationLookupIfNeeded()
    {
        if (_keyGenerationId == GenerationId)
            return;
        _translationKeys.Clear();
        // Register refuses keys that are present, so misses stored as Invalid have to go first, or
        // a key added since would stay unknown.
        _keyToTranslationLookup.Clear();
        for (var table = 0; table < Settings!.translations.Length; table++)
        {
            var keys = Settings.translations[table].translationKeys;
            for (var i = 0; i < keys.Count; i++)
                Register(keys[i], new TranslationLookup(table, i));
        }

        _keyGenerationId = GenerationId;
    }

    /// <summary>Only the first text of a key is ever seen: whoever betters the other one should hear of it.</summary>
    private void WarnOfRepeatedKeys()
    {
        var known = new HashSet<string>(StringComparer.OrdinalIgnoreCase);
        foreach (var table in Settings!.translations)
            foreach (var key in table.translationKeys)
                if (!known.Add(key)) Log.Warning($"The text {key} of the table {table.Name} is there already.");
    }

    private void Register(string key, TranslationLookup lookup)
    {
        if (!_keyToTranslationLookup.TryAdd(key.ToLowerInvariant(), lookup))
            return;
        _keyToTranslationLookup[key] = lookup;
        _translationKeys.Add(key);
    }

    /// <summary>Adds what was asked for and is missing, and finds it at once: its placeholder shows in this very frame.</summary>
    private void CreateMissingKeys()
    {
        if (_keysToCreate.Count == 0 || Settings!.translations.Length == 0)
            return;
        // Each key added moves the generation. That makes the call below rebuild the map, and
        // makes references that hold Invalid look again.
        foreach (var key in _keysToCreate)
            Settings.translations[^1].GetTranslationIndex(key, true);
        _keysToCreate.Clear();
        GenerateTranslationLookupIfNeeded();
    }
}
