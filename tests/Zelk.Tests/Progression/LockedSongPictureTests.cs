/*
 * Plays the opening of a locked song in three window shapes and keeps a picture at five moments
 * for a person to judge. Experience for a key is given first, then the list is scrolled to the
 * locked song and its screen is opened. Return is pressed twice there: once to open the case, once
 * to go back to the list and its celebration. The one assertion checks that the celebration has
 * switched itself off.
 */
using Unlocks;
using Zelk.Framework;
using Zelk.Progression;
using Zelk.States;
using Zelk.UI;

namespace Zelk.Tests.Progression;

/// <summary>Locked songs in their list and on their own screen, to be looked at.</summary>
public sealed class LockedSongPictureTests
{
    [Theory]
    [InlineData(1280, 720)]
    [InlineData(720, 1280)]
    [InlineData(800, 600)]
    public void A_case_opens_and_the_song_is_celebrated(int width, int height)
    {
        using var game = new WholeGame(new Int2(width, height));
        game.Settle();
        var ladder = UnlockProgressionConfig.Instance!;
        // Without a key the case would stay shut, so the experience is set to what the level after
        // firstTrackKeyAfterLevel requires.
        PlayerSettingsData.Instance!.Exp.Value = ladder.GetLevel(ladder.firstTrackKeyAfterLevel + 1).Required;
        GameStates.LevelSelect.BecomeActive();
        game.Host.Step(200);
        if (ModalMessageDialog.Instance!.IsActive) game.Press(KeyCode.Return);
        game.Settle();
        var songs = ZuSelectionListMenu.Instance!;
        songs.ScrollToTrack(UnlockableTracksTier.GetFirstLockedTrackOrLastUnlockable());
        game.Host.Step(60);
        Picture.Keep($"locked {width} list");
        GameStates.TrackUnlocksMenu.BecomeActive();
        game.Settle();
        game.Host.Step(40);
        Picture.Keep($"locked {width} screen");
        game.Press(KeyCode.Return);
        game.Host.Step(28);
        Picture.Keep($"locked {width} opens");
        game.Host.Step(120);
        Picture.Keep($"locked {width} open");
        game.Press(KeyCode.Return);
        game.StepUntil(() => songs.trackUnlockSequence!.director!.SceneObject.ActiveInHierarchy);
        game.Host.Step(40);
        Picture.Keep($"locked {width} celebrated");
        game.Settle();
        Assert.False(songs.trackUnlockSequence!.SceneObject.ActiveSelf);
    }
}
