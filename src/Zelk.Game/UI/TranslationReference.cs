namespace Zelk.UI;

/// <summary>A text that follows the player's language, held by its key.</summary>
public class TranslationReference
{
    [Stored] private string key = "";

    public TranslationReference()
    {
    }

    public TranslationReference(string key) => this.key = key;

    public string Key => key;
}
