namespace Zelk.UI;

/// <summary>A click opens a page in the player's browser.</summary>
public class LinkToWebsite : Behaviour, IPointerClickHandler
{
    public string? urlToLink;

    /// <summary>Outside of the game, where the platform has a browser of its own.</summary>
    public bool preferExternal;
    public Graphic? clickableObject;

    /// <summary>What leads nowhere can't be clicked.</summary>
    public bool disableIfLinkIsEmpty = true;

    public void OnPointerClick(PointerEventData eventData) => PlayerServiceManager.Instance?.OpenURL(urlToLink ?? "", preferExternal);

    protected override void OnUpdate()
    {
        if (disableIfLinkIsEmpty && clickableObject.IsAlive())
            clickableObject.Enabled = urlToLink.IsNotNullOrEmpty();
    }
}
