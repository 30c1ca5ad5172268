namespace Zelk.Scenes;

/// <summary>
/// The places that the player can be at, each below the one that it belongs to. The order counts: the first child is
/// where a state begins. Behind "back" stands where the list of songs leads back to, other menus say it themselves; "asks"
/// is a state for which nobody leaves an unfinished play without a question. Below "CustomiseMenu" lie the pages of the
/// settings.
/// </summary>
internal static class StateTree
{
    public const string Guid = "57a7e57a7e0000000000000000000001";

    private const string Tree = """
        PlayingGameRoot
          SwitchToPlayingTrackOnceLoaded
          PlayingTrackContainer
            PlayingTrack
            PausedTrack
              PausedActually
              PracticeModePaused
              CustomiseMenu
            EditingTrack
              NoteEditor
              TrackTurnEditor
              ClipSectionEditor
              ClipInfoEditor
              LyricEditor
          CompleteSequence
          LevelComplete
            SongCompleted back LevelSelect
            Failed back LevelSelect
        WorldMenu
          MainMenu
            MainMenuHome asks
          LevelSelect asks back MainMenuHome
          TrackUnlocksMenu
          CustomiseMenu
          Achievements
          LaunchToGameTransition
        LoadIntoPlayingGameState
        """;

    public static void Register() => ContentStore.AddTemplate("play", "State tree", Guid, Build);

    private static SceneObject Build()
    {
        var path = new List<SceneObject> { new("GameStates") };
        foreach (var line in Tree.Split('\n'))
        {
            var words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            var name = words[0];
            var depth = (line.Length - line.TrimStart().Length) / 2 + 1;
            path.RemoveRange(depth, path.Count - depth);
            path.Add(new SceneObject(name, path[^1].Transform));
            if (name == "WorldMenu") path[^1].Add<WorldMenuGameState>();
            if (name == "CustomiseMenu")
                foreach (var page in SettingsPages.All) _ = new SceneObject(page.State, path[^1].Transform);
            if (words.Length == 1) continue;
            path[^1].Add<GameStateConfig>().config = new GameStateConfig.Config
            {
                requireConfirmationIfMidGame = words.Contains("asks"),
                BackGoesToState = words[^2] == "back" ? words[^1] : null,
            };
        }
        return path[0];
    }
}
