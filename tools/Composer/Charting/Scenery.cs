using Zelk.Backgrounds;
using Zelk.Chart;
using Zelk.Framework;
using Zelk.Scenes;

namespace Composer.Charting;

/// <summary>
/// The world that a song is played in, such as "world Harbour neon", and the places in it to which its sections lead.
/// </summary>
public sealed class Scenery(Song song)
{
    private const double Quiet = 0.65;
    private const double Full = 0.92;

    private readonly string[]? _words = song.Header.GetValueOrDefault("world")?.Split(' ');

    public bool IsChosen => _words != null;

    public BackgroundId World => WorldPlaces.FindWorld(_words![0]) ?? throw new FormatException($"There is no world '{_words[0]}'.");

    public FacetedGroundSettingsId Colouring => WorldPlaces.FindOwn(_words![0], _words[1])
        ?? throw new FormatException($"The world {_words[0]} has no colours '{_words[1]}'.");

    /// <summary>What stands in the sky of these colours.</summary>
    public List<TrackInfo.BackgroundObjectReplacement> Landmark =>
        [new() { key = "Landmark", objectRef = WorldPlaces.FindLandmark(_words![0], _words[1]) }];

    public FacetedGroundSettingsCollection MakeColours(Recording sound) => new()
    {
        colletion =
        [
            .. song.Sections.Select(section => (Name: NameOf(section, sound), Section: section)).DistinctBy(static s => s.Name).Select(s =>
                new FacetedGroundSettingsCollection.GroundSettings { name = s.Name, groundSettings = FindPlace(s.Section, sound) }),
        ],
    };

    /// <param name="end">Of the charts, in seconds.</param>
    public FacetedGroundSettingsOverTime MakeForm(Recording sound, double end)
    {
        var form = new FacetedGroundSettingsOverTime();
        var last = "";
        foreach (var section in song.Sections)
        {
            var name = NameOf(section, sound);
            if (name == last)
                continue;
            // Light comes with the beat and goes slowly.
            var change = GetFullness(section, sound) == MusicFullness.Quiet
                ? Min(section.BarLength * 2, (section.End - section.Start) / 4) : section.BeatLength;
            form.settingsOverTime.Add(new()
            {
                name = last = name,
                Tick = section.Start.ToTrackTick(),
                TransitionLength = change.ToTrackTick(),
            });
        }
        // An entry holds until the next one: without this the last colours would be gone at once.
        form.settingsOverTime.Add(new() { name = last, Tick = end.ToTrackTick() - 1 });
        return form;
    }

    private static string NameOf(Section section, Recording sound) =>
        $"{section.Place} {GetFullness(section, sound).ToString().ToLowerInvariant()}";

    private static MusicFullness GetFullness(Section section, Recording sound)
    {
        // However it begins, this is what the parts before it lead to.
        var isGoal = section.Name.StartsWith("chorus", StringComparison.Ordinal) || section.Name.StartsWith("drop", StringComparison.Ordinal);
        if (section.Name.StartsWith("break", StringComparison.Ordinal))
            return MusicFullness.Quiet;
        var fullness = sound.FullnessOf(section);
        return isGoal || fullness > Full ? MusicFullness.Full : fullness < Quiet ? MusicFullness.Quiet : MusicFullness.Calm;
    }

    private FacetedGroundSettingsId FindPlace(Section section, Recording sound) =>
        WorldPlaces.FindPlace(_words![0], section.Place ?? "", GetFullness(section, sound))
            ?? throw new FormatException($"Section {section.Name} leads to '{section.Place}', which is no place in the world {_words[0]}.");
}
