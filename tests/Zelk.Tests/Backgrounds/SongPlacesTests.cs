/*
 * Plays whole songs and judges the world by the pixels it draws. For each section of a score the
 * run goes on to its middle, a picture is taken, and the areas beside the track are averaged in a
 * colour space where distance matches what the eye sees. Neighbouring sections must differ enough,
 * and the places behind the numbers must stay dark enough for white text. A second test compares
 * the fog after a good stretch of play with the fog after three seconds without a player.
 */
using Composer;
using Zelk.Backgrounds;
using Zelk.Tests.Gameplay;

namespace Zelk.Tests.Backgrounds;

/// <summary>Each part of a song is another place.</summary>
public class SongPlacesTests
{
    /// <summary>
    /// The scores are read from the tools folder next to the content, so these tests need the
    /// source tree and not just the built game.
    /// </summary>
    private static readonly string Scores = Path.Combine(Paths.Content, "..", "tools", "Composer", "scores");

    [Theory]
    [InlineData("FirstRoad", "first-road")]
    [InlineData("PaperLanterns", "paper-lanterns")]
    [InlineData("VelvetStatic", "velvet-static")]
    [InlineData("NeonHarbour", "neon-harbour")]
    [InlineData("HoldTheLight", "hold-the-light")]
    [InlineData("GlassCarousel", "glass-carousel")]
    [InlineData("IronGarden", "iron-garden")]
    [InlineData("TwoMoons", "two-moons")]
    [InlineData("SkylarkEngine", "skylark-engine")]
    [InlineData("FollowMe", "tutorial")]
    public void Parts_are_told_apart_without_their_names(string song, string score)
    {
        var host = new TestHost(graphics: true) { DrawsAll = false };
        // Pictures are taken at a fixed 480 by 270, on which the pixel counts of the helpers rest.
        // The window has to be replaced before the world is built.
        Window.Close();
        Window.OpenOffscreen(new Int2(480, 270));
        using var world = new WorldStage(host);
        world.Stage.IsSeen = false;
        using var run = new SongRun(world.Load(song), host, framesPerSecond: 25);
        var player = new ScriptedPlayer.WithMouse(run.Rig.Host);
        var sections = ScoreReader.Read(Path.Combine(Scores, score + ".txt")).Sections;
        var seen = new List<Vector3[]>();
        for (var i = 0; i < sections.Count; i++)
        {
            // The middle lies farthest from the changes at both ends: a section from 10 to 20 s is
            // seen at 15 s. The sections must come in order of time, since the run goes on from
            // where it stopped.
            run.Run(player, until: (sections[i].Start + sections[i].End) / 2);
            world.Stage.Show(host);
            var picture = new Picture().Save($"part-{song}-{i:00}-{sections[i].Name}");
            world.Stage.IsSeen = false;
            seen.Add(LookBeside(picture));
            // White has to be read on it.
            Assert.InRange(Math.Max(GetLight(picture, 0.12f), GetLight(picture, 0.69f)), 0f, 0.35f);
            // The first section has nothing before it. Only neighbours are compared, so a place
            // may come back later in the song.
            if (i > 0) Assert.InRange(Compare(seen[i - 1], seen[i]), 9f, 100f);
        }
    }

    [Fact]
    public void Good_play_is_seen_in_the_world()
    {
        var host = new TestHost(graphics: true) { DrawsAll = false };
        using var world = new WorldStage(host);
        world.Stage.IsSeen = false;
        using var run = new SongRun(world.Load("NeonHarbour"), host);
        // Takes the first coloured note after 26 s and throws if the song has none.
        var tap = SongRun.Play.NoteData!.notes.First(static note => note.IsColoredNoteToHit && note.tick.ToSeconds() > 26).tick.ToSeconds();
        run.Run(new ScriptedPlayer.WithMouse(run.Rig.Host), until: tap + 0.1);
        var well = BackgroundActiveLayer.MainActive!.CurrentLightingSettings.fogColor;
        // Without a player the notes go by unhit, and the world has three seconds to fade.
        run.Run(null, until: tap + 3);
        var badly = BackgroundActiveLayer.MainActive!.CurrentLightingSettings.fogColor;
        // Only the blue channel is compared: 0.3 after 0.2 gives 1.5 and passes, while equal fog
        // gives 1 and fails.
        Assert.InRange(well.b / badly.b, 1.3f, 2f);
    }

