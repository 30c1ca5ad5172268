namespace Zelk.Editor;

/// <summary>A row of the panels beside the track: a text, and what is to be said about it.</summary>
public abstract class EditorPanelRow : UIBehaviour
{
    public SdfText? headingText, valueText;

    [NotStored] private TranslatedText? _headingTranslation;
    [NotStored] private bool _isSpacing;

    public TranslatedText? HeadingTranslation => _headingTranslation ??= headingText.Alive()?.SceneObject.GetOrAdd<TranslatedText>();

    /// <summary>It says nothing, and only keeps others apart.</summary>
    public bool IsSpacing
    {
        get => _isSpacing;
        set
        {
            if (Utils.UpdateValue(ref _isSpacing, value)) LayoutRebuilder.MarkForRebuild(RectTransform);
        }
    }

    protected static void SetText(SdfText? label, string text)
    {
        if (label.IsAlive() && label.Text != text) label.Text = text;
    }
}
