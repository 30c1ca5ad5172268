using System.Text.Json;

namespace Composer;

/// <summary>What sounds when, so that charts follow the music and not the other way round.</summary>
public static class OnsetList
{
    public static void Write(string path, Song song)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        using var file = File.Create(path);
        using var json = new Utf8JsonWriter(file, new JsonWriterOptions { Indented = true, NewLine = "\n" });
        json.WriteStartObject();
        json.WriteString("title", song.Header["title"]);
        json.WriteString("clip", song.Header["guid"]);
        json.WriteStartArray("sections");
        foreach (var s in song.Sections)
        {
            json.WriteStartObject();
            json.WriteString("name", s.Name);
            json.WriteNumber("bar", s.StartBar);
            json.WriteNumber("bars", s.Bars);
            json.WriteNumber("start", Round(s.Start, 6));
            json.WriteNumber("beatLength", Round(s.StepLength * s.BeatSteps, 9));
            json.WriteNumber("beatsPerBar", s.BarSteps / s.BeatSteps);
            json.WriteEndObject();
        }
        json.WriteEndArray();
        json.WriteStartObject("tracks");
        foreach (var track in song.Tracks)
        {
            // One note a line, "seconds length pitch velocity": easy to read, small in a difference.
            json.WriteStartArray(track.Name);
            foreach (var n in track.Notes)
                json.WriteStringValue($"{n.Time:0.0000} {n.Length:0.000} {n.Pitch:0} {n.Velocity:0.00}");
            json.WriteEndArray();
        }
        json.WriteEndObject();
        json.WriteEndObject();
    }
}
