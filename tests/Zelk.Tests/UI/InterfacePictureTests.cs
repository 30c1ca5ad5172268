/*
 * Draws texts, panels, lists, fields, numbers and graphs with real graphics and measures how much
 * of chosen areas is lit. A test places its parts on the shared canvas with Shape and Label, lets
 * frames pass and reads the window back into a Picture; Draw does this and saves it under a name.
 * The areas are given in the same coordinates as the parts, on a surface of 640 by 360 with the
 * origin at the lower left. Bounds are loose where letters are concerned and exact where something
 * must be wholly dark or filled.
 */
using Zelk.UI;

namespace Zelk.Tests.UI;

/// <summary>Draws interfaces for real. The pictures lie in "pictures" beside the tests.</summary>
public class InterfacePictureTests : IDisposable
{
    /// <summary>
    /// Real graphics are needed here, as the pictures are read back from what was drawn.
    /// </summary>
    private readonly TestHost _host = new(graphics: true);
    private readonly Canvas _canvas = UiBuilder.Canvas();

    public InterfacePictureTests() => GameLook.Load();

    public void Dispose() => _host.Dispose();

    [Fact]
    public void Five_scripts_in_one_column()
    {
        // Latin, accented Latin, Cyrillic, Japanese and Chinese, and Korean: one font can't be
        // expected to have them all, so the fallbacks are used as well.
        string[] lines = ["Play the wheel 0123456789", "Zażółć gęślą jaźń · ğışçöü", "Крути колесо в ритме", "音楽に合わせて回そう · 转动轮盘 · 轉動輪盤", "바퀴를 돌려요"];
        for (var i = 0; i < lines.Length; i++)
        {
            var text = _canvas.Add<SdfUiText>("line", 30f, 290f - i * 62f, 600f, 50f);
            (text.Text, text.FontSize, text.Alignment) = (lines[i], 30f, TextAlignment.Left);
        }
        _host.Step();
        GlyphAtlas.FinishNow();
        _host.Step();
        var picture = new Picture().Save("five-scripts");
        // Less than 5% lit would mean missing letters, more than 60% filled boxes in their place.
        for (var i = 0; i < lines.Length; i++) Assert.InRange(picture.LitIn(30, 290 - i * 62, 200, 50), 0.05f, 0.6f);
    }

    [Fact]
    public void Another_window_shows_the_same_texts()
    {
        var text = _canvas.Add<SdfUiText>("text", 30f, 200f, 600f, 50f);
        (text.Text, text.FontSize, text.Alignment) = ("Play the wheel", 30f, TextAlignment.Left);
        _host.Step();
        GlyphAtlas.FinishNow();
        _host.Step();
        // Measured before the window changes, as the value that the second window has to reach.
        var lit = new Picture().LitIn(30, 200, 200, 50);
        Assert.True(lit > 0.05f);
        Window.OpenOffscreen(Window.Size);
        // A single frame and no FinishNow: the glyphs made for the first window must be usable in
        // the new one at once.
        _host.Step();
        // Exactly equal, since the size is the same and nothing else has changed.
        Assert.Equal(lit, new Picture().LitIn(30, 200, 200, 50));
    }

