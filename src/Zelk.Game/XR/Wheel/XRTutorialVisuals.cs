/*
 * Shows the tutorial step that the wheel's tutorialState is waiting for, and how far the player
 * has come in it. UpdateTutorial reads that state without changing it: it hides the object unless
 * the song is waiting and a tutorial configuration exists, and otherwise sets the text, the
 * indicators and the fading of the group.
 */
namespace Zelk.XR;

/// <summary>Says what to do with the hands, and how often it has been done.</summary>
public sealed class XRTutorialVisuals : Behaviour
{
    private const float Strength = 0.75f, LostWithoutHands = 0.5f;

    public TranslatedText? text;
    public SlantedRectangle?[] indicators = [];
    public CanvasGroup? canvasGroup;

    public void UpdateTutorial(PlayState? playState)
    {
        var progress = playState?.wheelState.wheelInputMethods.xrInputMethod?.tutorialState;
        if (progress is not { StopGame: true } || XRSystemSettings.Tutorial is not { } tutorial)
        {
            SceneObject.SetActive(false);
            return;
        }
        var step = tutorial.GetConfigForState(progress.state);
        text.SetTranslation(step.translation);
        ShowProgress(progress, step.counterRequirement);
        if (canvasGroup.IsAlive())
        {
            // With enabledAmount at 1 the alpha falls from 0.75 to 0.25 as timeWithNoHands goes
            // from 0 to 1, so the text dims but stays readable.
            canvasGroup.Alpha = progress.enabledAmount * (Strength - LostWithoutHands * progress.timeWithNoHands.Clamp01());
            canvasGroup.Transform.LocalScale = new Vector3(ZuSelectionListDisplay.ScaleForAlpha(progress.enabledAmount));
        }
        SceneObject.SetActive(true);
    }

    protected override void OnCreated() => canvasGroup ??= SceneObject.GetOrAdd<CanvasGroup>();

    private void ShowProgress(XRTutorialState progress, int required)
    {
        for (var i = 0; i < indicators.Length; i++)
        {
            if (indicators[i].Alive() is not { } indicator) continue;
            indicator.SceneObject.SetActive(i < required);
            // With counter at 1 the first is full, the second shows activeAmount and later ones
            // are empty. The clamp shows the -1 after a finished repeat as empty.
            indicator.InnerRadiusFillAmount = i == progress.counter ? progress.activeAmount.Clamp01() : i < progress.counter ? 1f : 0f;
        }
    }
}
