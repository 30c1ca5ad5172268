/*
 * Fills the page for window and picture: the screen first, through AddWindow, then quality, the
 * world behind the track, and the track itself. Rows made with Choice or Number store a number
 * under the given name and need nothing more here. The options for screen mode, size, refresh rate
 * and frame limit go to a GraphicsSettingsChangeHandler instead, which also gets the apply button.
 * Rows marked with Shown fade the rest while they change, so that the track can be seen.
 */
using Zelk.Framework;

namespace Zelk.Scenes;

/// <summary>The window, and how well and how richly everything is drawn.</summary>
internal static class PicturePage
{
    public static void Build(RectTransform page)
    {
        AddWindow(page);

        page.Heading("Settings_Quality");
        page.Choice("Settings_Effects", nameof(GraphicsSettingsDataStore.GraphicsLevel), "Settings_Low", "Settings_Medium", "Settings_High");
        page.Number("Settings_RenderScale", nameof(GraphicsSettingsDataStore.RenderScale), 50, 150, 10);
        // The number stored is the place in this list, not the count of samples: "2×" is 3 and
        // "4×" is 4.
        page.Choice("Settings_Edges", nameof(GraphicsSettingsDataStore._AntiAliasing), "UI_Disabled", "Settings_Fast", "Settings_Fine", "2×", "4×");
        page.Choice("Settings_WorldDetail", nameof(GraphicsSettingsDataStore._BackgroundQualityLevel), "Settings_Low", "Settings_Medium", "Settings_High");
        page.Number("Settings_Glow", nameof(GraphicsSettingsDataStore.BloomScale), 0, 100, 10).Shown();

        page.Heading("Settings_World");
        // The two fixed names take 0 and 1, so the first world offered is 2. Saved choices keep
        // their meaning while the order of Worlds.Offered stays, and each world needs a text under
        // "Settings_" and its name.
        page.Choice("Settings_WorldChoice", nameof(PlayerSettingsData.BackgroundOverride),
            ["Settings_OfTheSong", "Settings_GroundAndSky", .. Worlds.Offered.Select(static world => $"Settings_{world.Name}")]);
        page.Choice("Settings_Lyrics", nameof(PlayerSettingsData.EnableBackgroundLyrics), SettingParts.OffOn);
        page.Choice("Settings_Equaliser", nameof(PlayerSettingsData.DisableEQ), SettingParts.OnOff);
        page.Number("Settings_EqualiserLight", nameof(PlayerSettingsData.EQOpcaticy), 0, 100, 5);

        page.Heading("Settings_Track");
        // Below zero the division still comes out even: -20 / 10 = -2 to 80 / 10 + 1 = 9, in
        // multiples of 10.
        page.Number("Settings_Zoom", nameof(GraphicsSettingsDataStore.GameplayCameraZoom), -20, 80, 10).Shown();
        page.Number("Settings_TrackOpacity", nameof(PlayerProfileStore.TrackOpacity), 30, 100, 5).Shown();
        page.Number("Settings_PatternOpacity", nameof(PlayerProfileStore.TrackSkinOpacity), 0, 100, 5).Shown();
        page.Number("Settings_PatternColour", nameof(PlayerProfileStore.TrackSkinSaturation), 0, 100, 5).Shown();
        page.Choice("Settings_PatternCycle", nameof(PlayerProfileStore.TrackSkinHueCycleStyle),
            "UI_Disabled", "Settings_EveryFourBars", "Settings_EveryBar", "Settings_EveryBeat").Shown();
        page.Number("Settings_PatternShadow", nameof(PlayerProfileStore.TrackSkinNoteShadow), 0, 100, 5).Shown();
        page.Number("Settings_BeamLength", nameof(PlayerSettingsProfileStore.NoteBeamLength), 0, 100, 5).Shown();
        page.Number("Settings_BeamBrightness", nameof(PlayerSettingsProfileStore.NoteBeamBrightness), 0, 100, 5).Shown();
        page.Number("Settings_LinesLength", nameof(PlayerSettingsProfileStore.TrackLinesLength), 0, 100, 5).Shown();
        page.Number("Settings_LinesBrightness", nameof(PlayerSettingsProfileStore.TrackLinesBrightness), 0, 100, 5).Shown();
        page.Choice("Settings_LinesColour", nameof(PlayerSettingsProfileStore._EnableColoredTrackLines), SettingParts.OffOn).Shown();
        page.ResetButton();
    }

    private static void AddWindow(RectTransform page)
    {
        var screen = page.SceneObject.Add<GraphicsSettingsChangeHandler>();
        // The second text just names the row. Nothing is stored under it here, unlike the names
        // given to Choice and Number.
        screen.screenModeOption = page.Option("Settings_ScreenMode", "Screen mode");
        screen.screenSizeOption = page.Option("Settings_ScreenSize", "Screen size");
        screen.refreshRateOption = page.Option("Settings_RefreshRate", "Refresh rate");
        // It comes and goes without moving what lies below.
        var apply = page.Box("Apply place", 0f, SettingParts.RowHeight).Fill("Apply");
        screen.applyResolutionButton = apply.Button("Settings_Apply", 15f, TextAlignment.Center);
        apply.Primary();
        page.Choice("Settings_VSync", nameof(GraphicsSettingsDataStore.Vsync), SettingParts.OffOn);
        screen.frameRateLimitOption = page.Option("Settings_FrameLimit", "Frame limit");
        // 0 stands for automatic, and the other names equal their numbers.
        page.Choice("Settings_Queue", nameof(GraphicsSettingsDataStore.BufferingFrameCount), "Settings_Automatic", "1", "2", "3");
    }
}
