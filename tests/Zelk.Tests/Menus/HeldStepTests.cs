/*
 * Checks how a held direction key moves a menu selection, first through the timing functions of
 * ZuInputModule alone, then through the song list with a simulated keyboard.
 */
using Zelk.States;
using Zelk.UI;

namespace Zelk.Tests.Menus;

public class HeldStepTests
{
    [Fact]
    public void A_held_step_repeats_ever_faster()
    {
        double[] times = [0.342, 0.344, 0.490, 0.491, 0.605, 0.607, 1.0, 3.0];
        // The early times lie on both sides of a step: 0.342 still rounds up to 1 move, 0.344
        // already to 2.
        Assert.Equal([1, 2, 2, 3, 3, 4, 8, 53], times.Select(static t => ZuInputModule.GetMoveCountForTime((float)t).CeilToInt()));
        int[] counts = [-3, 4, 5, 20, 100];
        Assert.Equal([1, 1, 2, 5, 5], counts.Select(ZuInputModule.GetMoveMultiplierForCount));
    }

    [Fact]
    public void Steps_go_on_while_a_key_is_held_until_somebody_has_enough()
    {
        using var stage = new MenuStage();
        GameStates.LevelSelect.BecomeActive();
        stage.Settle();
        stage.Host.Keyboard.Press(KeyCode.DownArrow);
        stage.Host.Step(60);
        var far = stage.Songs.ActiveList.targetPosition.index;
        Assert.InRange(far, 7, 12);
        // The key stays down, so without this call the next 60 frames would move the list further.
        ZuInputModule.DisableMovesHeldInTheSameDirection();
        stage.Host.Step(60);
        Assert.Equal(far, stage.Songs.ActiveList.targetPosition.index);
        stage.Host.Keyboard.Release(KeyCode.DownArrow);
        stage.Host.Step(2);
        stage.Input.Press(KeyCode.DownArrow);
        stage.Host.Step(2);
        Assert.Equal(far + 1, stage.Songs.ActiveList.targetPosition.index);
    }
}
