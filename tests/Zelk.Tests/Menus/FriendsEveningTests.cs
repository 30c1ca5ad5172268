using Zelk.Chart;
using Zelk.Gameplay;
using Zelk.Services;
using Zelk.States;
using Zelk.UI;

namespace Zelk.Tests.Menus;

/// <summary>Friends at one screen, from the first menu on.</summary>
public sealed class FriendsEveningTests
{
    [Fact]
    public void A_button_of_the_first_menu_leads_into_a_play_of_two()
    {
        using var game = new WholeGame();
        game.Settle();
        var pad = new Gamepad();
        InputDevices.Add(pad);
        game.Press(KeyCode.DownArrow);
        Assert.Equal("2 players", UIUtils.SelectedObject!.Name);
        game.Press(KeyCode.Return);
        game.Settle();
        pad.LeftStick.Report(Vector2.UnitX);
        game.Host.Step(3);
        ModalMessageDialog.Instance!.affirmativeButton!.Clicked.Invoke();
        game.StepUntil(static () => GameStates.LevelSelect.IsActive());
        game.Settle();
        LoadIntoPlayingGameState.LoadTrack(TrackListSystem.PrimaryTrackList!.Handles[0].GetSetupForDifficulty(TrackData.DifficultyType.Easy), fromUserRequest: false);
        game.StepUntil(static () => GameStates.PlayingTrack.IsActive());
        Assert.Equal(2, Track.PlayStates.Length);
    }
}
