/*
 * Looks for things on the play display that get in each other's way, in five window shapes. A song
 * with long title and lyrics is played to a busy moment; then, for two languages and two layouts,
 * twelve sets of choices are applied in turn and the places of all things are collected in
 * ShownPlaces. FindFaults compares them after each round of twelve. The song keeps running
 * meanwhile, so the chart and the lyrics from SungClip must last longer than the checks.
 */
using Zelk.Framework;
using Zelk.Gameplay;
using Zelk.Services;
using Zelk.Tests.Backgrounds;
using Zelk.Tests.Chart;
using Zelk.Tests.Gameplay;
using Zelk.UI;
using ZuMenuPlay;

namespace Zelk.Tests.Rendering;

public class DisplayRoomTests
{
    private const string World = "6f1c2a90e3b74d51a8c0b1d2e3f40001";

    /// <summary>Every choice that moves something, with every other one.</summary>
    [Theory]
    [InlineData(1280, 720)]
    [InlineData(1680, 720)]
    [InlineData(800, 600)]
    [InlineData(720, 720)]
    [InlineData(720, 1280)]
    public void Everything_can_be_read_whatever_the_player_chooses(int width, int height)
    {
        var host = new TestHost(graphics: true) { DrawsAll = false };
        Window.Close();
        // The window gets its shape before the world and the run are built, so that they start out
        // with it.
        Window.OpenOffscreen(new Int2(width, height));
        BuildCondition.CheckNewBuildFlags();
        using var world = new WorldStage(host);
        world.Stage.IsSeen = false;
        using var run = new SongRun(world.Prepare(TestSongs.Chart("1000:t 1500:tr 2000:t 9000:t", SungClip()), World), host);
        var song = SongRun.Play.TrackDataSetup!.TrackDataSegments[0].GetTrackInfoMetadata()!;
        (song.title, song.artistName) = ("The Long Way Round the Harbour", "Somebody and the Others");
        // The song panel is taken out of the play menu by itself, to be measured without the rest
        // of that menu.
        var panel = SceneObject.Instantiate(ContentStore.Load<SceneObject>("menus", "Play")!.Transform.FindChild("Song panel")!.SceneObject);
        run.Run(new ScriptedPlayer.WithMouse(run.Rig.Host), until: 2.2);
        GlyphAtlas.FinishNow();
        world.Stage.Show(host);
        Picture.Keep($"display-{width}x{height}");
        // The world was needed for the picture only; the many steps below go without drawing it.
        world.Stage.IsSeen = false;

        var words = new List<BackgroundLyricLineDisplay>();
        BackgroundActiveLayer.MainActive!.SceneObject.GetAllInDescendants(words);
        // The lyrics are shown in two lines. Were they missing, the loop below would measure no
        // words and pass for nothing.
        Assert.Equal(2, words.Count);
        var faults = new List<string>();
        var settings = HUDPlayerSettings.Instance!;
        // The second language comes together with the nearer camera, which keeps the number of
        // rounds at four.
        foreach (var (language, nearer) in ((SupportedLanguage, int)[])[(SupportedLanguage.English, 0), (SupportedLanguage.Russian, 80)])
            for (var layout = 0; layout < 2; layout++)
            {
                TranslationSystem.CurrentLanguage = language;
                TranslationSystem.IncreaseGenerationId();
                GraphicsSettingsDataStore.Instance!.GameplayCameraZoom!.Value = nearer;
                settings.HudLayout!.SetValue(layout);
                // Each thing has its own choices, which move nothing else: every place of one is compared with all of another.
                var shown = new ShownPlaces();
                // Remainders walk through the choices side by side. Choice 7 gives distance 100, 1
                // for track info and both bars, combo style 1 + 3 % 2 = 2, judgement place 1 and a
                // log of 5. Twelve is the first count that shows all six judgement places with
                // both log lengths.
                for (var choice = 0; choice < 12; choice++)
                {
                    settings.HudDistance!.SetValue(choice % 2 * 100);
                    settings.HudTrackInfo!.SetValue(choice % 3);
                    settings.TrackTimeBarPlacement!.SetValue(choice % 3);
                    settings.AccuracyBarPlacement!.SetValue(choice % 3);
                    settings.FullComboIndicatorStyle!.SetValue(1 + choice / 2 % 2);
                    settings.JudgementPlacement!.SetValue(choice % 6);
                    settings.JudgementLogCount!.SetValue(choice / 6 * 5);
                    // A little of the song and two steps have to pass before the new choices show
                    // in the places measured. All 48 together take about one second of the song.
                    run.Run(null, until: run.Time + 0.02);
                    host.Step(2);
                    shown.AddDisplay();
                    // In place of the title in the display.
                    if (choice % 3 == 1) shown.AddCanvas("Title", panel.Transform);
                    for (var i = 0; i < words.Count; i++) shown.AddWorld($"Words {i}", words[i].textRenderer!);
                }
                // Faults are gathered over all rounds, so one failing run names them all.
                faults.AddRange(shown.FindFaults().Select(fault => $"{language}, layout {layout}: {fault}"));
            }
        Assert.True(faults.Count == 0, $"{faults.Count} faults\n" + string.Join('\n', faults));
    }

    private static ClipInfo SungClip()
    {
        var clip = TestSongs.Clip();
        clip.lyrics = new SerializedLyricData { fullLyricsString = "Streets are sleep- ing@lamps are low and all the windows wait" };
        // Twelve events for the twelve pieces of text, where "sleep-" and "ing" count as two.
        // Piece 0 is sung from 1000 to 1300 ms and the last from 4300 to 4600, each ending as the
        // next begins.
        for (var word = 0; word < 12; word++)
        {
            clip.lyrics.events.Add(new()
            {
                Tick = TrackTick.FromMilliseconds(1000 + word * 300),
                type = SerializedLyricData.ClipEvent.EventType.Syllable
            });
            clip.lyrics.events.Add(new()
            {
                Tick = TrackTick.FromMilliseconds(1300 + word * 300),
                type = SerializedLyricData.ClipEvent.EventType.SyllableEnd
            });
        }
        return clip;
    }
}