    [Fact]
    public void A_panel_of_slanted_shapes()
    {
        // A background over the whole surface, drawn first so that the rest lies on top of it.
        Shape(0f, 0f, 640f, 360f, 0f, GameLook.Night);
        for (var i = 0; i < 4; i++)
        {
            var selected = i == 1;
            // Each row moves 14 to the right and 62 down, so the row edges follow the slant. The
            // selected row, i = 1, lies at x = 74, y = 188 and is 300 wide.
            var (x, y, width) = (60f + i * 14f, 250f - i * 62f, selected ? 300f : 260f);
            var glow = Shape(x, y, width, 48f, selected ? 3.5f : 0f, GameLook.Menu);
            (glow.Slant, glow.Radius, glow.SlantFit) = (15f, 6f, SlantFitType.FitInside);
            // Same place and slant as the shape below it. With an inner fill of 0 just a rim of
            // 1.5 is drawn, and the filling under it stays visible.
            var edge = Shape(x, y, width, 48f, selected ? 2f : 3f, GameLook.Menu);
            (edge.Slant, edge.Radius, edge.InnerRadius, edge.InnerRadiusFillAmount, edge.SlantFit) = (15f, 6f, 1.5f, 0f, SlantFitType.FitInside);
            var label = _canvas.Add<SdfUiText>("label", x + 30f, y, width, 48f);
            (label.Text, label.FontSize, label.Alignment) = (new[] { "PLAY", "SONGS", "CUSTOMISE", "OPTIONS" }[i], 24f, TextAlignment.CaplineLeft);
        }
        // A radius of 65 is half of 130 and makes the rectangle a circle. The empty inside leaves
        // a ring, of which 70% is drawn.
        var ring = Shape(440f, 180f, 130f, 130f, 4f, GameLook.Menu);
        (ring.Radius, ring.InnerRadius, ring.InnerRadiusFillAmount, ring.RadialFillAmount) = (65f, 10f, 0f, 0.7f);
        for (var i = 0; i < 5; i++)
        {
            // The badges have 3 to 7 corners and go through the palette in half steps, which lie
            // between two of its colours.
            var badge = _canvas.Add<RoundedPolygon>("badge", 400f + i * 42f, 90f, 36f, 36f);
            (badge.Palette, badge.ColorIndex, badge.Sides, badge.CornerRadius, badge.InnerRadiusFillAmount) = (GameLook.Menu, 3f + i * 0.5f, 3f + i, 4f, 1f);
        }
        _host.Step();
        GlyphAtlas.FinishNow();
        _host.Step();
        var picture = new Picture().Save("slanted-panel");
        // The area lies within the selected row, from 188 to 236 in height. A glow without its
        // filling wouldn't reach half.
        Assert.True(picture.LitIn(90, 200, 200, 30) > 0.5f);
    }

    [Fact]
    public void A_panel_leans_when_it_is_told_to_later()
    {
        var panel = Shape(100f, 100f, 200f, 100f, 3f, GameLook.Menu);
        // The upright panel is built in this frame, so the slant set afterwards has to cause a
        // rebuild.
        _host.Step();
        (panel.SlantFit, panel.Slant) = (SlantFitType.FitInside, 45f);
        _host.Step();
        var picture = new Picture();
        // At 45 degrees the left edge moves right by as much as it rises, from x = 100 at y = 100
        // to x = 200 at y = 200. The first area ends at x = 135, left of that edge at 160, and
        // stays dark. The second lies between both edges and is full.
        Assert.Equal((0f, 1f), (picture.LitIn(105, 160, 30, 35), picture.LitIn(205, 170, 50, 25)));
    }

    [Fact]
    public void A_scrolled_list_ends_at_the_edges_of_its_mask()
    {
        Shape(0f, 0f, 640f, 360f, 0f, GameLook.Night);
        // The view reaches from y = 60 to y = 300; these bounds are measured at the end.
        var view = _canvas.Add<RectTransform>("view", 120f, 60f, 400f, 240f);
        view.SceneObject.Add<RectMask>().Softness = new Vector2(0f, 24f);
        // At -360 the upper end of the content, 600 high, meets the upper end of the view at 240,
        // so the list starts at its top.
        var content = view.Add<RectTransform>("content", 0f, -360f, 400f, 600f);
        var list = view.SceneObject.Add<CustomScrollRect>();
        (list.content, list.horizontal) = (content, false);
        for (var i = 0; i < 12; i++)
        {
            var selected = i == 5;
            var row = Shape(content, 10f, 550f - i * 50f, 380f, 42f, selected ? 3f : 1.5f, selected ? GameLook.Menu : GameLook.Night);
            (row.Slant, row.Radius, row.SlantFit) = (12f, 5f, SlantFitType.FitInside);
            var edge = Shape(content, 10f, 550f - i * 50f, 380f, 42f, selected ? 2f : 7f, GameLook.Menu);
            (edge.Slant, edge.Radius, edge.InnerRadius, edge.InnerRadiusFillAmount, edge.SlantFit) = (12f, 5f, 1.2f, 0f, SlantFitType.FitInside);
            Label(content, 34f, 550f - i * 50f, 300f, 42f, $"Song number {i + 1}", 20f, TextAlignment.CaplineLeft);
        }
        // Half of the hidden 360 is scrolled away. The view then shows the content from 180 to
        // 420, with the selected row at 300 in it and rows cut at both ends.
        list.VerticalNormalizedPosition = 0.5f;
        var picture = Draw("scrolled-list");
        // Just above the view at 300 and just below it at 60 nothing may be lit. The background
        // counts as dark.
        Assert.Equal(0f, picture.LitIn(130, 302, 380, 30));
        Assert.Equal(0f, picture.LitIn(130, 20, 380, 38));
        // Keeps away from the soft edges of 24, where rows fade.
        Assert.True(picture.LitIn(130, 90, 380, 180) > 0.1f);
    }

