namespace Zelk.States;

/// <summary>Lets the scene of the play settle for some frames before the music starts. What was asked on the way is answered first.</summary>
public partial class SwitchToPlayingTrackOnceLoadedGameState : GameState
{
    private const int FramesToSettle = 6;
    private int _framesOpen;

    public override void UpdateGameState(bool shouldBeOpen, bool closeMenusImmediately)
    {
        // In the next frame the screen begins to open, and what the menu has left is collected.
        if (shouldBeOpen && _framesOpen == FramesToSettle - 1) ShaderPreparation.Run(RenderPlayStateFeature.HudBackingKeyword);
        if (shouldBeOpen && _framesOpen++ > FramesToSettle && ShouldBeActive && ModalMessageDialog.Instance is not { IsAsking: true })
        {
            GameStates.PlayingTrack.BecomeActive();
            shouldBeOpen = false;
        }
        base.UpdateGameState(shouldBeOpen, closeMenusImmediately);
    }

    protected override void OnBecameActive() => _framesOpen = 0;
}
