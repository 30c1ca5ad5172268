/*
 * Starts the whole game on a copy of its content in which one file has lost its second half. Start
 * builds that copy, points Paths.Content at it, and then registers and creates the game, so the
 * damage is there before anything is loaded. The three tests sort files by what their loss costs:
 * a message, a start that never finishes, or an exception at once.
 */
using Zelk.Framework;
using Zelk.Scenes;
using Zelk.States;
using Zelk.UI;

namespace Zelk.Tests.Framework;

/// <summary>The whole game, with one file of it cut in two.</summary>
public sealed class DamagedFilesTests : IDisposable
{
    private readonly TestHost _host = new();
    /// <summary>
    /// Read when the test is created, before Start redirects the path. Dispose puts it back, since
    /// the path is static and would otherwise lead later tests to the damaged copy.
    /// </summary>
    private readonly string _delivered = Paths.Content;

    public void Dispose()
    {
        Paths.Content = _delivered;
        _host.Dispose();
    }

    [Theory]
    [InlineData("t_songs/FirstRoad/FirstRoad_Art.png")]
    [InlineData("fonts/NotoSansCJKjp-Bold.otf")]
    [InlineData("mixer/UI.json")]
    [InlineData("palettes/Accuracy.json")]
    [InlineData("texts/Achievements.json")]
    public void What_the_game_can_do_without_costs_only_itself(string file)
    {
        Start(file);
        _host.StepWhileLoading(static () => GameStateManager.AllScenesLoadedAndActivated);
        GameStates.LevelSelect.BecomeActive();
        // Steps until the dialog no longer takes the text about damaged files for a new one, which
        // shows that the player has been told.
        _host.StepWhileLoading(static () => !ModalMessageDialog.Instance!.IsNewValidMessage(Strings.FilesAreDamaged.Translation));
        Game.Instance!.Shutdown();
    }

    [Fact]
    public void What_it_needs_ends_it()
    {
        // On a busy machine the start may hang for a while before the file has been read.
        var (isDamaged, isStuck) = (false, false);
        // The log line counts only after the fault has been found, so an earlier one from a slow
        // start cannot end the wait.
        ContentStore.FaultFound += _ => isDamaged = true;
        Log.Written += (_, text) => isStuck |= isDamaged && text.Contains("still does not go on");
        Start("settings/TrackListSystem.json");
        _host.StepWhileLoading(() => isStuck, seconds: 0.1);
        Assert.False(GameStateManager.AllScenesLoadedAndActivated);
        Assert.Equal(1, App.Run());
    }

    [Theory]
    [InlineData("fonts/Main.json")]
    [InlineData("shaders/post/final.glsl")]
    [InlineData("texts/Game.json")]
    public void Without_picture_or_letters_it_does_not_begin(string file)
    {
        Window.OpenOffscreen(new Int2(96, 54));
        Assert.ThrowsAny<Exception>(() => Start(file));
        // The exception may come before there is a game, hence the null check.
        Game.Instance?.Shutdown();
    }

    private void Start(string damaged)
    {
        _host.ExpectErrors();
        Paths.Content = CopyWith(damaged);
        // Subscribed before the scenes are registered, so that faults found from there on are
        // reported.
        ContentStore.FaultFound += DamagedFiles.Report;
        SceneContent.Register();
        Game.Create();
        SceneContent.ShowStart();
    }

    private string CopyWith(string damaged)
    {
        var copy = Path.Combine(_host.DataFolder, "content");
        foreach (var file in Directory.GetFiles(_delivered, "*", SearchOption.AllDirectories))
        {
            var name = Path.GetRelativePath(_delivered, file);
            var target = Path.Combine(copy, name);
            Directory.CreateDirectory(Path.GetDirectoryName(target)!);
            // Links stand in for the intact files, which saves copying them. The damaged one is
            // written as a file of its own, so the delivered content stays whole: of 101 bytes the
            // first 51 remain. Backslashes are turned because the test data uses forward slashes.
            if (name.Replace('\\', '/') != damaged) File.CreateSymbolicLink(target, file);
            else File.WriteAllBytes(target, File.ReadAllBytes(file)[..^(int)(new FileInfo(file).Length / 2)]);
        }
        return copy;
    }
}
