namespace Zelk.Editor;

/// <summary>Copied syllables, as they lie on the clipboard.</summary>
public sealed class SerializedLyricEventsCollection
{
    /// <summary>No song lasts a day. Times beyond it come from texts that nobody copied here.</summary>
    private static readonly TrackTick Latest = TrackTick.OneSecond * 86400;

    public List<SerializedLyricData.ClipEvent> lyricEvents = [];

    /// <summary>Reads the clipboard. Whatever else lies there gives an empty collection.</summary>
    public static SerializedLyricEventsCollection FromText(string text)
    {
        var collection = new SerializedLyricEventsCollection();
        try
        {
            ObjectJson.Overwrite(text, collection);
        }
        catch (FormatException e)
        {
            Log.Info($"The clipboard holds no syllables: {e.Message}");
        }
        collection.lyricEvents.RemoveAll(static e => e.Tick.Abs() > Latest || !Enum.IsDefined(e.type));
        return collection;
    }

    public string ToText() => ObjectJson.ToJson(this);
}