    [Fact]
    public void A_text_field_shows_caret_and_selection()
    {
        var events = UiBuilder.EventSystem();
        Shape(0f, 0f, 640f, 360f, 0f, GameLook.Night);
        var fields = new InputField[2];
        for (var i = 0; i < 2; i++)
        {
            var back = Shape(120f, 210f - i * 90f, 400f, 54f, 1.5f, GameLook.Night);
            (back.Slant, back.Radius, back.SlantFit) = (12f, 6f, SlantFitType.FitInside);
            var edge = Shape(120f, 210f - i * 90f, 400f, 54f, 3f + i, GameLook.Menu);
            (edge.Slant, edge.Radius, edge.InnerRadius, edge.InnerRadiusFillAmount, edge.SlantFit) = (12f, 6f, 1.5f, 0f, SlantFitType.FitInside);
            var field = fields[i] = back.SceneObject.Add<InputField>();
            field.textViewport = back.Add<RectTransform>("viewport", 24f, 4f, 350f, 46f);
            // Cuts off what is longer than the field, along with the caret and the selection.
            field.textViewport.SceneObject.Add<RectMask>();
            field.textComponent = Label(field.textViewport, 0f, 0f, 350f, 46f, "", 26f, TextAlignment.CaplineLeft);
            // The fields get their content before one of them is active, without telling listeners
            // of a change.
            field.SetTextWithoutNotify(i == 0 ? "Turn the wheel" : "Search for a song");
        }
        // The event system has to know the field as selected before typing starts, so that the
        // keys go to it.
        events.SetSelectedObject(fields[1].SceneObject);
        fields[1].ActivateForTyping();
        var keyboard = _host.Keyboard;
        _host.Step(2);
        // Home puts the caret before the first letter, wherever activation left it.
        keyboard.Press(KeyCode.Home);
        _host.Step();
        // Shift stays down during the steps that follow, which turns moving the caret into
        // selecting.
        keyboard.Press(KeyCode.LeftShift);
        _host.Step();
        // Six steps cover the six letters of "Search". Each press and each release gets its own
        // frame, otherwise several would count as one.
        for (var i = 0; i < 6; i++)
        {
            keyboard.Press(KeyCode.RightArrow);
            _host.Step();
            keyboard.Release(KeyCode.RightArrow);
            _host.Step();
        }
        var picture = Draw("text-field");
        // The selection lies behind the first word and not behind the last one.
        Assert.True(picture[146, 135].b > 150 && picture[235, 135].b < 100, $"{picture[146, 135]} {picture[235, 135]}");
    }