    /// <summary>The world to both sides of the track, where no display stands, in a few pieces.</summary>
    private static Vector3[] LookBeside(Picture picture)
    {
        const int Size = 30;
        var pieces = new List<Vector3>();
        // At 270 pixels high the rows start at 100, 130, 160, 190 and 220; one at 250 would not
        // fit. With two columns at each edge that makes 20 pieces, in the same order for each
        // picture, so that Compare can pair them.
        for (var y = 100; y + Size <= picture.Height; y += Size)
            foreach (var x in (int[])[0, Size, picture.Width - 2 * Size, picture.Width - Size])
            {
                var sum = Vector3.Zero;
                for (var row = y; row < y + Size; row++)
                    for (var column = x; column < x + Size; column++) sum += ToLab(picture[column, row]);
                pieces.Add(sum / (Size * Size));
            }
        return [.. pieces];
    }

    /// <summary>
    /// The mean distance of paired pieces, times 100: the lower bound of 9 stands for 0.09 in the
    /// colour space. Both arrays need the same length, as Zip drops what is left over.
    /// </summary>
    private static float Compare(Vector3[] a, Vector3[] b) => a.Zip(b, Vector3.Distance).Average() * 100f;

    /// <summary>The usual light behind the numbers at one side.</summary>
    private static float GetLight(Picture picture, float left)
    {
        // Takes the median, so a few bright sparks do not count. In a picture of 480 by 270, left
        // = 0.12 covers columns 57 to 148 and rows 143 to 199. The caller's limit of 0.35 is that
        // of a plain grey of about 158.
        var lights = new List<float>();
        for (var y = (int)(picture.Height * 0.53f); y < picture.Height * 0.74f; y++)
            for (var x = (int)(picture.Width * left); x < picture.Width * (left + 0.19f); x++)
            {
                var c = Linear(picture[x, y]);
                // The weights add up to 1, so white gives 1 and black 0.
                lights.Add(Vector3.Dot(c, new Vector3(0.2126f, 0.7152f, 0.0722f)));
            }
        lights.Sort();
        return lights[lights.Count / 2];
    }

    private static Vector3 Linear(Color32 c) => new(Channel(c.r), Channel(c.g), Channel(c.b));

    /// <summary>
    /// Undoes the display curve by a plain power, near enough here: 128 becomes about 0.22, not
    /// 0.5. Light may only be summed and weighted after this.
    /// </summary>
    private static float Channel(byte value) => MathF.Pow(value / 255f, 2.2f);

    /// <summary>In which equal steps look equally far apart.</summary>
    private static Vector3 ToLab(Color32 color)
    {
        var c = Linear(color);
        // Each row of weights adds up to about 1, so for a grey l, m and s are equal. The last
        // step then leaves the lightness in X, 1 for white, and about 0 in Y and Z, which carry
        // the colour.
        var l = MathF.Cbrt(0.4122f * c.X + 0.5363f * c.Y + 0.0514f * c.Z);
        var m = MathF.Cbrt(0.2119f * c.X + 0.6807f * c.Y + 0.1074f * c.Z);
        var s = MathF.Cbrt(0.0883f * c.X + 0.2817f * c.Y + 0.63f * c.Z);
        return new Vector3(0.2105f * l + 0.7936f * m - 0.0041f * s, 1.978f * l - 2.4286f * m + 0.4506f * s,
            0.0259f * l + 0.7828f * m - 0.8087f * s);
    }
}
