namespace Zelk.Chart;

/// <summary>
/// The words of a clip and when each is sung. In the text, "@" parts lines, "-" at the end of a word joins it to the
/// next one, and "=" joins it with a hyphen that is shown.
/// </summary>
public partial class SerializedLyricData : IStoredCallbacks
{
    public List<ClipEvent> events = [];
    public string fullLyricsString = "";
}
