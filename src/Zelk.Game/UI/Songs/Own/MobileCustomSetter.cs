using System.Globalization;

namespace ZuMenuPlay.TrackMenus;

/// <summary>What players need around their own songs: what they may use, where it goes, and how large it is.</summary>
public sealed class MobileCustomSetter : Behaviour
{
    private static readonly string[] Units = ["B", "KB", "MB", "GB", "TB"];

    /// <param name="accepted">Goes on with what the player was about to do.</param>
    public void ShowDisclaimerModal(Action? accepted = null) => ModalMessageDialog.Instance?.AddMessage(new ModalMessageDialog.ModalMessage
    {
        message = Strings.Customs_Disclaimer.Translation,
        affirmativeText = Strings.Okay,
        affirmativeCallback = () =>
        {
            OnDisclaimerAccepted();
            accepted?.Invoke();
        },
        cancelText = Strings.Cancel,
        cancelCallback = ModalMessageDialog.EmptyCallback,
    });

    public void OnDisclaimerAccepted() => (PlayerSettingsData.Instance?.HasSeenCustomsDisclaimer).SetValue(1);

    /// <summary>Shows where music goes.</summary>
    public void OnClick_SelectCustomsLocation() =>
        PlayerServiceManager.Instance?.GetFirstServiceOfType<CustomAudioClipLoader>()?.ShowInExplorer();

    /// <summary>In brackets, to stand behind a name.</summary>
    public static string FormatBytes(long bytes)
    {
        var amount = (decimal)bytes;
        var unit = 0;
        for (; Math.Round((float)amount / 1024f) >= 1; unit++) amount /= 1024m;
        return string.Format(CultureInfo.CurrentCulture, " ({0:n2}{1})", amount, Units[unit]);
    }
}
