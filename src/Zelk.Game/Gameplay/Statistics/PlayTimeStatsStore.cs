namespace Zelk.Gameplay;

/// <summary>How many seconds the player has spent where.</summary>
public sealed class PlayTimeStatsStore : DataStore<PlayTimeStatsStore>
{
    public IPlayerValue? InGame, InEditor, InMenu, InPractice;

    public override string KeyPrefix => "Stat.Time.";

    /// <summary>A second alone is no reason to save.</summary>
    public void OnNewSecond()
    {
        using var _ = ISaveDataFile.DisableMakeDirty.SetValue(true);
        GetActiveValue().AddValue(1);
    }

    /// <summary>Where this second counts; none while something loads.</summary>
    public IPlayerValue? GetActiveValue()
    {
        if (GameStates.WorldMenu.IsAndShouldBeActive()) return InMenu;
        if (!GameStates.PlayingGameRoot.IsAndShouldBeActive()) return null;
        if (GameStates.PausedTrack.IsAndShouldBeActive() || !GameStates.PlayingTrackContainer.IsAndShouldBeActive())
            return InMenu;
        if (PlayState.Active is not { } playState) return null;
        if (playState.IsInPracticeMode) return InPractice;
        return playState.SetupParameters.editMode || GameStates.EditingTrack.IsAndShouldBeActive() ? InEditor : InGame;
    }
}
