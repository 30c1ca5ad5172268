/*
 * Fills the page for the game itself: language and scores first, then notes, then what is
 * displayed around the track. Build calls the builders of SettingParts from top to bottom, and
 * each call adds its row below the last. Rows made with Choice or Number store a number under the
 * given name, while language and track speed are plain options that go with handlers added here.
 * Rows marked with Shown, and the track speed, fade the rest of the screen while they change.
 */
using Zelk.Framework;

namespace Zelk.Scenes;

/// <summary>Language, how tracks come, and what is shown around them.</summary>
internal static class GamePage
{
    public static void Build(RectTransform page)
    {
        var language = page.Option("Settings_Language", "Language");
        language.SceneObject.Add<LanguageMultiChoiceHandler>();
        language.allowBarDisplay = false;
        page.Choice("Settings_PauseOnLostFocus", nameof(PlayerSettingsData.PauseOnLostFocus), SettingParts.OffOn);
        // Without those tables the row is missing altogether. The stored value counts what is
        // withheld: 0 sends all, 1 the usual and 2 nothing.
        if (CommonTables.AreThere)
            page.Choice("Settings_SendScores", nameof(PlayerSettingsData.DisableLeaderboardTypes),
                "Settings_SendAll", "Settings_SendUsual", "Settings_SendNone");

        page.Heading("Settings_Notes");
        var speed = page.Option("Settings_TrackSpeed", nameof(TrackPlayerSettings.TrackSpeedOverride));
        speed.SceneObject.Add<FadeOptionListener>();
        page.SceneObject.Add<AccessibilitySettingsChangeHandler>().trackSpeedOverrideOption = speed;
        page.Choice("Settings_MissedNotes", nameof(PlayerSettingsProfileStore.HideMissedNotes),
            "Settings_PassBy", "Settings_Vanish", "Settings_OnlyColoursPassBy");
        page.Choice("Settings_MissEffect", nameof(PlayerSettingsProfileStore.VisualMissEffectType), "Settings_Discreet", "Settings_Usual");

        page.Heading("Settings_Display");
        page.Choice("Settings_HudLayout", nameof(HUDPlayerSettings.HudLayout), "Settings_BesideTrack", "Settings_AboveTrack").Shown();
        // The usual view of the track leaves no room nearer than that.
        var distance = page.Number("Settings_HudDistance", nameof(HUDPlayerSettings.HudDistance), 20, 100, 10);
        // Choice sets this by itself, Number does not. The range here is 20 / 10 = 2 to 100 / 10 +
        // 1 = 11, in multiples of 10.
        distance.clampDisplayValueToRange = true;
        distance.Shown();
        page.Choice("Settings_Judgements", nameof(HUDPlayerSettings.JudgementPlacement),
            "UI_Disabled", "Settings_Right", "Settings_Left", "Settings_Top", "Settings_Bottom", "Settings_UpperMiddle").Shown();
        // With automatic at 0, each further name stands at its own number: 3 is stored for "3".
        page.Choice("Settings_JudgementCount", nameof(HUDPlayerSettings.JudgementLogCount), "Settings_Automatic", "1", "2", "3", "4", "5").Shown();
        page.Choice("Settings_PerfectPlus", nameof(PlayerSettingsProfileStore.PerfectPlusStyle),
            "Settings_Usual", "Settings_AsPerfect", "Settings_Bright", "Settings_Rainbow").Shown();
        page.Choice("Settings_FullCombo", nameof(HUDPlayerSettings.FullComboIndicatorStyle), "UI_Disabled", "Settings_Small", "Settings_Large").Shown();
        page.Choice("Settings_TimingBar", nameof(HUDPlayerSettings.AccuracyBarPlacement), "Settings_Bottom", "Settings_Top", "UI_Disabled").Shown();
        page.Choice("Settings_TimeBar", nameof(HUDPlayerSettings.TrackTimeBarPlacement), "Settings_Top", "Settings_Bottom", "UI_Disabled").Shown();
        page.Choice("Settings_TrackInfo", nameof(HUDPlayerSettings.HudTrackInfo), "UI_Disabled", "Settings_WithCover", "Settings_Small").Shown();
        page.ResetButton();
    }
}
