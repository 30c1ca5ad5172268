/*
 * Puts the static NotificationSystemGUI behind INotificationSystem and passes text, duration and
 * duplicate flag on unchanged.
 */
namespace Zelk.Framework;

/// <summary>Shows short notices to the player.</summary>
public sealed class NotificationSystemZelk : GameSystemNoSetting, INotificationSystem
{
    public void AddMessage(string message, float timeAlive, bool forceExtraMessageIfDuplicate) =>
        NotificationSystemGUI.AddMessage(message, timeAlive, forceExtraMessageIfDuplicate);
}
