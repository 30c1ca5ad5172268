/*
 * Checks the parts of the display in play by their state rather than by pictures: judgements,
 * health, bars, placement, timing bands and marks, the song's name and memory use. The test
 * framework makes a new instance for each case, so each begins with its own host, stage and run of
 * a chart with three taps. Tests then change the play state or a setting, let some frames pass and
 * read the scene objects. Play, Hud and Settings lead to shared state, which is there once the
 * constructor has made the run.
 */
using Zelk.Chart;
using Zelk.Framework;
using Zelk.Gameplay;
using Zelk.Rendering;
using Zelk.Services;
using Zelk.Tests.Chart;
using Zelk.Tests.Gameplay;
using Zelk.UI;

namespace Zelk.Tests.Rendering;

public sealed class HudTests : IDisposable
{
    private readonly TestHost _host = new(graphics: true);
    private readonly PlayStage _stage = new() { IsSeen = false };
    private readonly SongRun _run;

    public HudTests()
    {
        _run = new SongRun(TestSongs.Chart("2500:t 3000:t 3500:t", TestSongs.Clip()), _host);
        // Stops 2.5 s before the first tap, so that no hit or miss has left a judgement yet.
        _run.Run(null, until: 0);
    }

    private static PlayState Play => SongRun.Play;

    private static DomeHud Hud => Play.Hud!;

    private static HUDPlayerSettings Settings => HUDPlayerSettings.Instance!;

    /// <summary>
    /// The run goes first, as it was made last and plays on the stage.
    /// </summary>
    public void Dispose()
    {
        _run.Dispose();
        _stage.Dispose();
    }

    [Theory]
    [InlineData(NoteTimingAccuracy.Okay, "NoteHitLate")]
    [InlineData(NoteTimingAccuracy.EarlyOkay, "NoteHitEarly")]
    [InlineData(NoteTimingAccuracy.EarlyGreat, "AccuracyGreat")]
    [InlineData(NoteTimingAccuracy.Failed, "AccuracyFailed")]
    [InlineData(NoteTimingAccuracy.PerfectPlus, "AccuracyPerfectPlus")]
    [InlineData(NoteTimingAccuracy.PerfectPlus, "AccuracyPerfect", 1)]
    public void A_judgement_shows_the_word_of_its_level(
        NoteTimingAccuracy accuracy, string word, int perfectPlusStyle = 0)
    {
        PlayerSettingsProfileStore.Instance!.PerfectPlusStyle.SetValue(perfectPlusStyle);
        Hud.AddToAccuracyLog(accuracy);
        // The text found is called Accuracy in every case; its parent carries the name of the
        // word. Single also fails if one judgement shows two words.
        Assert.Equal(word, Assert.Single(Judgements).Transform.Parent!.SceneObject.Name);
    }

    [Fact]
    public void Judgements_rise_and_the_oldest_fade()
    {
        for (var i = 0; i < 5; i++) Hud.AddToAccuracyLog(NoteTimingAccuracy.Great);
        _run.Run(null, until: _run.Time + 0.3);
        // Rounded because the places are reached by movement, and sorted because the order in
        // which the texts are found does not matter. Five judgements stand 30 apart, the oldest
        // highest.
        var heights = Judgements.Select(static j => MathF.Round(j.Transform.LocalPosition.Y)).Order();
        Assert.Equal([0f, 30f, 60f, 90f, 120f], heights);
        // All five still exist, but two have all but faded.
        Assert.Equal(3, Judgements.Count(j => j.Tint.a > 0.1f));
        _run.Run(null, until: _run.Time + 1.5);
        Assert.Empty(Judgements);

        Settings.JudgementPlacement.SetValue(0);
        Hud.AddToAccuracyLog(NoteTimingAccuracy.Great);
        Assert.Empty(Judgements);
    }

    /// <summary>
    /// The border lies between these two: 120 is still enough, 119 is low.
    /// </summary>
    [Theory]
    [InlineData(120, false)]
    [InlineData(119, true)]
    public void Little_health_is_shown(int health, bool isLow)
    {
        // The method takes the loss, not the new value: the difference leaves exactly `health`.
        Play.SubtractHealth(Play.Health - health);
        _host.Step();
        var animator = Hud.healthBar!.Get<Animator>()!;
        Assert.Equal(isLow, animator.GetBool(DomeHud.Hashes.HealthLow));
        Assert.False(animator.GetBool(DomeHud.Hashes.HealthDied));
        // The bar counts in hundreds, so 120 health fills 1.2 of it.
        Assert.Equal(new(6f, health / 100f), Hud.HealthBarResultCallback());
    }

    [Fact]
    public void Bars_drop_at_once_and_rise_slowly()
    {
        var bar = new SceneObject("Bar", typeof(MeshRenderer), typeof(SpriteMesh)).Add<DomeHudFilledBar>();
        var amount = 2f;
        bar.BarResultCallback = () => new(3f, amount);
        Assert.Equal(2f, Shown());
        amount = 1f;
        Assert.Equal(1f, Shown());
        amount = 2f;
        // One frame of a sixtieth of a second covers only a fifth of the way from 1 to 2, while
        // the drop from 2 to 1 was done in a single frame.
        Assert.Equal(1.2f, Shown(), 0.01f);

        float Shown()
        {
            _host.Step(1, 1 / 60.0);
            return bar.Get<MeshRenderer>()!.Material.GetVector(ShaderIds.Of("_Values")).X;
        }
    }

