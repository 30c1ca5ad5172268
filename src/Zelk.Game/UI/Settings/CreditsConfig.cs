namespace Zelk.UI;

/// <summary>Who and what the game is made of.</summary>
[StoredType("CreditsConfig")]
public sealed class CreditsConfig : DataAsset
{
    /// <summary>Moves with each edit.</summary>
    public int changeCount = 1;
    public List<Category> categories = [];

    public class Category
    {
        public TranslationReference? title;

        /// <summary>Keys of texts, or what is to be read itself.</summary>
        public List<string> names = [];

        /// <summary>Such as logos.</summary>
        public List<SceneObject> templates = [];
    }
}
