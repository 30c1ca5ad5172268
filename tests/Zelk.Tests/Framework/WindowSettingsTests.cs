/*
 * Plays the game three times, handing what each run saved to the next, to check when a choice of
 * exclusive full screen outlives a restart.
 */
using Zelk.Framework;

namespace Zelk.Tests.Framework;

public sealed class WindowSettingsTests
{
    /// <summary>A screen that stays black is left by ending the game: the next start must show something.</summary>
    [Fact]
    public void Exclusive_use_of_the_screen_that_failed_once_is_tried_again_when_it_is_chosen_again()
    {
        var saved = Play(null, WindowMode.FullScreenWindow, secondsAfterChoice: 1);
        // The first run ended one second after the choice, so this one starts in a window again;
        // lasting eleven seconds makes the choice stick for the third.
        saved = Play(saved, WindowMode.FullScreenWindow, secondsAfterChoice: 11);
        Play(saved, WindowMode.ExclusiveFullScreen, secondsAfterChoice: 1);
    }

    private static string Play(string? saved, WindowMode atStart, int secondsAfterChoice)
    {
        using var game = new WholeGame(saved: saved);
        Assert.Equal(atStart, Window.Mode);
        SaveDataLoader.Instance!.SetResolution(new Resolution(1920, 1080, default), WindowMode.ExclusiveFullScreen);
        // Sixty steps make a second.
        game.Host.Step(secondsAfterChoice * 60);
        Assert.Equal(WindowMode.ExclusiveFullScreen, Window.Mode);
        return game.EndAndKeep();
    }
}
