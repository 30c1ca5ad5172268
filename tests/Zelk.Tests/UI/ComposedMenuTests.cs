/*
 * Builds a small menu out of the interface helpers, draws it into an offscreen window and saves
 * the result as a picture. The look of the game and its translations are loaded first, because the
 * labels below are made from translation keys and palette colours. Frames are then stepped until
 * the letters are there, and two pixels are compared to see the glow.
 */
using Zelk.Scenes;
using Zelk.UI;

namespace Zelk.Tests.UI;

/// <summary>What menus are put together from. The picture lies in "pictures" beside the tests.</summary>
public class ComposedMenuTests
{
    [Fact]
    public void A_menu_in_the_look_of_the_game()
    {
        using var host = new TestHost();
        Window.OpenOffscreen(new Int2(1280, 720));
        GameLook.Load();
        new TranslationSystem().InitSettings(GameLook.SettingsOf<TranslationSystemSettings>("TranslationSystem"));
        var camera = new SceneObject("camera").Add<Camera>();
        camera.Background = new Color(0.043f, 0.031f, 0.125f);
        var canvas = Compose.Canvas("Menu", camera);

        var side = canvas.Box("Side", 230f, 300f, 40f, 0f, new Vector2(0f, 0.5f));
        side.Column(10f);
        string[] keys = ["PlaySong", "TutorialsTutorial", "CreateSong", "Help", "ExitGame"];
        for (var i = 0; i < keys.Length; i++)
        {
            var row = side.Box(keys[i], 230f, 44f);
            if (i == 0)
            {
                row.Shape(MenuColor.Accent, glow: 1.15f);
                row.Edge(MenuColor.White, glow: 2f);
            }
            else row.Panel();
            row.Fill("Text", 26f, 0f, 10f).Label(keys[i], 20f, color: i == 0 ? MenuColor.White : MenuColor.Soft);
        }

        var songs = canvas.Box("Songs", 480f, 380f, -40f, 0f, new Vector2(1f, 0.5f)).Panel(MenuColor.Accent, 1.8f, slant: 2.5f);
        songs.Box("Title", 400f, 40f, 30f, -14f, new Vector2(0f, 1f)).Label("UnlockType_NewSong", 26f);
        var list = songs.Fill("List", 24f, 46f, 24f, 52f).ScrollingColumn(8f);
        // Twelve rows of 40 with gaps of 8 need 12 * 40 + 11 * 8 = 568, more than the panel's
        // whole height of 380, so the list has something to scroll.
        for (var i = 0; i < 12; i++)
        {
            var row = list.content!.Box("Song", 430f, 40f).Panel(i == 2 ? MenuColor.Fresh : MenuColor.Edge, i == 2 ? 2.2f : 1f);
            row.Fill("Name", 24f, 0f, 90f).Text(new[] { "First Road", "Glass Harbour", "夜の電車", "Северный ветер", "밤하늘" }[i % 5], 18f);
            // The remainder binds before the sum: row 11 shows 7 + 33 % 40 = 40.
            row.Fill("Rating", 300f, 0f, 24f).Text($"{7 + i * 3 % 40}", 18f, TextAlignment.CaplineRight, MenuColor.Warm);
        }

        songs.Box("Hints", 430f, 30f, 26f, 10f, Vector2.Zero).Text(
            "<sprite=\"Glyphpad_a\" index=0 tint=1/> OK   <sprite=\"Glyphpad_b\" index=0 tint=1/> <sprite=\"Glyphlstick\" index=0 tint=1/>",
            16f, color: MenuColor.Soft);
        host.Step();
        // Glyphs still being made are finished between two frames, so that the picture doesn't
        // depend on how fast they come.
        GlyphAtlas.FinishNow();
        host.Step(3);

        var picture = new Picture().Save("composed-menu");
        // The edge of the chosen row shines into the dark beside it.
        var (beside, far) = (picture[56, 552], picture[20, 100]);
        // The margin of 12, summed over three channels, keeps small differences in the background
        // from passing as a glow.
        Assert.True(beside.r + beside.g + beside.b > far.r + far.g + far.b + 12, $"{beside} {far}");
    }
}
