using ZuMenuPlay.LevelComplete;

namespace Zelk.UI;

/// <summary>Says that a play was won without a single miss, or that nothing in it was less than perfect.</summary>
public sealed class FullComboName : Behaviour, ISelectionListItemHandler
{
    public TranslatedText? text;

    /// <summary>Seen only where there is something to say.</summary>
    public SceneObject? shown;

    public void SetupListItem(ItemWithContext item)
    {
        var key = GetKey((item.item as IPlayStateItem)?.PlayState);
        text.SetTranslationKey(key);
        shown.Alive()?.SetActiveIfNeeded(key != "");
    }

    private static string GetKey(PlayState? play)
    {
        if (play is not { playStateStatus: PlayStateStatus.Success, MaxCombo: > 0 } || ZuSelectionListItemDisplay_LessonDone.IsLesson(play)) return "";
        return play.FullComboState switch
        {
            FullComboState.None => "",
            >= FullComboState.Perfect => "Results_PerfectCombo",
            _ => "Results_FullCombo",
        };
    }
}
