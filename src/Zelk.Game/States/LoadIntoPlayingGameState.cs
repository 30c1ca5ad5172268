/*
 * Holds a track handle while its track loads, then passes on to the play or the editor, or back to
 * the world menu when loading fails. CanBecomeActive starts the load and holds the state back
 * until it is done. Once active, GoOn runs on entry and again on updates until FindNextState names
 * a target.
 */
namespace Zelk.States;

/// <summary>A track loads behind the covered screen. Then the play begins, or the editor, or the menu is back.</summary>
public sealed partial class LoadIntoPlayingGameState : GameState
{
    private const float NoticeSeconds = 4f;

    /// <summary>
    /// Write it through Handle, whose setter lets TrackLoadingSystem.ChangeHandle swap the
    /// reference; a direct write would bypass that.
    /// </summary>
    private PlayableTrackDataHandle? _handle;

    static LoadIntoPlayingGameState() => StaticState.OnReset(static () => OnLevelLoad = null);

    /// <summary>A loaded track has been handed on.</summary>
    public static event Action? OnLevelLoad;

    /// <summary>What is being loaded. The state holds on to it.</summary>
    public PlayableTrackDataHandle? Handle
    {
        get => _handle;
        internal set => TrackLoadingSystem.Instance?.ChangeHandle(ref _handle, value);
    }

    public override GameStateActivationAbility CanBecomeActive()
    {
        if (_handle == null || _handle.HasAnyCriticalIssue()) return GameStateActivationAbility.Unable;
        _handle.LoadIfNeeded();
        // Before the scenes are activated the state may be entered with the track unloaded; GoOn
        // then does the waiting.
        return _handle.IsLoaded() || !GameStateManager.AllScenesLoadedAndActivated
            ? GameStateActivationAbility.Ready
            : GameStateActivationAbility.NotReady;
    }

    public override void UpdateGameState(bool shouldBeOpen, bool closeMenusImmediately)
    {
        base.UpdateGameState(shouldBeOpen, closeMenusImmediately);
        if (IsActive && ShouldBeActive) GoOn();
    }

    /// <summary>What could not be loaded is let go, so that it can be tried anew.</summary>
    public override void OnGivenUp()
    {
        // Missing music is asked for by name, so it goes before the general notice about a
        // corrupted file.
        if (_handle?.FindMissingMusic() is { } music) AskForMusic(music);
        else if (_handle?.HasAnyCriticalIssue() == true) NotificationSystemGUI.AddMessage(Strings.FileCorrupted.Translation, NoticeSeconds, false);
        Handle = null;
    }

    private static void AskForMusic(string name) => ModalMessageDialog.Instance?.AddMessage(
        Strings.Own_MusicMissing.Formated(SdfText.Plain(name)), null, ModalMessageDialog.EmptyCallback, Strings.Okay);

    protected override void OnBecameActive()
    {
        TrackPreviewHelper.WantedPreviewHandle = null;
        GoOn();
    }

    protected override void OnBecameInactive()
    {
        SpectrumProcessor.Instance.Clear();
        Handle = null;
    }

    private void GoOn()
    {
        if (FindNextState() is not { } next) return;
        // A target within PlayingGameRoot receives the handle here, before the state lets go of
        // its own hold below. Other targets go through OnGivenUp, which reports what failed, if
        // anything.
        if (next.IsChildOfOrThis(GameStates.PlayingGameRoot)) Track.PlayHandle = _handle;
        else OnGivenUp();
        Handle = null;
        next.BecomeActive();
        OnLevelLoad?.Invoke();
    }

    private GameState? FindNextState()
    {
        // Failure is checked before loading, so a broken handle leads to the menu instead of
        // waiting. Null means not loaded yet, and GoOn tries again on the next update.
        if (_handle == null || _handle.HasAnyCriticalIssue()) return GameStates.WorldMenu;
        if (!_handle.IsLoaded()) return null;
        return _handle.Setup.SetupParameters.editMode && GameStates.EditingTrack != null
            ? GameStates.EditingTrack
            : GameStates.SwitchToPlayingTrackOnceLoaded;
    }
}
