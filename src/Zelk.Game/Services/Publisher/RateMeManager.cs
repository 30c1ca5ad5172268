using System.Collections;
using MarluneKit;

namespace Marlune.RateMeExperience;

/// <summary>Asks the player to rate the game. There is none where nobody can give a rating.</summary>
public sealed class RateMeManager : Component
{
    public SceneObject? _rateMeViewTemplate;

    static RateMeManager() => StaticState.OnReset(static () => Instance = null);

    public static RateMeManager? Instance { get; private set; }

    public void ShowPopup()
    {
        if (_rateMeViewTemplate.IsAlive()) StandaloneMenu.Open(_rateMeViewTemplate);
    }

    /// <summary>Nobody is asked a second time, at whichever start.</summary>
    public void ShowPopupOnceEver()
    {
        if (PlayerSettingsData.Instance?.HasShownRateMe is not { Value: 0 } hasBeenShown) return;
        hasBeenShown.Value = 1;
        ShowPopup();
    }

    public IEnumerator DelayShowPopup(int seconds)
    {
        yield return new WaitSeconds(seconds);
        // Nobody is asked in the middle of a song.
        while (!GameStateManager.AllScenesLoadedAndActivated || GameStates.PlayingGameRoot.IsActive()) yield return null;
        ShowPopupOnceEver();
    }

    protected override void OnCreated()
    {
        Instance = this;
        if (PublisherSettings.Instance.ShowRateMeAfterMinutes is > 0f and var minutes) StartRoutine(DelayShowPopup((int)(minutes * 60f)));
    }
}
