namespace Zelk.UI;

/// <summary>Short notices that go by themselves.</summary>
public static class NotificationSystemGUI
{
    public static void AddMessage(string message, float timeAlive, bool forceExtraMessageIfDuplicate) => Log.Info(message);
}
