namespace Zelk.UI;

/// <summary>
/// Shows a translated text in the text component beside it, with up to three values in it. It writes only when what it
/// shows would be another text, once at the end of the frame's updates.
/// </summary>
public partial class TranslatedText : Behaviour
{
    /// <summary>How the parameters are used.</summary>
    public enum ParamType
    {
        None = 0,
        Int = 1,
        IntInt = 2,
        String = 3,

        /// <summary>The first number is a length of time in seconds.</summary>
        TimeSpanSeconds = 4,
    }

    /// <summary>Everything that decides about the text.</summary>
    public readonly record struct TextValues(
        string? Translation, int IntParam1, int IntParam2, string? StringParam1, string? TextToAppend, ParamType ParamType,
        int TranslationSystemGenerationId);

    [Stored] private SdfText? text;
    [Stored] private int intParam1, intParam2;
    [Stored] private string? stringParam1, textToAppend;
    [Stored] private ParamType paramType;
    [Stored] private TranslationReference? translation;

    private TextValues? _renderingTextValues;
    private bool _isInNeedsUpdateList;

    /// <summary>The key. One that no table has empties the text, and is an error.</summary>
    public string? Translation
    {
        get => translation?.Key;
        set
        {
            if (!TrySetTranslation(value)) Log.Error($"No table has the text {value}.");
        }
    }

    public TranslationReference? TranslationReference { get => translation; set => Translation = value?.Key; }

    public int IntParam1 { get => intParam1; set => UpdateAfter(Utils.UpdateValue(ref intParam1, value)); }

    public int IntParam2 { get => intParam2; set => UpdateAfter(Utils.UpdateValue(ref intParam2, value)); }

    public string? StringParam1 { get => stringParam1; set => UpdateAfter(Utils.UpdateClass(ref stringParam1, value)); }

    /// <summary>Stands behind the translated text as it is.</summary>
    public string? TextToAppend { get => textToAppend; set => UpdateAfter(Utils.UpdateClass(ref textToAppend, value)); }

    public ParamType ParameterType { get => paramType; set => UpdateAfter(Utils.UpdateStruct(ref paramType, value)); }

    public SdfText? TextComponent { get => text; set => UpdateAfter(Utils.SetIfDifferent(ref text, value)); }

    public TextValues DesiredTextValue => new(
        Translation, intParam1, intParam2, stringParam1, textToAppend, paramType, TranslationSystem.GenerationId);

    /// <summary>For what may be a key.</summary>
    /// <returns>Whether it can be shown; an empty one can.</returns>
    public bool TrySetTranslation(string? key)
    {
        UpdateAfter(UI.TranslationReference.SetTranslationOrEmpty(ref translation, key));
        return Translation.ThisOrEmpty() == key.ThisOrEmpty();
    }

    /// <summary>Shows what it should show by now.</summary>
    public void ChangeText()
    {
        if (!text.IsAlive())
            return;
        var desired = DesiredTextValue;
        if (_renderingTextValues == desired)
            return;
        _renderingTextValues = desired;
        var output = MakeText();
        if (textToAppend.IsNotNullOrEmpty())
            output += textToAppend;
        text.Text = output;
    }

    protected override void OnCreated()
    {
        text ??= Get<SdfText>();
        if (text == null)
            Destroy(this);
    }

    protected override void OnStart() => ChangeText();

    private void UpdateAfter(bool change)
    {
        if (change) RegisterForUpdate();
    }

    private string MakeText() => translation == null ? "" : paramType switch
    {
        ParamType.Int => translation.FormattedWithInt(intParam1),
        ParamType.IntInt => translation.FormattedWithInt(intParam1, intParam2),
        ParamType.String => translation.Formated(stringParam1),
        ParamType.TimeSpanSeconds => translation.Formated(Strings.GetFormattedTimeSpan(TimeSpan.FromSeconds(intParam1))),
        _ => translation.Translation,
    };
}
