using System.Diagnostics;

namespace Brenko.Utility;

/// <summary>What opens a web address; tests put a recorder here.</summary>
public static class UrlOpener
{
    static UrlOpener() => StaticState.OnReset(static () => Current = OpenInBrowser);

    public static Action<Uri> Current { get; set; } = OpenInBrowser;

    // This hands the address to the desktop as one argument: no shell reads it, whatever the property is called.
    private static void OpenInBrowser(Uri address) =>
        Process.Start(new ProcessStartInfo(address.AbsoluteUri) { UseShellExecute = true })?.Dispose();
}
