using Composer;
using Zelk.Tests.Gameplay;

namespace Zelk.Tests.Backgrounds;

/// <summary>Each part of a song is another place.</summary>
public class SongPlacesTests
{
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
        var host = new TestHost(graphics: true);
        Window.Close();
        Window.OpenOffscreen(new Int2(480, 270));
        using var world = new WorldStage(host);
        world.Stage.IsSeen = false;
        using var run = new SongRun(world.Load(song), host);
        var player = new ScriptedPlayer.WithMouse(run.Rig.Host);
        var sections = ScoreReader.Read(Path.Combine(Scores, score + ".txt")).Sections;
        for (var i = 0; i < sections.Count; i++)
        {
            run.Run(player, until: (sections[i].Start + sections[i].End) / 2);
            world.Stage.Show(host);
            new Picture().Save($"part-{song}-{i:00}-{sections[i].Name}");
            world.Stage.IsSeen = false;
        }
    }
}
