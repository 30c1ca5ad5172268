namespace Zelk.Gameplay;

/// <summary>What goes on around a play.</summary>
public sealed partial class Track
{
    /// <summary>When a menu covers more than this of the play, it is not drawn.</summary>
    private const float MostCovered = 0.5f;

    private static readonly TrackTick CrowdComesBefore = TrackTick.OneSecond * 2;
    private static bool _isCheering;

    // These stand where the first player's camera and wheel are.
    public Transform? cameraContainerTransform, mainWheelContainer;

    /// <summary>Seen while no menu covers the play.</summary>
    public SceneObject? particlesAroundWheel;

    /// <summary>
    /// How far the settings have come, which show a track of their own, or the results still have to, from 0 to 1: until then
    /// the play lies lower.
    /// </summary>
    private static float CoveredByMenus => MathF.Max(ZuCustomiseMenu.Instance?.InAmount ?? 0f,
        GameStates.LevelComplete.IsActive() && ZuSelectionListMenu.Instance is { } results ? 1f - results.InAmount : 0f);

    /// <summary>Tracks of different speed show the same place to all players.</summary>
    private static void AlignTracksOfPlayers(TrackTick tick)
    {
        if (_playHandle is not { Data.Spline.Simulator: ConstantSplineSimulator main } || PlayStates.Length < 2) return;
        var seconds = tick.ToSeconds();
        foreach (var other in _playHandle.loadedData?.dataOverridesForDifficulties ?? [])
            if (other.playableData?.Spline?.Simulator is ConstantSplineSimulator own)
                own.timeOffset = (main.timeOffset + seconds) * main.speed / own.speed - seconds;
    }

    /// <summary>What belongs to the scene, and not to a player, goes along with the first one.</summary>
    private static void FollowFirstPlayer(PlayState[] states)
    {
        if (Instance.Alive() is not { } track || states.GetFirstElementOrDefault()?.Container.Alive() is not { } first) return;
        Follow(track.cameraContainerTransform, first.cameraContainer);
        Follow(track.mainWheelContainer, first.wheelContainer);

        static void Follow(Transform? follower, Transform? leader)
        {
            if (follower.Alive() != null && leader.Alive() != null) follower!.SetPose(leader!.Position, leader.Rotation);
        }
    }

    /// <summary>The first player is seen through the main camera, the others only while they all play.</summary>
    private static void ListCameraRenders(PlayState[] states)
    {
        var isSeen = !GameStates.WorldMenu.IsActive();
        // The menus of practice may still be closing when the play goes on.
        var isFree = IsPlaying && PlayState.Active is not { IsInPracticeMode: true };
        var covered = isSeen && !isFree ? CoveredByMenus : 0f;
        isSeen &= covered <= MostCovered;
        Instance.Alive()?.particlesAroundWheel.Alive()?.SetActive(isSeen && states.Length > 0);
        if (!isSeen) return;
        // A menu pushes the play down and out of sight.
        RenderPlayStateFeature.Layout? layout =
            covered > 0f ? new RenderPlayStateFeature.Layout { offset = new Vector3(0f, -2f * covered, 0f), fovScale = 1f } : null;
        foreach (var playState in states)
        {
            if (playState.playerIndex > 0 && !IsPlaying) return;
            var camera = playState.playerIndex > 0 ? playState.Container.Alive()?.PlayerCamera : null;
            TrackRenderer.AddCameraRender(new TrackRenderer.RenderSetup(camera, playState, layout));
        }
    }

    /// <summary>The crowd is heard when the song ends.</summary>
    private static void UpdateCrowd()
    {
        var isNearEnd = GameStates.PlayingGameRoot.IsActive() && PlayState.Active is { TrackData: { } track } active &&
            active.CurrentTrackTick > track.GameplayEndTick - CrowdComesBefore;
        if (!Utils.UpdateValue(ref _isCheering, isNearEnd) || SoundEffectAssets.Instance.Alive() is not { } sounds) return;
        if (isNearEnd) sounds.endSongCrowdSound.Play();
        else SoundEffectPlayer.Instance.StopOneShots(sounds.endSongCrowdSound);
    }
}
