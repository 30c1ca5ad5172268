using Zelk.Framework;
using Zelk.Scenes;
using Zelk.UI;

namespace Zelk.Tests.Menus;

/// <summary>The first menu of the whole game, steered by keys.</summary>
public sealed class MainMenuTests : IDisposable
{
    private readonly TestHost _host = new();

    public MainMenuTests()
    {
        if (ContentStore.FindBundle("notes") == null) SceneContent.Register();
        Game.Create();
        SceneContent.ShowStart();
        StepUntil(static () => GameStates.MainMenu.IsActive() && GameStateManager.AllScenesLoadedAndActivated);
        _host.Step(30);
    }

    public void Dispose()
    {
        Game.Instance?.Shutdown();
        _host.Dispose();
    }

    [Fact]
    public void Whoever_leaves_is_asked_first()
    {
        Press(KeyCode.DownArrow);
        Press(KeyCode.DownArrow);
        Press(KeyCode.Return);
        Assert.True(ModalMessageDialog.Instance!.ShouldBeOpen);
        Assert.Equal("Affirmative", UIUtils.SelectedObject!.Name);
        Press(KeyCode.Escape);
        Assert.False(ModalMessageDialog.Instance.ShouldBeOpen);
        Assert.Equal("Exit", UIUtils.SelectedObject!.Name);
    }

    private void Press(KeyCode key)
    {
        _host.Keyboard.Press(key);
        _host.Step(2);
        _host.Keyboard.Release(key);
        _host.Step(24);
    }

    private void StepUntil(Func<bool> condition)
    {
        for (var i = 0; i < 4000 && !condition(); i++)
        {
            _host.Step();
            Thread.Sleep(1);
        }
        Assert.True(condition());
    }
}
