/*
 * Plays a song in a whole game, lets one practice section go badly, then pauses and compares the
 * percentages in the practice menu. PlayUnseen does the playing with the cameras off and takes
 * automatic control away for part of the weak section. See steps some frames for the screen to
 * catch up and keeps a picture if PICTURES is set. The weak section must show at most 50 percent,
 * the other two shown at least 90.
 */
using Zelk.Chart;
using Zelk.Gameplay;
using Zelk.States;
using Zelk.Tests.Menus;
using Zelk.UI;

namespace Zelk.Tests.Practice;

/// <summary>The panel over a play in which one part goes wrong.</summary>
public sealed class WeakPartTests
{
    private const int WeakPart = 3;

    /// <summary>"wide" or "upright" keeps pictures of it.</summary>
    private static readonly string? Seen = Environment.GetEnvironmentVariable("PICTURES");

    [Fact]
    public void The_part_that_goes_wrong_stands_out()
    {
        using var game = new WholeGame(Seen == null ? null : Seen == "upright" ? new Int2(720, 1280) : new Int2(1280, 720));
        game.Settle();
        var song = TrackListSystem.PrimaryTrackList!.Handles.First(static song => song.Title == "Neon Harbour");
        LoadIntoPlayingGameState.LoadTrack(song.GetSetupForDifficulty(TrackData.DifficultyType.Normal)!.GetCloneForPractice(0f), fromUserRequest: false);
        game.StepUntil(static () => GameStates.PlayingTrack.IsActive() && PlayState.Active!.IsMusicPlaying());
        var play = PlayState.Active!;
        var parts = play.PracticeModeScoringSections;
        // Stops in the middle of the section after the weak one, so there is a good section on the
        // far side too.
        PlayUnseen(game, play, parts[WeakPart + 1].TickRange.Center);
        See(game, "playing");
        Track.PauseGame();
        MenuPlayer.With(MenuPlayer.Device.Keyboard, game).Agree(game);
        See(game, "paused");

        var labels = new List<PracticeSectionDisplay>();
        ZuPracticeModeMenu.Instance!.SceneObject.GetAllInDescendants(labels);
        // The key is the start of a section in whole seconds, from the minutes and seconds of its
        // label: 1 and 5 give 65. That is why the start below is cut to an int. Two shown labels
        // with the same time would make ToDictionary throw.
        var shares = labels.Where(static label => label.currentPercentage!.SceneObject.ActiveInHierarchy)
            .ToDictionary(static label => label.timeDisplay!.IntParam1 * 60 + label.timeDisplay.IntParam2, static label => label.currentPercentage!.IntParam1);
        Assert.Equal(3, shares.Count);
        foreach (var (start, share) in shares)
            if (start == (int)parts[WeakPart].TickRange.min.ToSeconds()) Assert.InRange(share, 0, 50);
            else Assert.InRange(share, 90, 100);
    }

    /// <summary>Drawing takes much longer than playing.</summary>
    private static void PlayUnseen(WholeGame game, PlayState play, TrackTick until)
    {
        var cameras = new List<Camera>();
        // Each camera that is turned off has to make way for the next as Camera.Main, until none
        // is left. The list is needed to turn the same ones on again.
        for (; Camera.Main is { } camera; camera.Enabled = false) cameras.Add(camera);
        // The frame limit ends the loop after 5000 / 30, about 167 seconds of play, even if the
        // tick is not reached.
        for (var frame = 0; play.CurrentTrackTick < until && frame < 5000; frame++)
        {
            var isWeak = play.PracticeModeScoringSections.GetSectionForIndexTick(play.CurrentTrackTick) == WeakPart;
            // Control is lent for two frames at a time and renewed on each pass. In the weak
            // section it is withdrawn for frames 51 to 119 of every 120, so 69 of 120 go unplayed.
            // The frames count from the start of the loop, not of the section.
            play.wheelState.cpuControlledUntilFrame = isWeak && frame % 120 > 50 ? 0 : Clock.Frame + 2;
            game.Host.Step(1, 1 / 30.0);
        }
        foreach (var camera in cameras) camera.Enabled = true;
        // The song goes on while See steps, and without this those frames would be played by
        // nobody.
        play.wheelState.cpuControlledUntilFrame = int.MaxValue;
    }

    private static void See(WholeGame game, string name)
    {
        game.Host.Step(20);
        if (Seen == null) return;
        GlyphAtlas.FinishNow();
        game.Host.Step();
        Picture.Keep($"practice-{name}-{Seen}");
    }
}
