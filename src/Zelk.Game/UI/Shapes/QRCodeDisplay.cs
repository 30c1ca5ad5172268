namespace Zelk.UI;

/// <summary>Shows a link as a code for phones.</summary>
public class QRCodeDisplay : Behaviour
{
    public string? Payload { get; set; }
}
