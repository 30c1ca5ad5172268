namespace Zelk.Editor;

internal static class ButtonExtensions
{
    /// <summary>What the button does for its owner. Others may listen to it as well.</summary>
    /// <param name="registered">What it did until now.</param>
    public static void SetOnlyAction(this Button? button, ref Action? registered, Action action)
    {
        if (!button.IsAlive() || registered == action) return;
        if (registered != null) button.Clicked.Remove(registered);
        button.Clicked.Add(action);
        registered = action;
    }
}
