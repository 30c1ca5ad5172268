using Zelk.Framework;
using Zelk.Scenes;
using Zelk.States;
using Zelk.UI;

namespace Zelk.Tests;

/// <summary>The game with all its content, from nothing to its first menu.</summary>
public sealed class WholeGame : IMenuHost, IDisposable
{
    private const int LargePicture = 100_000;

    /// <param name="window">Its size, to have the game drawn.</param>
    /// <param name="saved">The data folder of an earlier game, to go on with a copy of it.</param>
    /// <param name="prepare">What is to be done once there is content, and before anybody has read it.</param>
    /// <param name="until">How far it starts; to its first menu, unless said otherwise.</param>
    public WholeGame(Int2? window = null, string? saved = null, Action? prepare = null, Func<bool>? until = null)
    {
        if (saved != null) Copy(saved, Host.DataFolder);
        Host.DrawsAll = window is { } small && small.x * small.y < LargePicture;
        if (window is { } size) Window.OpenOffscreen(size);
        if (ContentStore.FindBundle("notes") == null) SceneContent.Register();
        prepare?.Invoke();
        Game.Create();
        SceneContent.ShowStart();
        StepUntil(until ?? (static () => GameStateManager.AllScenesLoadedAndActivated));
        // A keyboard takes part from its first step on.
        Press(KeyCode.UpArrow);
    }

    public TestHost Host { get; } = new();

    public void Press(KeyCode key)
    {
        Host.Keyboard.Press(key);
        Host.Step(2);
        Host.Keyboard.Release(key);
        Host.Step(24);
    }

    public void StepUntil(Func<bool> condition) => Host.StepWhileLoading(condition, tell: static () =>
        $"{GameStates.Root?.GetDeepestActiveState()}, asked: {ModalMessageDialog.Instance?.CurrentMessage?.message}");

    /// <summary>Declines what is asked meanwhile.</summary>
    public void StepPastQuestionsUntil(Func<bool> condition) => StepUntil(() =>
    {
        if (condition()) return true;
        if (ModalMessageDialog.Instance is { IsActive: true } dialog) dialog.CloseMenu(immediate: true);
        return false;
    });

    /// <summary>From the end of a song, past what is said of a first new level.</summary>
    public void StepToResults() => StepPastQuestionsUntil(static () => GameStates.LevelComplete.IsActive());

    public void Settle()
    {
        Host.Step(2);
        StepUntil(static () => !GameStateManager.Instance!.ScreenTransitioner.IsTransitioning && InputMapping.IsEnabled && ZuNavigable.CanUseShortcut &&
            (GameStateManager.Instance.CurrentMenu is null or { InputIsActive: true, InAmount: 1f }));
    }

    /// <summary>Drawing takes much longer than playing.</summary>
    public void StepUnseen(int frames, double seconds = 1.0 / 30.0)
    {
        var cameras = new List<Camera>();
        for (; Camera.Main is { } camera; camera.Enabled = false) cameras.Add(camera);
        Host.Step(frames, seconds);
        foreach (var camera in cameras) camera.Enabled = true;
    }

    /// <summary>Ends the game as a player would.</summary>
    /// <returns>A folder with all that it has kept.</returns>
    public string EndAndKeep()
    {
        Game.Instance?.Shutdown();
        var kept = Directory.CreateTempSubdirectory("zelk-kept-").FullName;
        Copy(Host.DataFolder, kept);
        return kept;
    }

    public void Dispose()
    {
        Game.Instance?.Shutdown();
        Host.Dispose();
    }

    private static void Copy(string from, string to)
    {
        foreach (var file in Directory.GetFiles(from, "*", SearchOption.AllDirectories))
        {
            var copy = Path.Combine(to, Path.GetRelativePath(from, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy);
        }
    }
}
