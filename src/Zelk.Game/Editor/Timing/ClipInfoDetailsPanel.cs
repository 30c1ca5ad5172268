namespace Zelk.Editor;

/// <summary>One page of the details in song timing. One of them is open at a time.</summary>
public sealed class ClipInfoDetailsPanel : Behaviour
{
    /// <summary>Stands over the page while it is open.</summary>
    public TranslationReference? headingTranslation;

    public RectTransform RectTransform => SceneObject.RectTransform!;
}
