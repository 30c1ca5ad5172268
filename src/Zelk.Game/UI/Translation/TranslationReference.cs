using System.Globalization;

namespace Zelk.UI;

/// <summary>
/// A text that follows the player's language, held by its key. Asking for it every frame costs a comparison.
/// </summary>
public partial class TranslationReference
{
    /// <summary>No text. Shared, and never given a key.</summary>
    public static readonly TranslationReference Empty = new();

    [Stored] private string? key;
    [Stored] private bool allowCreation;

    private int _generationId;
    private TranslationLookup _translationLookup = TranslationLookup.Invalid;

    public TranslationReference()
    {
    }

    /// <param name="allowCreation">A key that no table has is added to the last one, with a placeholder for a text.</param>
    public TranslationReference(string? key, bool allowCreation = false)
    {
        this.key = key;
        this.allowCreation = allowCreation;
    }

    public string? Key => key;

    /// <summary>Where the text stands, looked up once for each generation.</summary>
    public TranslationLookup TranslationLookup
    {
        get
        {
            if (key.IsNullOrEmpty())
                return _translationLookup = TranslationLookup.Invalid;
            if (_generationId == TranslationSystem.GenerationId)
                return _translationLookup;
            _generationId = TranslationSystem.GenerationId;
            _translationLookup = TranslationSystem.Instance?.GetTranslationLookup(key, allowCreation) ?? TranslationLookup.Invalid;
            _formattedCache?.Clear();
            return _translationLookup;
        }
    }

    /// <summary>The text in the player's language; empty when the key has none.</summary>
    public string Translation => GetTranslationForLanguage(SupportedLanguage.Unknown);

    public string TranslationOrKey => Translation is { Length: > 0 } text ? text : key.ThisOrEmpty();

    public string GetTranslationForLanguage(SupportedLanguage language) =>
        TranslationSystem.Instance?.GetTranslation(TranslationLookup, language) ?? "";

    /// <summary>The text with values in its places "{0}", "{1}" and so on, written as the player's country writes them.</summary>
    public string Formated(params ReadOnlySpan<object?> args) => Format(Translation, args);

    /// <summary>
    /// Gives the variable a reference of its own to a key that is known. An unknown key empties the reference: it never
    /// shows as a text. Before there are any tables, when templates are composed, every key counts as known.
    /// </summary>
    /// <returns>Whether anything has changed.</returns>
    public static bool SetTranslationOrEmpty(ref TranslationReference? reference, string? key)
    {
        var isKnown = TranslationSystem.Settings.IsAlive()
            ? TranslationSystem.Instance!.GetTranslationLookup(key, false).IsValid
            : key.IsNotNullOrEmpty();
        var isOwn = reference != null && reference != Empty;
        if (!isKnown && !isOwn)
            return false;
        if (!isOwn)
            reference = new TranslationReference();
        var newKey = isKnown ? key : "";
        if (reference!.key.ThisOrEmpty() == newKey)
            return !isOwn;
        reference.key = newKey;
        reference.allowCreation = false;
        reference._generationId = 0;
        return true;
    }

    // A translator's slip, a brace too many, costs the values and not the screen.
    private static string Format(string text, ReadOnlySpan<object?> args)
    {
        try
        {
            return string.Format(App.PlayerCulture, text, args);
        }
        catch (FormatException)
        {
            return text;
        }
    }
}
