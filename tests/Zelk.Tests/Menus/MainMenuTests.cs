/*
 * Steers the whole game by keys to check that Exit asks first, with yes selected, and that Escape
 * closes the question and gives the selection back to Exit.
 */
using Zelk.UI;

namespace Zelk.Tests.Menus;

/// <summary>The first menu of the whole game, steered by keys.</summary>
public sealed class MainMenuTests
{
    [Fact]
    public void Whoever_leaves_is_asked_first()
    {
        using var game = new WholeGame();
        game.Settle();
        // Ends after ten presses, so an unreachable button cannot hang the test.
        for (var i = 0; i < 10 && UIUtils.SelectedObject?.Name != "Exit"; i++) game.Press(KeyCode.DownArrow);
        game.Press(KeyCode.Return);
        Assert.True(ModalMessageDialog.Instance!.ShouldBeOpen);
        Assert.Equal("Affirmative", UIUtils.SelectedObject!.Name);
        game.Press(KeyCode.Escape);
        Assert.False(ModalMessageDialog.Instance.ShouldBeOpen);
        Assert.Equal("Exit", UIUtils.SelectedObject!.Name);
    }
}
