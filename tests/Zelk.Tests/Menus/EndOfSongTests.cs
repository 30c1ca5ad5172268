using Zelk.Gameplay;
using Zelk.States;
using Zelk.UI;
using ZuMenuPlay.LevelComplete;

namespace Zelk.Tests.Menus;

public sealed class EndOfSongTests
{
    [Fact]
    public void The_camera_swings_to_the_ship_and_back_before_the_results_are_read()
    {
        using var game = new WholeGame();
        Window.Close();
        Window.OpenOffscreen(new Int2(1280, 720));
        game.Settle();
        var player = MenuPlayer.With(MenuPlayer.Device.Keyboard, game);
        player.Use(GameStateManager.Instance!.CurrentMenu!, "Play");
        game.StepUntil(static () => GameStates.PlayingTrack.IsActive());
        game.Host.Step(200);
        Track.CompleteSong();
        var camera = MainCamera.Instance!;
        Assert.Equal(0f, camera.overrideToTransformAmount);
        game.Host.Step(66);
        Assert.Equal(0.75f, camera.overrideToTransformAmount, 0.01f);
        new Picture().Save("end-of-song");
        game.Host.Step(90);
        Assert.True(GameStates.CompleteSequence.IsActive());
        var next = ZuSelectionListOverride.GetOrCreateList("Suggestions")!.items[0];
        Assert.Equal((0f, null), (camera.overrideToTransformAmount, camera.overrideToTransform));

        // What was read while the results still counted stays when they are there.
        game.StepToResults();
        Assert.Same(next, ZuSelectionListOverride.GetOrCreateList("Suggestions")!.items[0]);
    }

    /// <summary>A question about a lost device offers the way out at any moment, also while the results are being counted.</summary>
    [Fact]
    public void Whoever_leaves_while_the_results_are_counted_is_not_taken_back_to_them()
    {
        using var game = new WholeGame();
        game.Settle();
        MenuPlayer.With(MenuPlayer.Device.Keyboard, game).Use(GameStateManager.Instance!.CurrentMenu!, "Play");
        game.StepUntil(static () => GameStates.PlayingTrack.IsActive());
        Track.CompleteSong();
        game.StepUntil(static () => ZuCompleteSequenceAnimator.Instance?.CurrentPhase == ZuCompleteSequenceAnimator.Phase.Complete);
        Assert.True(GameStates.CompleteSequence.IsActive());
        GameStates.MainMenu.BecomeActive();
        game.StepUntil(static () => !GameStates.CompleteSequence.IsActive());
        Assert.True(GameStates.MainMenu.IsActive(), $"{GameStates.Root?.GetDeepestActiveState()}");
    }
}
