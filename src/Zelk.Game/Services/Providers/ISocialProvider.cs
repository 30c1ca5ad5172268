using System.Diagnostics.CodeAnalysis;

namespace Zelk.Services;

/// <summary>Knows other players of its platform.</summary>
public interface ISocialProvider : IProvider
{
    /// <param name="handle">By which the provider knows the player.</param>
    /// <param name="callback">Called once, now or later; without a picture when there is none.</param>
    void RequestAvatar(object handle, AvatarSize size, Action<object, Texture?> callback);

    void GetDisplayNameForUser(object handle, Action<object, string> callback);

    bool GetUserHandleFromString(
        string stringifiedUserHandle, [NotNullWhen(true)] out object? handle);
}
