namespace Zelk.UI;

/// <summary>Shows how notes of one kind went.</summary>
public abstract class ExtendedStatAbstractDisplay : Behaviour
{
    /// <summary>The name of a field of <see cref="PlayStateStats"/>.</summary>
    public string statName = "";
    public TranslatedText? label;

    /// <summary>What is shown now.</summary>
    [field: NotStored] public string activeStatName { get; private set; } = "";

    public virtual void SetupStat(in PlayStateStats stats, string statName)
    {
        activeStatName = statName;
        label.SetTranslationKey("NoteType_" + statName);
    }
}
