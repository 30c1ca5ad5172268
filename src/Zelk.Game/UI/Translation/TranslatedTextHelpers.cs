namespace Zelk.UI;

/// <summary>What screens do with texts that may be missing.</summary>
public static class TranslatedTextHelpers
{
    public static void SetTranslationKey(this TranslatedText? text, string? key)
    {
        if (text.IsAlive())
            text.Translation = key;
    }

    public static void SetTranslation(this TranslatedText? text, TranslationReference? reference) =>
        text.SetTranslationKey(reference?.Key);

    /// <summary>
    /// Shows a key translated, and anything else as it is. Not for the titles of songs: one may be called "Help".
    /// </summary>
    public static void SetTranslationKeyOrString(this TranslatedText? text, string? key)
    {
        if (!text.IsAlive())
            return;
        text.TrySetTranslation(key);
        text.TextToAppend = text.TranslationReference is { Translation.Length: > 0 } ? "" : key;
    }

    public static void SetIntParam(this TranslatedText? text, int value)
    {
        if (!text.IsAlive())
            return;
        text.IntParam1 = value;
        if (text.ParameterType is not (TranslatedText.ParamType.Int or TranslatedText.ParamType.IntInt))
            text.ParameterType = TranslatedText.ParamType.Int;
    }

    public static void SetStringParam(this TranslatedText? text, string? value)
    {
        if (!text.IsAlive())
            return;
        text.StringParam1 = value;
        text.ParameterType = TranslatedText.ParamType.String;
    }
}
