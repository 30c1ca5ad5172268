/*
 * Renders each section of a score to a normalised Ogg file with a small guid file beside it, then
 * rewrites the game's sound settings to point at these files. Write renders everything first, and
 * Render collects one settings entry per sound in _effects. Write then empties that dictionary
 * step by step: settings fields, multiplier sounds, ranks, and whatever is left as named sounds.
 * The order matters, because the last step takes all that remains.
 */
using System.Text.Json;
using System.Text.Json.Nodes;
using Composer.Charting;
using Zelk.Playback;

namespace Composer.Effects;

/// <summary>
/// Plays the sections of a score one by one into sound files, and tells the game's sound settings which is for what. Each
/// is named after the field that it fills; ".2" is another take, and ranks have a sound of their own.
/// </summary>
public sealed class SoundFiles(string score, string content)
{
    private const double Peak = -3;
    /// <summary>
    /// A share of the sound's own peak, about 54 dB below it.
    /// </summary>
    private const float Silence = 0.002f;

    /// <summary>
    /// By section name. An entry leaves when it is placed, as a JSON node can have only one parent.
    /// </summary>
    private readonly Dictionary<string, JsonObject> _effects = [];

    public void Write()
    {
        foreach (var name in ScoreReader.SectionsOf(score))
            Render(name);
        var path = Path.Combine(content, "settings", "SoundEffectAssetsSystem.json");
        var file = JsonNode.Parse(File.ReadAllText(path))!;
        var data = file["data"]!.AsObject();
        foreach (var field in typeof(SoundEffectAssets).GetFields().Where(static f =>
            f.FieldType == typeof(SoundEffect)))
        {
            // A field without a section keeps the value that the settings already had.
            if (_effects.Remove(field.Name, out var effect))
                data[field.Name] = effect;
            else
                Console.WriteLine($"  {field.Name} has no sound");
        }
        data["multiplierIncreaseSounds"] =
            new JsonArray([.. Take("multiplierIncreaseSounds").Select(static e => e.Effect)]);
        // All ten names must be there, rankD to rankS and the same with ".achieved". A missing one
        // throws before the settings are written, though the sound files are already replaced by
        // then.
        var ranks = Take("rank").ToDictionary(static e => e.Name, static e => e.Effect);
        data["levelCompleteRankSounds"] = new JsonArray([.. "DCBAS".Select(rank => new JsonObject
        {
            ["ranks"] = new JsonArray(rank.ToString()),
            ["sound"] = ranks[$"rank{rank}"],
            ["achievedSound"] = ranks[$"rank{rank}.achieved"],
        })]);
        // The empty start matches every name, so this has to come after the other steps.
        data["namedSounds"] = new JsonArray([.. Take("").Select(static e =>
            new JsonObject { ["name"] = e.Name, ["sound"] = e.Effect })]);
        File.WriteAllText(path, file.ToJsonString(new JsonSerializerOptions { WriteIndented = true, NewLine = "\n" })
            + "\n");
    }

    private List<(string Name, JsonNode Effect)> Take(string start)
    {
        // A list of its own, so that the entries can still be returned once they are out of the
        // dictionary.
        var found = _effects.Where(e => e.Key.StartsWith(start, StringComparison.Ordinal)).ToList();
        found.ForEach(e => _effects.Remove(e.Key));
        return found.ConvertAll(static e => (e.Key, (JsonNode)e.Value));
    }

    private void Render(string name)
    {
        var song = ScoreReader.Read(score, name);
        var settings = song.Sections[0].Sound;
        // A loop is as long as the song; anything else is trimmed, at 9 seconds unless the section
        // says otherwise.
        var sound = settings["loop", 0] > 0 ? Mixer.Loop(Mixer.Mix(song), StereoBuffer.Frames(song.End), 0)
            : Cut(Mixer.Mix(song), settings["length", 9]);
        // Done after the trimming, so that the peak is that of what is kept: -3 dB is a factor of
        // about 0.708, divided by the measured peak.
        sound.Scale((float)(Pow(10, Peak / 20) / Loudness.TruePeak(sound)));
        OggFile.Write(Path.Combine(content, "sounds", name + ".ogg"), sound, 0.5f, Noise.Seed(name));
        var guid = SongFiles.Guid("sounds/" + name);
        File.WriteAllText(Path.Combine(content, "sounds", name + ".ogg.json"), $"{{ \"guid\": \"{guid}\" }}\n");
        Console.WriteLine($"  {name}: {(double)sound.Length / StereoBuffer.Rate:0.00} s");

        var clip = new JsonObject { ["guid"] = guid };
        var dot = name.IndexOf('.');
        // "hit.2" to "hit.9" become further clips of "hit" if that was rendered before, and take
        // over its volume and group. "rankS.achieved" stays a sound of its own, because 'a' comes
        // after '9'.
        if (dot > 0 && name[dot + 1] > '1' && name[dot + 1] <= '9' && _effects.TryGetValue(name[..dot], out var first))
        {
            first["clips"]!.AsArray().Add(clip);
            return;
        }
        _effects[name] = new JsonObject
        {
            ["volume"] = settings["volume", 0.5],
            ["mixerGroupType"] = (int)Enum.Parse<AudioMixerGroupType>(settings["group", "Sfx"]),
            ["clips"] = new JsonArray(clip),
        };
        settings.Check(name);
    }

    /// <summary>Up to its end or to where it can't be heard any more.</summary>
    private static StereoBuffer Cut(StereoBuffer sound, double seconds)
    {
        var peak = Max(sound.Left.Max(Abs), sound.Right.Max(Abs));
        var end = Min(sound.Length, StereoBuffer.Frames(seconds));
        // Both sides are measured against one peak and end together. At least one sample stays,
        // and a wholly silent sound isn't trimmed here, since 0 < 0 is false.
        while (end > 1 && Max(Abs(sound.Left[end - 1]), Abs(sound.Right[end - 1])) < peak * Silence)
            end--;
        var cut = sound.Cut(0, end);
        // At most half of what is left, so a very short sound keeps its start. The loop runs
        // backwards from the end: the last sample is multiplied by 0, the ones before it by ever
        // more.
        var fade = Min(end / 2, StereoBuffer.Frames(0.03));
        for (var i = 0; i < fade; i++)
        {
            cut.Left[end - 1 - i] *= (float)i / fade;
            cut.Right[end - 1 - i] *= (float)i / fade;
        }
        return cut;
    }
}
