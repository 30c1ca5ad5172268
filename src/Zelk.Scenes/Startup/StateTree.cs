namespace Zelk.Scenes;

/// <summary>
/// The places that the player can be at, each below the one that it belongs to. The order counts: the first child is
/// where a state begins.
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
          CompleteSequence
          LevelComplete
            SongCompleted
            Failed
        WorldMenu
          MainMenu
            MainMenuHome
            Options
          LevelSelect
          LaunchToGameTransition
        LoadIntoPlayingGameState
        """;

    public static void Register() => ContentStore.AddTemplate("play", "State tree", Guid, Build);

    private static SceneObject Build()
    {
        var path = new List<SceneObject> { new("GameStates") };
        foreach (var line in Tree.Split('\n'))
        {
            var name = line.Trim();
            var depth = (line.Length - line.TrimStart().Length) / 2 + 1;
            path.RemoveRange(depth, path.Count - depth);
            path.Add(new SceneObject(name, path[^1].Transform));
            if (name == "WorldMenu") path[^1].Add<WorldMenuGameState>();
        }
        return path[0];
    }
}