    [Fact]
    public void A_score_that_rolls()
    {
        var camera = new SceneObject("camera").Add<Camera>();
        camera.Background = new Color(0.043f, 0.031f, 0.125f);
        (_canvas.Mode, _canvas.WorldCamera, _canvas.PlaneDistance) = (CanvasMode.Camera, camera, 10f);
        var places = new TextNumber[4];
        for (var i = 0; i < places.Length; i++)
        {
            // The number is a point of 1 by 1 in a box of its own, 400 wide; where it stands
            // follows from that box and not from its own size.
            var number = places[i] = _canvas.Add<RectTransform>("box", 60f, 270f - i * 75f, 400f, 70f).Add<TextNumber>("number", 0f, 0f, 1f, 1f);
            (number.font, number.palette, number.paletteIndex) = ("Number", GameLook.Menu, 2f + i);
        }
        // The last number starts at the left, which is why it is measured elsewhere below.
        places[3].rightAligned = false;
        // The numbers exist for a few frames before they get a goal, so there is a start to roll
        // from.
        _host.Step(3);
        for (var i = 0; i < places.Length; i++) places[i].desiredNumber = new[] { 73_509_284, 1_234, 98, 42 }[i];
        _host.Step(12);
        // Caught in mid-roll: one more frame instead of the usual 40, which would carry the digits
        // further. This picture is for looking at and isn't measured.
        Draw("rolling-score", frames: 1);
        _host.Step(60);
        var picture = Draw("score-at-rest", frames: 1);
        // Right-aligned numbers end at x = 460, so their last digits lie in 360 to 460; the
        // left-aligned one starts at 60.
        for (var i = 0; i < places.Length; i++) Assert.InRange(picture.LitIn(360 - (i == 3 ? 300 : 0), 275 - i * 75, 100, 60), 0.1f, 0.6f);
        // The row of 1,234, from y = 195. Its left part stays dark, so the number isn't filled up
        // with zeros.
        Assert.Equal(0f, picture.LitIn(60, 195, 190, 70));
    }

    [Fact]
    public void Texts_stand_in_the_world()
    {
        var camera = new SceneObject("camera").Add<Camera>();
        camera.Transform.Position = new Vector3(0f, 0f, -8f);
        camera.Background = new Color(0.043f, 0.031f, 0.125f);
        // The three stand side by side, each 2 further away than the last and turned by -35, 0 and
        // 35 degrees, so perspective and rotation both show.
        for (var i = 0; i < 3; i++)
        {
            var character = new SceneObject("character", typeof(RectTransform)).Add<TextCharacter>();
            character.Transform.Position = new Vector3(-3f + i * 3f, 1f, i * 2f);
            character.Transform.Rotation = Rotation.Euler(0f, -35f + i * 35f, 0f);
            (character.Text, character.FontSize, character.palette, character.colorIndex) = (new[] { "x4", "98%", "GO" }[i], 2f, GameLook.Menu, 3f + i);
            (character.color, character.distance) = (new Color(0.1f, 0.1f, 1f), -0.12f);
        }
        // No canvas is above this text; it is drawn in the world by itself and mixes three
        // scripts.
        var bright = new SceneObject("bright", typeof(RectTransform)).Add<CustomText>();
        bright.Transform.Position = new Vector3(0f, -1.8f, 0f);
        (bright.Text, bright.FontSize, bright.Wraps, bright.Alignment) = ("In the world too: 世界 мир", 0.7f, false, TextAlignment.Center);
        var picture = Draw("world-text");
        // The line of text, centred at x = 320 and below the middle of the picture.
        Assert.InRange(picture.LitIn(170, 70, 300, 40), 0.05f, 0.6f);
        // The nearest character, "x4", on the left.
        Assert.True(picture.LitIn(60, 200, 150, 80) > 0.05f);
    }

