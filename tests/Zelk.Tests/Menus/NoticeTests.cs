/*
 * Checks how short notices share the screen with each other and with the buttons of a menu. The
 * first test follows the list of active notices through repeats and expiry on a bare menu stage.
 * The second walks the whole game through several screens in three window shapes; its local Check
 * puts up notices, compares their rectangles with those of the buttons and adds what is covered to
 * one common list. That list is examined only at the end, so a failure names the buttons of all
 * screens.
 */
using Zelk.States;
using Zelk.Tests.Screens;
using Zelk.UI;
using DifficultyType = Zelk.Chart.TrackData.DifficultyType;

namespace Zelk.Tests.Menus;

public class NoticeTests
{
    [Fact]
    public void Notices_stack_up_and_the_same_text_only_stays_longer()
    {
        using var stage = new MenuStage(isSeen: true);
        var system = NotificationSystemGUI.Instance!;
        NotificationSystemGUI.AddMessage("Saved", 1f, false);
        stage.Host.Step(30);
        // The same text without force renews the notice that is there, so the list below holds two
        // entries and not three.
        NotificationSystemGUI.AddMessage("Saved", 1f, false);
        NotificationSystemGUI.AddMessage("Copied", 3f, false);
        stage.Host.Step(20);
        Assert.Equal(["Saved", "Copied"], system.ActiveMessages.Select(static notice => notice.notificationText!.Text));
        // The older notice is the higher one, and new ones come in beneath it.
        Assert.True(system.ActiveMessages[0].backingMessageTransform!.Position.Y > system.ActiveMessages[1].backingMessageTransform!.Position.Y);
        GlyphAtlas.FinishNow();
        stage.Host.Step(20);
        Picture.Keep("notices");
        stage.Host.Step(60);
        // Saved had one second from its repeat, and 100 steps have passed since then. Copied was
        // given three seconds and is still there.
        Assert.Equal("Copied", Assert.Single(system.ActiveMessages).notificationText!.Text);
        // The last argument forces a second notice with the same text, so here the count does
        // rise.
        NotificationSystemGUI.AddMessage("Copied", 3f, true);
        stage.Host.Step();
        Assert.Equal(2, system.ActiveMessages.Count);
    }

    /// <summary>What is in a list can be moved from under them.</summary>
    [Theory]
    [InlineData(1280, 720)]
    [InlineData(800, 600)]
    [InlineData(720, 1280)]
    public void Notices_cover_no_button(int width, int height)
    {
        using var game = new WholeGame(new Int2(width, height));
        var covered = new List<string>();
        game.Settle();
        Check("first menu", notices: 3);
        foreach (var name in (string[])["Achievements", "CustomiseMenu"])
        {
            GameStates.FindRelativeToDeepestState(name)!.BecomeActive();
            Check(name);
        }

        // It has buttons of its own.
        CustomSongs.Create();
        game.StepUntil(static () => TrackListSystem.Instance!.CustomTrackList!.Handles.Count == 1);
        GameStates.LevelSelect.BecomeActive();
        game.StepPastQuestionsUntil(static () => GameStates.LevelSelect.IsActive());
        ZuSelectionListMenu.Instance!.ScrollToTrack(TrackListSystem.Instance!.CustomTrackList!.Handles[0]);
        Check("own song", notices: 2);

        // A practice copy is loaded because its pause is a screen of its own, with other buttons
        // than the usual pause.
        var song = TrackListSystem.PrimaryTrackList!.Handles[1].GetSetupForDifficulty(DifficultyType.Easy)!;
        LoadIntoPlayingGameState.LoadTrack(song.GetCloneForPractice(0f), fromUserRequest: false);
        game.StepPastQuestionsUntil(static () => GameStates.PlayingTrack.IsActive() && PlayState.Active!.IsMusicPlaying());
        Track.PauseGame();
        game.StepPastQuestionsUntil(static () => GameStates.PracticeModePaused.IsActive());
        Check("practice");
        Assert.Empty(covered);

        void Check(string screen, int notices = 1)
        {
            // Notices left from the screen before would upset the count below, so they must run
            // out first.
            game.StepPastQuestionsUntil(static () => NotificationSystemGUI.Instance!.ActiveMessages.Count == 0);
            game.Settle();
            // The number in the text keeps them apart. Equal texts would merge into one, as
            // duplicates are not forced here.
            for (var i = 0; i < notices; i++) NotificationSystemGUI.AddMessage($"Notice {i}", 2f, forceExtraMessageIfDuplicate: false);
            // Long enough for them to come in, and well within the two seconds that they stay.
            game.Host.Step(40);
            Picture.Keep($"notices {screen} {width}");
            var places = NotificationSystemGUI.Instance!.ActiveMessages.Select(static notice => ReadText.FindPlace(notice.backingImage!.RectTransform)).ToArray();
            Assert.Equal(notices, places.Length);
            var buttons = new List<ZuNavigableButton>();
            GameStateManager.Instance!.CurrentMenu!.SceneObject.GetAllInDescendants(buttons);
            // Without buttons nothing could be covered, and the check would pass without having
            // looked at anything.
            Assert.NotEmpty(buttons);
            // Buttons in a list are left out because the player can scroll them clear. For the
            // others one overlap with one notice is enough to be reported.
            covered.AddRange(buttons
                .Where(button => button.IsActiveAndEnabled && !ReadText.IsInList(button.SceneObject) &&
                    places.Any(place => place.Overlaps(ReadText.FindPlace(button.SceneObject.RectTransform!))))
                .Select(button => $"{screen}: {button.Name}"));
        }
    }
}
