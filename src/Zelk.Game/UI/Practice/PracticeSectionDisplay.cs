namespace Zelk.UI;

/// <summary>Says when a part of the song begins, and how much of its score can still be reached.</summary>
public sealed class PracticeSectionDisplay : Behaviour
{
    /// <summary>Minutes and seconds.</summary>
    public TranslatedText? timeDisplay;
    public TranslatedText? currentPercentage, bestPercentage;

    [NotStored] internal int usedOnFrame = -1;

    public RectTransform RectTransform => (RectTransform)Transform;
}
