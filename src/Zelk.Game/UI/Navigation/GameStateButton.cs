namespace Zelk.UI;

/// <summary>Takes the player to a screen when the button beside it is pressed.</summary>
[UpdateIn(UpdateGroup.Controls)]
public sealed class GameStateButton : Component
{
    internal const string MethodName = nameof(ChangeGameState);

    /// <summary>By its name; of several, the one that lies nearest.</summary>
    public string? state;

    /// <summary>Some screens cost an unfinished play: the player is asked first.</summary>
    public void ChangeGameState()
    {
        var next = GameStates.FindRelativeToDeepestState(state);
        if (next is not { Config.requireConfirmationIfMidGame: true } || !GameStates.PlayingTrackContainer.IsActive() ||
            PlayState.Active is not { Completed: false }) next.BecomeActive();
        else
            ModalMessageDialog.Instance?.AddMessage(
                new TranslationReference("AbandoningRunWarning_Message").TranslationOrKey, new TranslationReference("AbandoningRunWarning_Title"),
                next.BecomeActive, Strings.UI_Yes, ModalMessageDialog.EmptyCallback, Strings.UI_No);
    }

    protected override void OnCreated() => SceneObject.Get<Button>().RegisterOnClick(ChangeGameState);
}
