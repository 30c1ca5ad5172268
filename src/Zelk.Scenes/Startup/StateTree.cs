namespace Zelk.Scenes;

/// <summary>
/// The places that the player can be at, each below the one that it belongs to. The order counts: the first child is
/// where a state begins.
/// </summary>
internal static class StateTree
{
    public const string Guid = "57a7e57a7e0000000000000000000001";

    /// <summary>Behind a state stands where going back from it leads.</summary>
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
            SongCompleted < LevelSelect
            Failed < LevelSelect
        WorldMenu
          MainMenu
            MainMenuHome
            Options < MainMenuHome
          LevelSelect < MainMenuHome
          LaunchToGameTransition
        LoadIntoPlayingGameState
        """;

    public static void Register() => ContentStore.AddTemplate("play", "State tree", Guid, Build);

    private static SceneObject Build()
    {
        var path = new List<SceneObject> { new("GameStates") };
        foreach (var line in Tree.Split('\n'))
        {
            var (name, back) = line.Trim().Split(" < ") is [var first, var second] ? (first, second) : (line.Trim(), null);
            var depth = (line.Length - line.TrimStart().Length) / 2 + 1;
            path.RemoveRange(depth, path.Count - depth);
            path.Add(new SceneObject(name, path[^1].Transform));
            if (name == "WorldMenu") path[^1].Add<WorldMenuGameState>();
            if (back != null) path[^1].Add<GameStateConfig>().config.BackGoesToState = back;
        }
        return path[0];
    }
}