    [Fact]
    public void Graphs_and_a_sprite_that_shaders_may_bend()
    {
        var camera = new SceneObject("camera").Add<Camera>();
        camera.Background = new Color(0.043f, 0.031f, 0.125f);
        (_canvas.Mode, _canvas.WorldCamera, _canvas.PlaneDistance) = (CanvasMode.Camera, camera, 10f);
        var bars = _canvas.Add<AnimatedBarGraph>("bars", 40f, 200f, 260f, 120f);
        (bars.Material, bars.colorPaletteToUse, bars.currentTime) = (ContentStore.Load<Material>("materials", "Bars"), GameLook.Menu, 0.8f);
        bars.Setup([0.3f, 0.5f, 0.9f, 0.7f, 1f, 0.4f, 0.6f, 0.8f], false);

        var ring = new SceneObject("ring", _canvas.Transform, typeof(RectTransform));
        // As long as the object is off, the pie can get material, palette and radius before it
        // wakes.
        ring.SetActive(false);
        (ring.RectTransform!.SizeDelta, ring.RectTransform.AnchoredPosition) = (new Vector2(130f, 130f), new Vector2(120f, 80f));
        var pie = ring.Add<AnimatedPieGraph>();
        (pie.materialToUse, pie.colorPaletteToUse, pie.innerRadiusRatio) = (ContentStore.Load<Material>("materials", "Ring"), GameLook.Menu, 0.7f);
        // One palette place for each of the four shares given below.
        pie.paletteSelectionRemap = [3, 4, 5, 6];
        ring.SetActive(true);
        pie.SetupRatio([5f, 3f, 2f, 1f], 0f);

        // Drawn by a mesh renderer and not by the canvas, even though it has a RectTransform below
        // one.
        var sprite = new SceneObject("sprite", _canvas.Transform, typeof(RectTransform), typeof(MeshFilter), typeof(MeshRenderer));
        (sprite.RectTransform!.SizeDelta, sprite.RectTransform.AnchoredPosition) = (new Vector2(90f, 90f), new Vector2(-120f, -90f));
        sprite.Get<MeshRenderer>()!.SharedMaterial = ContentStore.Load<Material>("materials", "SpriteMesh");
        // Also makes sure that the picture is known by name; without it the sprite would have
        // nothing to show.
        Assert.True(NamedTexturesSystem.TryGetSprite("lstick", out var picture));
        // Eight by eight divisions give the shader inner vertices to move; a plain quad could be
        // bent at its four corners alone.
        var mesh = sprite.Add<SpriteMesh>();
        (mesh.sprite, mesh.xDivisions, mesh.yDivisions, mesh.Palette, mesh.ColorIndex, mesh.ColorTint) = (picture, 8, 8, GameLook.Menu, 4f, Color.White);

        var shown = Draw("graphs", frames: 2);
        Assert.InRange(shown.LitIn(40, 200, 260, 120), 0.2f, 0.8f);
        // The ring's centre is 120 right of and 80 above the middle at 320, 180, that is 440, 260.
        // Half of 130 less gives the corner 375, 195.
        Assert.InRange(shown.LitIn(375, 195, 130, 130), 0.2f, 0.7f);
        // In the same way, -120 and -90 give the centre 200, 90 and the corner 155, 45.
        Assert.InRange(shown.LitIn(155, 45, 90, 90), 0.1f, 0.9f);
    }

    private CustomUIText Label(Component parent, float x, float y, float width, float height, string content, float size, TextAlignment alignment)
    {
        var text = parent.Add<CustomUIText>("label", x, y, width, height);
        (text.Text, text.FontSize, text.Alignment) = (content, size, alignment);
        return text;
    }

    /// <summary>
    /// The 40 frames let animations come to rest. Callers that want a certain moment pass fewer and
    /// do their own stepping first.
    /// </summary>
    private Picture Draw(string name, int frames = 40)
    {
        _host.Step();
        GlyphAtlas.FinishNow();
        _host.Step(frames);
        return new Picture().Save(name);
    }

    private SlantedRectangle Shape(float x, float y, float width, float height, float color, ColorPalette palette) =>
        Shape(_canvas, x, y, width, height, color, palette);

    /// <summary>
    /// The position counts from the lower left of the parent, so rows within scrolled content move
    /// along with it. The returned shape is then slanted or hollowed by the caller.
    /// </summary>
    private static SlantedRectangle Shape(Component parent, float x, float y, float width, float height, float color, ColorPalette palette)
    {
        var shape = parent.Add<SlantedRectangle>("shape", x, y, width, height);
        (shape.Palette, shape.ColorIndex) = (palette, color);
        return shape;
    }
}
