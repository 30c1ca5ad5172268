/*
 * Builds the list entry shown while a play waits: a panel with the title and the song's name, then
 * one row for each way on. The panel is a column, so the order of the calls is the order from top
 * to bottom, and its height follows from the rows. Build hands the finished view back, and
 * ResultsScreen.Add puts it among the templates of its display.
 */
using Zelk.Gameplay;

namespace Zelk.Scenes;

/// <summary>What can be done while a play waits.</summary>
internal static class PauseView
{
    private const float Width = 330f, RowHeight = 44f, Gap = 11f;

    public static ZuSelectionListItemDisplay Build(Transform templates, ZuSelectionListMenu menu)
    {
        var root = templates.Fill("Paused");
        var view = root.SceneObject.Add<ZuSelectionListItemDisplay_Paused>();
        var panel = root.Box("Panel", Width, 0f, 0f, -30f).Panel(MenuColor.Accent, 1.8f, slant: 3f);
        FitHeight(panel);
        AddRow(panel, "Title", 30f).Label("Presence_Paused", 28f, TextAlignment.Center);
        var song = AddRow(panel, "Song", 18f).Words(15f, MenuColor.Soft, TextAlignment.Center);
        root.SceneObject.Add<TrackMetadataHandler>().title = song;
        root.SceneObject.Add<EndlessPlayName>().title = song;

        var on = AddRow(panel, "Continue");
        on.Button("Results_Continue", ZelkCommands.Cancel, 19f).Does(GlobalUIMethods.UnpauseGame);
        // The button shows the key of Cancel; with this, Pause continues the play as well.
        on.SceneObject.Get<ZuNavigable>()!.alternateTriggerWithCommands = [ZelkCommands.Pause];
        var again = AddRow(panel, "Again");
        again.Button("Results_Restart", ZelkCommands.RestartSong, 19f).Does(GlobalUIMethods.RestartGame);
        view.replayButton = again.SceneObject;
        view.editorButton = AddWay("Editor", "TrackEditor_BackToEditor").Does(Track.SwitchToRecording).SceneObject;
        PracticeWays.AddButton(AddRow(panel, "Practise"), 19f);
        AddWay("Settings", "Settings_Title").To("CustomiseMenu");
        AddWay("Songs", "Results_Songs").To("LevelSelect");
        return view;

        // Copies the left edge of the text from the row "Again", so that row must have its button
        // before the first call.
        ZuNavigableButton AddWay(string name, string key)
        {
            var way = AddRow(panel, name);
            var button = way.Button(key, 19f);
            // In line with those that show a key.
            ((RectTransform)way.FindChild("Text")!).OffsetMin = ((RectTransform)again.FindChild("Text")!).OffsetMin;
            return button;
        }
    }

    /// <summary>Some ways are not always there.</summary>
    private static void FitHeight(RectTransform panel)
    {
        const int side = 25, end = 20;
        // With every row there the height is 30 + 18 + 6 × 44 = 312, plus seven gaps of 11 and
        // twice 20 at the ends: 429. One way less makes it 55 lower.
        panel.Column(Gap).Padding = new Margins(side, side, end, end);
        panel.SceneObject.Add<ContentSizeFitter>().FitHeight = true;
        // The edge spans the panel and is no row; the column would otherwise give it a place of
        // its own. It is looked up by name, so Panel has to run first.
        panel.FindChild("Edge")!.SceneObject.Add<LayoutElement>().IgnoreLayout = true;
    }

    private static RectTransform AddRow(RectTransform panel, string name, float height = RowHeight) => panel.Box(name, 0f, height);
}
