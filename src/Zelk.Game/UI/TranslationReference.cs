namespace Zelk.UI;

/// <summary>A text that follows the player's language, held by its key.</summary>
public class TranslationReference
{
    public static readonly TranslationReference Empty = new();

    [Stored] private string key = "";

    public TranslationReference()
    {
    }

    public TranslationReference(string key) => this.key = key;

    public string Key => key;

    /// <summary>The text in the player's language. Without translations it is the key.</summary>
    public string Translation => key;
}
