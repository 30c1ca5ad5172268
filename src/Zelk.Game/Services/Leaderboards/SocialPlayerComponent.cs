/*
 * Works out whose picture to show, asks the platform's provider for it, and puts it on a RawImage,
 * a SlantedRectangle or both. The setters mark the component dirty, and UpdateIfNeeded, which also
 * runs on each update, acts when the id has changed or the mark is set. A handle given to
 * SetUserHandle goes before one found from the id.
 */
namespace Zelk.Services;

/// <summary>Shows the picture of a player as their platform knows them.</summary>
public sealed class SocialPlayerComponent : Behaviour
{
    public bool setPlayerIdToCurrentPlayer;
    public AvatarSize avatarSize = AvatarSize.Large;
    public RawImage? rawImage;
    public SlantedRectangle? rectangle;

    [Stored] private string? playerId;
    /// <summary>
    /// True at the start, or a null id would equal lastPlayerId and the first pass would do
    /// nothing.
    /// </summary>
    [NotStored] private bool isDirty = true;
    [NotStored] private string? lastPlayerId;
    [NotStored] private object? userHandle, userHandleOverride;

    public static ISocialProvider? Provider => PlayerServiceManager.Instance?.GetPreferredServiceProvider<ISocialProvider>();

    public string? PlayerId
    {
        get => playerId;
        set
        {
            if (playerId == value) return;
            playerId = value;
            Change();
        }
    }

    public void SetUserHandle(object? handle)
    {
        if (Equals(userHandleOverride, handle)) return;
        userHandleOverride = handle;
        Change();
    }

    public void UpdateIfNeeded()
    {
        // Without a provider the mark stays, so a later frame tries again.
        if (Provider is not { } provider) return;
        var id = playerId.IsNullOrEmpty() && setPlayerIdToCurrentPlayer ? provider.GetUserUID() : playerId;
        if (id == lastPlayerId && !isDirty) return;
        (isDirty, lastPlayerId) = (false, id);
        userHandle = userHandleOverride;
        if (userHandle == null && id.IsNotNullOrEmpty() && provider.GetUserHandleFromString(id!, out var found)) userHandle = found;
        // Emptied before the request, so the old picture does not stand for a new player and a
        // fast answer is not wiped.
        SetImage(null);
        if (userHandle != null)
            provider.RequestAvatar(userHandle, avatarSize, (handle, picture) =>
            {
                // The row may show somebody else by now.
                if (Equals(handle, userHandle)) SetImage(picture);
            });
    }

    public void SetImage(Texture? texture)
    {
        if (rawImage.IsAlive())
        {
            rawImage.Texture = texture;
            rawImage.Enabled = texture.IsAlive();
        }
        if (!rectangle.IsAlive()) return;
        rectangle.Texture = texture;
        rectangle.Enabled = texture.IsAlive();
    }

    protected override void OnCreated()
    {
        rawImage = rawImage.Alive() ?? SceneObject.Get<RawImage>();
        rectangle = rectangle.Alive() ?? SceneObject.Get<SlantedRectangle>();
        SetImage(null);
    }

    protected override void OnEnable() => UpdateIfNeeded();

    protected override void OnUpdate() => UpdateIfNeeded();

    private void Change()
    {
        isDirty = true;
        // An inactive component keeps the mark until OnEnable.
        if (IsActiveAndEnabled) UpdateIfNeeded();
    }
}
