/*
 * Checks the results panel that shows a share for each kind of note and a detailed timing display
 * that follows the selection. The test builds the displays under one panel and names them after
 * the parts of the record they show. It then fills a record, passes it to ExtendedStats.Setup, and
 * selects and deselects displays to see which part the timing display presents.
 */
using Zelk.Gameplay;
using Zelk.Scenes;
using Zelk.Tests.Gameplay;
using Zelk.UI;

namespace Zelk.Tests.UI;

public sealed class PlayStatisticsTests : IDisposable
{
    private readonly TestHost _host = new();

    public void Dispose() => _host.Dispose();

    [Fact]
    public void Each_kind_of_note_has_its_share_and_shows_its_timing_while_selected()
    {
        GameLook.Load();
        GameTuning.Load();
        var panel = new SceneObject("Statistics", typeof(RectTransform)).RectTransform!;
        var (tap, spin, timing) =
            (Add<ExtendedStatPercentageDisplay>("tap"), Add<ExtendedStatPercentageDisplay>("spin"), Add<ExtendedStatTimedDisplay>("allTimed"));
        (tap.percentageText, spin.percentageText) = (Text(tap), Text(spin));
        timing.averageTimingText = Text(timing);
        var row = timing.Box("Row", 10f, 10f);
        // The grade is created before the count, because CountOfGreat takes the text that follows
        // the grade's name.
        row.Box("Grade", 10f, 10f).Label("", 10f);
        row.Box("Count", 10f, 10f).Label("", 10f);
        timing.accuracyText = row.SceneObject;
        timing.accuracyRect = timing.Box("Bands", 100f, 20f).Fill("Band");
        var stats = panel.SceneObject.Add<ExtendedStats>();

        // The record is a value type, so the scores are added to this variable before Setup
        // receives it.
        var record = default(PlayStateStats);
        record.tap.AddScore(NoteTimingAccuracy.EarlyGreat, 1, 3, -4100);
        record.allTimed.AddScore(NoteTimingAccuracy.EarlyGreat, 1, 3, -4100);
        record.allTimed.AddScore(NoteTimingAccuracy.Great, 1, 3, 5020);
        stats.Setup(record);
        // One of three points gives 33 percent. No spin was played, so its display shows a dash
        // instead of a share.
        Assert.Equal((33, "Practice_Share", "-"), (tap.percentageText.IntParam1, tap.percentageText.Translation, spin.percentageText.StringParam1));
        // The offsets -4100 and 5020 average 460, which counts as on time. EarlyGreat and Great
        // are counted together, hence 2.
        Assert.Equal(("ResultsAvgTimingOnTime", 2), (timing.averageTimingText.Translation, CountOfGreat()));

        stats.DisplayStatTiming(tap);
        // The tap alone has -4100, which is shown as early by 41, and its single score makes the
        // count 1.
        Assert.Equal(("ResultsAvgTimingEarly", 41, 1), (timing.averageTimingText.Translation, timing.averageTimingText.IntParam1, CountOfGreat()));
        // Leaving a display that is not the one shown changes nothing. This matters when the next
        // display is selected before the last one reports that it was left.
        stats.UndisplayStatTiming(spin);
        Assert.Equal("tap", timing.activeStatName);
        stats.UndisplayStatTiming(tap);
        Assert.Equal("allTimed", timing.activeStatName);

        int CountOfGreat()
        {
            var texts = new List<TranslatedText>();
            timing.SceneObject.GetAllInDescendants(texts, inactiveToo: true);
            return texts[texts.FindIndex(static text => text.Translation == "AccuracyGreat") + 1].IntParam1;
        }

        T Add<T>(string name) where T : ExtendedStatAbstractDisplay
        {
            var display = panel.Box(name, 10f, 10f).SceneObject.Add<T>();
            display.statName = name;
            return display;
        }

        static TranslatedText Text(Component parent) => parent.Box("Text", 10f, 10f).Label("", 10f);
    }
}
