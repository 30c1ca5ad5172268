using System.Security.Cryptography;
using System.Text;
using Zelk.Backgrounds;
using Zelk.Chart;

namespace Composer.Charting;

/// <summary>
/// The world that a song is played in, and how its colours follow the form: "world Harbour neon" is darker where the
/// music is quiet, and full of light where it is full.
/// </summary>
public sealed class Scenery(Song song)
{
    private const double Quiet = 0.5;
    private const double Full = 0.84;

    private static readonly Dictionary<string, string> Worlds = new()
    {
        ["Harbour"] = "6f1c2a90e3b74d51a8c0b1d2e3f40001",
        ["Canyon"] = "6f1c2a90e3b74d51a8c0b1d2e3f40002",
        ["Reef"] = "6f1c2a90e3b74d51a8c0b1d2e3f40003",
        ["Orbit"] = "6f1c2a90e3b74d51a8c0b1d2e3f40004",
    };

    private readonly string[]? _words = song.Header.GetValueOrDefault("world")?.Split(' ');

    public bool IsChosen => _words != null;

    public BackgroundId World => new(Worlds[_words![0]]);

    public FacetedGroundSettingsId Colouring => Named($"{_words![0]} {_words[1]}");

    /// <summary>What stands in the sky of these colours.</summary>
    public List<TrackInfo.BackgroundObjectReplacement> Landmark =>
    [
        new() { key = "Landmark", objectRef = new() { m_guid = Guid($"world {_words![0]} {_words[1]} landmark") } },
    ];

    public FacetedGroundSettingsCollection MakeColours() => new()
    {
        colletion =
        [
            new() { name = "calm", groundSettings = Colouring },
            new() { name = "quiet", groundSettings = Named($"{_words![0]} {_words[1]} dark") },
            new() { name = "full", groundSettings = Named($"{_words![0]} {_words[1]} light") },
        ],
    };

    /// <param name="end">Of the charts, in seconds.</param>
    public FacetedGroundSettingsOverTime MakeForm(double end)
    {
        var form = new FacetedGroundSettingsOverTime();
        var most = song.Sections.Max(s => Ride.Fullness(song, s));
        var last = "";
        foreach (var section in song.Sections)
        {
            var fullness = Ride.Fullness(song, section) / most;
            // However it begins, a chorus is what the verses before it lead to.
            var isChorus = section.Name.StartsWith("chorus", StringComparison.Ordinal);
            var name = isChorus || fullness > Full ? "full" : fullness < Quiet ? "quiet" : "calm";
            if (name == last)
                continue;
            // Light comes with the beat and goes slowly.
            var change = name == "quiet" ? section.BarLength * 2 : section.BeatLength;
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

    private static FacetedGroundSettingsId Named(string colouring) =>
        new(Guid("colouring " + colouring));

    private static string Guid(string name) => Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(name)));
}
