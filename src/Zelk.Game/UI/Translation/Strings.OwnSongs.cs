/*
 * Declares the texts about the player's own songs and packs. Key receives the field's own name
 * through nameof, so renaming a field also changes the key under which its translation is looked
 * up. As the fields are public and static, ChoosableTranslationKeys lists them too, without
 * further registration.
 */
namespace Zelk.UI;

public static partial class Strings
{
    /// <summary>
    /// Key depends on nothing but its argument, so the order of these initializers does not matter.
    /// </summary>
    public static readonly TranslationReference Own_NewTitle = Key(nameof(Own_NewTitle));
    public static readonly TranslationReference Own_Unreadable = Key(nameof(Own_Unreadable));
    public static readonly TranslationReference Own_NotCopied = Key(nameof(Own_NotCopied));
    public static readonly TranslationReference Packs_Unusable = Key(nameof(Packs_Unusable));
    public static readonly TranslationReference Packs_Packed = Key(nameof(Packs_Packed));
    public static readonly TranslationReference Packs_SameName = Key(nameof(Packs_SameName));
    public static readonly TranslationReference Packs_NotDescribed = Key(nameof(Packs_NotDescribed));
    public static readonly TranslationReference Packs_Strange = Key(nameof(Packs_Strange));
    public static readonly TranslationReference Packs_SameGuid = Key(nameof(Packs_SameGuid));
    public static readonly TranslationReference Packs_Coming = Key(nameof(Packs_Coming));
    public static readonly TranslationReference Packs_NotFetched = Key(nameof(Packs_NotFetched));
    public static readonly TranslationReference Own_MusicMissing = Key(nameof(Own_MusicMissing));
    public static readonly TranslationReference Own_NotDeleted = Key(nameof(Own_NotDeleted));
    public static readonly TranslationReference Customs_Disclaimer = Key(nameof(Customs_Disclaimer));
}
