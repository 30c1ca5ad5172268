namespace Zelk.UI;

/// <summary>One short notice on the screen.</summary>
public sealed class NotificationMessage : Behaviour
{
    /// <summary>Moved to its place among the others.</summary>
    public RectTransform? backingMessageTransform;
    public SdfText? notificationText;
    public CanvasGroup? canvasGroup;

    /// <summary>Flashes when the notice comes.</summary>
    public Graphic? backingImage;

    [NotStored] public float startLifeSpan = 5f, remainingLifeSpan;
}
