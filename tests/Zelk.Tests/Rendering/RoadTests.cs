/*
 * Starts the whole game without a window of its own making, waits for the menu, loads the first
 * song on its easy difficulty and follows it into play. Camera name and menu music are checked on
 * both sides, since each must change hands. The waits depend on each other: scenes must be loaded
 * before the menu is checked, and the song loaded before play begins.
 */
using Zelk.Chart;
using Zelk.Framework;
using Zelk.Gameplay;
using Zelk.Playback;
using Zelk.Rendering;
using Zelk.Scenes;
using Zelk.States;
using Zelk.UI;

namespace Zelk.Tests.Rendering;

/// <summary>The whole game, from its start into a play.</summary>
public sealed class RoadTests
{
    [Fact]
    public void The_game_starts_loads_a_song_and_plays_it()
    {
        using var host = new TestHost();
        SceneContent.Register();
        Game.Create();
        SceneContent.ShowStart();
        host.StepWhileLoading(static () => GameStateManager.AllScenesLoadedAndActivated);
        host.Step(60);
        Assert.True(GameStates.WorldMenu.IsActive());
        Assert.Equal("Menu camera", MainCamera.MainCameraObject!.Name);
        Assert.True(SharedMenuMusic.PlaybackHandle.IsMusicPlaying());

        var song = TrackListSystem.PrimaryTrackList!.Handles[0];
        var setup = song.GetSetupForDifficulty(TrackData.DifficultyType.Easy);
        Assert.NotNull(LoadIntoPlayingGameState.LoadTrack(setup, fromUserRequest: false));
        // Shaders count the seconds from each song on.
        var sinceLoad = ShaderIds.Of("_UnscaledTimeSinceLevelLoad");
        // Read before any frame of the loading runs. The value otherwise only grows, so a smaller
        // one shows that the count has started again.
        var inMenus = ShaderGlobals.GetFloat(sinceLoad);
        host.StepUntil(() => ShaderGlobals.GetFloat(sinceLoad) < inMenus);
        host.StepUntil(static () => GameStates.PlayingTrack.IsActive());
        // Gives the play time to go from its first frame to the Playing status checked below.
        host.Step(300);
        Assert.Equal("Main Camera", MainCamera.MainCameraObject!.Name);
        Assert.False(SharedMenuMusic.PlaybackHandle.IsMusicPlaying());
        Assert.Equal(PlayStateStatus.Playing, PlayState.Active!.playStateStatus);
    }
}
