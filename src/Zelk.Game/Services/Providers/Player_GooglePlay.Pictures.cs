/*
 * Answers requests for players' names and pictures from the platform's player objects. A picture
 * that is already there is handed over within the call; otherwise the request waits in a list,
 * which each update of the service goes through.
 */
using System.Diagnostics.CodeAnalysis;

namespace Zelk.Services;

/// <summary>Names and pictures of players.</summary>
public sealed partial class Player_GooglePlay
{
    private readonly List<LoadingImage> loadingImageRequests = [];

    private readonly record struct LoadingImage(IPlatformPlayer Profile, Action<object, Texture?> Callback);

    public void RequestAvatar(object handle, AvatarSize size, Action<object, Texture?> callback)
    {
        if (handle is not IPlatformPlayer { AvatarAddress: not "" } profile) callback(handle, null);
        else if (profile.Avatar is { } picture) callback(handle, picture);
        else loadingImageRequests.Add(new LoadingImage(profile, callback));
    }

    public void GetDisplayNameForUser(object handle, Action<object, string> callback)
    {
        if (handle is IPlatformPlayer { DisplayName: { Length: > 0 } name }) callback(handle, name);
    }

    public bool GetUserHandleFromString(string stringifiedUserHandle, [NotNullWhen(true)] out object? handle)
    {
        // Only the signed-in player's own id leads to a handle.
        handle = stringifiedUserHandle == GetUserUID() ? LocalPlayer : null;
        return handle != null;
    }

    private void SendLoadedImageRequest()
    {
        // Runs backwards so that removing an entry does not move those still to be visited. The
        // entry is gone before its callback runs, and a new request made by the callback lands at
        // the end, out of the loop's way.
        for (var i = loadingImageRequests.Count - 1; i >= 0; i--)
        {
            var (profile, callback) = loadingImageRequests[i];
            if (profile.Avatar is not { } picture) continue;
            loadingImageRequests.RemoveAt(i);
            callback(profile, picture);
        }
    }
}
