/*
 * Guards the way into and out of a play. While the state is active but should no longer be,
 * UpdateGameState has AskWhetherToLeave decide, and CanBecomeInactive reports the decision held in
 * _mayLeave. Between OnBecameActive and OnBecameInactive MayQuit listens for quit requests, so
 * closing the window with unsaved changes brings up a question too. Both paths share
 * _leadsOutOfGame: a quit request that arrives during a leave question turns a yes there into
 * Quit.
 */
namespace Zelk.States;

/// <summary>Everything that belongs to a play. Some plays are not left without a question.</summary>
public partial class PlayingGameRootGameState : GameState
{
    /// <summary>
    /// Null means not asked yet, and CanBecomeInactive then answers NotReady. Ready lets the state
    /// go, NotReady waits for an answer, Unable means that the player chose to stay.
    /// </summary>
    private GameStateActivationAbility? _mayLeave;

    /// <summary>The window was closed while a question about leaving was open. Its answer goes for both.</summary>
    private bool _leadsOutOfGame;

    public override GameStateActivationAbility CanBecomeActive()
    {
        if (Track.PlayHandle is not { } handle || handle.HasAnyCriticalIssue() || BackgroundManager.Instance.Alive() is not { } world)
            return GameStateActivationAbility.Unable;
        return handle.IsLoaded() && world.IsLoaded ? GameStateActivationAbility.Ready : GameStateActivationAbility.NotReady;
    }

    /// <summary>A question that comes up while the screen is covered can't be answered before the next state has uncovered it.</summary>
    public override GameStateActivationAbility CanBecomeInactive() =>
        ModalMessageDialog.Instance is { IsActive: true } && GameStateManager.Instance is not { ScreenTransitioner.IsTransitioning: true }
            ? GameStateActivationAbility.NotReady
            : _mayLeave ?? GameStateActivationAbility.NotReady;

    public override void UpdateGameState(bool shouldBeOpen, bool closeMenusImmediately)
    {
        if (IsActive)
        {
            // Being wanted again drops the old answer, so the next attempt to leave asks anew. The
            // null check below keeps an open question from being added again every frame.
            if (ShouldBeActive) _mayLeave = null;
            else if (_mayLeave == null) AskWhetherToLeave();
        }
        base.UpdateGameState(shouldBeOpen, closeMenusImmediately);
    }

    protected override void OnBecameActive()
    {
        App.QuitRequested += MayQuit;
        Track.PlayTrack();
        SaveDataLoader.ApplyGraphicsLevel(force: true);
    }

    protected override void OnBecameInactive()
    {
        App.QuitRequested -= MayQuit;
        Track.StopTrack();
        SaveDataLoader.ApplyGraphicsLevel(force: true);
    }

    private void AskWhetherToLeave()
    {
        // Leaving is free unless Ask replaces this with NotReady, so it must be set first. Without
        // a play, a reason to ask or a dialog, Ready stands.
        _mayLeave = GameStateActivationAbility.Ready;
        if (PlayState.Active is not { } play) return;
        if (play.IsDailyTrial() && play.playStateStatus != PlayStateStatus.Success)
            Ask(nameof(Strings.DailyExitWarning), nameof(Strings.Accept), nameof(Strings.Cancel), static () => { });
        else if (FindUnsavedTrack() is { } track)
            Ask(nameof(Strings.TrackEditor_UnsavedChangesWarning), nameof(Strings.UI_Yes), nameof(Strings.UI_No), track.DiscardChanges);
    }

    /// <summary>Closing the window loses as much as leaving the editor does.</summary>
    private bool MayQuit()
    {
        // With nothing to lose, or no dialog to ask in, the quit goes through. Otherwise it is
        // refused for now, and Quit starts it again after a yes.
        if (FindUnsavedTrack() == null || ModalMessageDialog.Instance is not { } dialog) return true;
        _leadsOutOfGame = true;
        dialog.AddMessage(
            Strings.TrackEditor_UnsavedChangesWarning.Translation, null, Quit, Strings.UI_Yes, ModalMessageDialog.EmptyCallback, Strings.UI_No,
            ModalMessageDialog.ModalMessage.ButtonTypes.Cancel);
        return false;
    }

    private void Quit()
    {
        FindUnsavedTrack()?.DiscardChanges();
        // Unsubscribed before quitting, so MayQuit can't refuse this one.
        App.QuitRequested -= MayQuit;
        App.Quit();
    }

    private static PlayableTrackData? FindUnsavedTrack() =>
        PlayState.Active is { SetupParameters.editMode: true, TrackData: { } track } && track.HasUnsavedChanges() ? track : null;

    private void Ask(string question, string yes, string no, Action agreed)
    {
        // The flag is cleared with a new question, so a quit refused earlier does not turn a yes
        // to this one into Quit.
        if (ModalMessageDialog.Instance is not { } dialog) return;
        (_mayLeave, _leadsOutOfGame) = (GameStateActivationAbility.NotReady, false);
        dialog.AddMessage(new ModalMessageDialog.ModalMessage
        {
            message = new TranslationReference(question).Translation,
            affirmativeText = new TranslationReference(yes),
            affirmativeCallback = () =>
            {
                agreed();
                if (_leadsOutOfGame) Quit();
                else _mayLeave = GameStateActivationAbility.Ready;
            },
            cancelText = new TranslationReference(no),
            cancelCallback = () => _mayLeave = GameStateActivationAbility.Unable,
            defaultButton = ModalMessageDialog.ModalMessage.ButtonTypes.Cancel,
        });
    }
}