    /// <summary>
    /// Without percentage the value is an index, held within the list: -1 gives the first place and
    /// 7 the last. With it, the value leads from the first place to the second: 50 gives 10 + 0.5 *
    /// (20 - 10) = 15, and 100 gives 20.
    /// </summary>
    [Theory]
    [InlineData(-1, 10f)]
    [InlineData(1, 20f)]
    [InlineData(7, 30f)]
    [InlineData(50, 15f, true)]
    [InlineData(100, 20f, true)]
    public void Things_stand_where_a_setting_puts_them(int value, float x, bool byPercentage = false)
    {
        var element = new SceneObject("Element").Add<DomeHudLayoutElement>();
        // The setting is found by its name, so nameof keeps the two together when it is renamed.
        element.playerValue = nameof(HUDPlayerSettings.AccuracyBarPlacement);
        element.interpolateOverPercentage = byPercentage;
        element.placements = [Place(10f), Place(20f), Place(30f)];
        Settings.AccuracyBarPlacement.SetValue(value);
        element.Layout(Hud);
        Assert.Equal(x, element.Transform.LocalPosition.X, 0.001f);

        // With no place to stand, the element hides itself.
        element.placements = [];
        element.Layout(Hud);
        Assert.False(element.SceneObject.ActiveSelf);

        static Transform Place(float x) =>
            new SceneObject("Place") { Transform = { LocalPosition = new Vector3(x, 0f, 0f) } }.Transform;
    }

    [Fact]
    public void Each_window_of_time_has_its_band()
    {
        var parent = new SceneObject("Bar", typeof(RectTransform)).Transform;
        var template = new SceneObject("Band", parent, typeof(RectTransform)).RectTransform!;
        var bands = HudTimingAccuracyBar.SetupRects(template, 0.5f, layoutVertical: false);
        Assert.Equal(9, bands.Count);
        var (accuracy, widest) = bands[0];
        Assert.Equal((NoteTimingAccuracy.EarlyOkay, 0f, 0.125f), (accuracy, widest.AnchorMin.X, widest.AnchorMax.X));
        // The template itself becomes the last band, the innermost.
        Assert.Equal((NoteTimingAccuracy.PerfectPlus, template), bands[^1]);
        // A thickness of 0.5 is centred across the bar: (1 - 0.5) / 2 = 0.25, up to 0.75.
        Assert.Equal((new Vector2(0.4f, 0.25f), new Vector2(0.6f, 0.75f)), (template.AnchorMin, template.AnchorMax));
    }

    [Fact]
    public void Each_pass_through_a_part_leaves_its_marks_of_time()
    {
        Settings.AccuracyBarPlacement.SetValue(1);
        var bar = Hud.SceneObject.FindInDescendants<HudTimingAccuracyBar>(inactiveToo: true)!;
        var player = new ScriptedPlayer.WithMouse(_run.Rig);
        for (var pass = 1; pass <= 2; pass++)
        {
            _run.Run(player, until: 4);
            // And two for the average.
            Assert.Equal(3 * pass + 2, bar.Get<MeshFilter>()!.SharedMesh!.Indices.Length / 6);
            Play.ResetWithPracticeRange(default);
            // Puts the song back to before its start, so that the same three taps come again.
            _run.Start(-2);
        }
    }

    [Fact]
    public void The_song_is_named_until_a_menu_opens()
    {
        var panel = new SceneObject("Panel").Add<TrackInfoCanvasController>();
        panel.canvasGroup = new SceneObject("Group", panel.Transform).Add<CanvasGroup>();
        _run.Run(null, until: _run.Time + 0.5);
        Assert.InRange(panel.canvasGroup.Alpha, 0.6f, 1f);

        var menu = new SceneObject("Menu").Add<ZelkCanvas>();
        menu.EnablerCount = 1;
        // Half a second of frames, time enough for the panel to fade and switch itself off.
        _host.Step(30, 1 / 60.0);
        Assert.False(panel.canvasGroup.SceneObject.ActiveSelf);
    }

    [Fact]
    public void Its_steady_frames_allocate_nothing()
    {
        _stage.IsSeen = true;
        // The last tap is at 3.5 s; by now its judgement has gone and the frames are alike.
        _run.Run(null, until: 5.1);
        var shown = MeasureFrames();
        Hud.SceneObject.SetActive(false);
        // The same frames are measured with and without the display, so whatever the rest of the
        // game allocates cancels out.
        Assert.Equal(MeasureFrames(), shown);

        // Within one second, so that no clock is written anew.
        long MeasureFrames()
        {
            // Goes on to a tenth past the next full second, for example from 5.1 to 6.1, so both
            // measurements begin at the same point of a second.
            _run.Run(null, until: Math.Ceiling(_run.Time) + 0.1);
            return Allocation.OfSteady(() =>
            {
                for (var i = 0; i < 12; i++) _run.Run(null, until: _run.Time + 0.001);
            });
        }
    }

    private static List<TextRenderer> Judgements
    {
        // Searched anew at each use, so that a test sees those present at that moment.
        get
        {
            var all = new List<TextRenderer>();
            Hud.SceneObject.GetAllInDescendants(all);
            return all.FindAll(static r => r.SceneObject.Name == "Accuracy");
        }
    }
}
