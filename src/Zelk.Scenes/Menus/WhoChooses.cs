/*
 * Covers a button for a moment with the name of the player who chooses, when somebody else presses
 * submit. AddTo builds the hidden words over the button and hands them to the component. Each
 * update then sets _left to its full time or counts it down, and derives the alpha from it.
 */
using Zelk.Framework;
using Zelk.Input;
using Zelk.Services;
using Zelk.UI;

namespace Zelk.Scenes;

/// <summary>Menus follow one of those who share the screen. Whoever else presses a button is told whose it is.</summary>
internal sealed class WhoChooses : Behaviour
{
    private const float Seconds = 1.8f, Fade = 0.3f;

    public CanvasGroup? words;
    public TranslatedText? text;

    /// <summary>
    /// Seconds for which the words still show, from Seconds down to 0, in unscaled time.
    /// </summary>
    [NotStored] private float _left;

    /// <param name="button">Has everything else on it already: the words cover it.</param>
    public static void AddTo(RectTransform button, float size)
    {
        var place = button.Fill("Who chooses");
        var ground = place.Shape(MenuColor.Deep, 6f);
        // Neither the ground nor the group may catch the pointer, or the button below could not be
        // pressed.
        ground.RaycastTarget = false;
        var answer = button.SceneObject.Add<WhoChooses>();
        answer.words = place.SceneObject.Add<CanvasGroup>();
        (answer.words.Alpha, answer.words.BlocksRaycasts) = (0f, false);
        var words = place.Fill("Words", 14f, 0f, 14f);
        answer.text = words.Label("Players_Chooses", size, TextAlignment.Center);
        words.Shrink(size);
    }

    protected override void OnDisable() => _left = 0f;

    protected override void OnUpdate()
    {
        _left = IsPressedByOther() ? Seconds : MathF.Max(_left - Clock.UnscaledDelta, 0f);
        // Above 0.3 seconds this is cut to 1, so the words stand fully for 1.5 seconds and then
        // fade.
        var alpha = (_left / Fade).Clamp01();
        if (!words.IsAlive() || words.Alpha == alpha) return;
        words.Alpha = alpha;
        // Reached only if the alpha has changed: a press while the words show fully prolongs them
        // but leaves the text.
        if (_left == Seconds) text.SetStringParam(Strings.GetMPPlayer(LocalMultiplayerSystem.ActiveMenuPlayerIndex)?.Translation);
    }

    private static bool IsPressedByOther()
    {
        // Nobody is told anything while the screen is not shared, another menu lies over this one,
        // or there is no player service.
        if (!LocalMultiplayerSystem.IsShared || GameStateManager.Instance?.CurrentOverrideMenu != null || PlayerServiceManager.Instance is not { } manager) return false;
        foreach (var controller in manager.GetAllGameControllers())
            if (controller.GetKeyDown(ZelkCommands.Submit) && !InputMapping.AllControllers.Contains(controller)) return true;
        return false;
    }
}
