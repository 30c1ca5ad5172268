namespace Zelk.Framework;

public interface INotificationSystem
{
    /// <param name="timeAlive">In seconds.</param>
    /// <param name="forceExtraMessageIfDuplicate">Shows it again although the same text stands there.</param>
    void AddMessage(string message, float timeAlive, bool forceExtraMessageIfDuplicate);
}
