namespace Zelk.States;

/// <summary>A short flight from the menus into the play, which can be skipped.</summary>
public partial class LaunchToGameTransitionGameState : GameState
{
    public override GameStateActivationAbility CanBecomeInactive() =>
        LaunchToGameTransitionTimeline.IsComplete() ? GameStateActivationAbility.Ready : GameStateActivationAbility.NotReady;

    public override void UpdateGameState(bool shouldBeOpen, bool closeMenusImmediately)
    {
        base.UpdateGameState(shouldBeOpen, closeMenusImmediately);
        if (!shouldBeOpen) return;
        // That takes long enough for the song to load.
        GameStates.LoadIntoPlayingGameState?.Handle?.LoadIfNeeded();
        // Whoever is asked something presses the answer.
        if (ModalMessageDialog.Instance is not { IsActive: true } && InputMapping.DidPressSkipInput()) LaunchToGameTransitionTimeline.Finish();
        // Its end stays in sight until the screen is covered.
        if (LaunchToGameTransitionTimeline.IsComplete()) GameStates.LoadIntoPlayingGameState.BecomeActive();
    }

    protected override void OnBecameActive()
    {
        LaunchToGameTransitionTimeline.Activate(IsFirstLesson());
        LoadIntoPlayingGameState.PlayStartSound();
    }

    protected override void OnBecameInactive()
    {
        LaunchToGameTransitionTimeline.Deactivate();
        if (GameStates.LoadIntoPlayingGameState is { ShouldBeActive: false } loading) loading.Handle = null;
        // So that the player comes back to the songs. Whoever has turned back on the way has chosen a menu already.
        if (this.IsChosenSibling() && GameStates.LevelSelect is { } songs && GameStates.WorldMenu is { } menu) songs.BecomeActiveUntilGameState(menu);
    }

    private static bool IsFirstLesson() =>
        GameStates.LoadIntoPlayingGameState?.Handle?.Setup.TrackDataSegments.GetFirstElementOrDefault()
            is { difficulty: TrackData.DifficultyType.Easy, metadata: { TrackInfoMetadata.trackType: TrackType.Tutorial, Stats: { } stats } } &&
        stats.GetTimesAttemptedDifficulty(TrackData.DifficultyType.Easy) == 0;
}
