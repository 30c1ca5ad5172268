using Zelk.Gameplay;

namespace Zelk.Scenes;

/// <summary>What can be done while a play waits.</summary>
internal static class PauseView
{
    private const float Width = 330f, RowHeight = 46f, Gap = 12f;

    public static ZuSelectionListItemDisplay Build(Transform templates, ZuSelectionListMenu menu)
    {
        var root = templates.Fill("Paused");
        var view = root.SceneObject.Add<ZuSelectionListItemDisplay_Paused>();
        var panel = root.Box("Panel", Width, 328f, 0f, -30f).Panel(MenuColor.Accent, 1.8f, slant: 4f);
        panel.Box("Title", Width - 40f, 34f, 0f, -16f, new Vector2(0.5f, 1f)).Label("Presence_Paused", 28f, TextAlignment.Center);
        root.SceneObject.Add<TrackMetadataHandler>().title =
            panel.Box("Song", Width - 40f, 20f, 0f, -52f, new Vector2(0.5f, 1f)).Words(15f, MenuColor.Soft, TextAlignment.Center);

        AddRow(panel, "Continue", 0).Button("Results_Continue", ZelkCommands.Cancel, 19f).Does(GlobalUIMethods.UnpauseGame);
        var again = AddRow(panel, "Again", 1);
        again.Button("Results_Restart", ZelkCommands.RestartSong, 19f).Does(Track.RestartTrack);
        view.replayButton = again.SceneObject;
        AddWay("Settings", "Settings_Title", "CustomiseMenu", 2);
        AddWay("Songs", "Results_Songs", "LevelSelect", 3);
        return view;

        void AddWay(string name, string key, string state, int row)
        {
            var way = AddRow(panel, name, row);
            way.Button(key, 19f).To(state);
            // In line with those that show a key.
            ((RectTransform)way.FindChild("Text")!).OffsetMin = ((RectTransform)again.FindChild("Text")!).OffsetMin;
        }
    }

    private static RectTransform AddRow(RectTransform panel, string name, int row) =>
        panel.Box(name, Width - 44f, RowHeight, 0f, -86f - row * (RowHeight + Gap), new Vector2(0.5f, 1f));
}
