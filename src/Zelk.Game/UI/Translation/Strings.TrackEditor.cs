namespace Zelk.UI;

public static partial class Strings
{
    public static readonly TranslationReference TrackEditor_NotSaved = Key(nameof(TrackEditor_NotSaved));
    public static readonly TranslationReference TrackEditor_GoOnFromAutosave = Key(nameof(TrackEditor_GoOnFromAutosave));
}
