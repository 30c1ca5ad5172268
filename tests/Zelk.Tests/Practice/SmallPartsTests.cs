/*
 * Checks single parts of the screen and the services without a whole game: a moving title, a news
 * line, a code made from a link, a dropdown and keyboard lights. Each test builds its own scene
 * objects by hand, and those that need time to pass step the shared host. xUnit makes a new
 * instance of the class for each case, so the host is new each time and is disposed after it.
 * RecordingLights takes the place of a lighting device and counts what reaches it.
 */
using Zelk.Rendering;
using Zelk.Scenes;
using Zelk.Services;
using Zelk.States;
using Zelk.Tests.Chart;
using Zelk.Tests.Gameplay;
using Zelk.UI;

namespace Zelk.Tests.Practice;

/// <summary>Parts of panels, each alone.</summary>
public sealed class SmallPartsTests : IDisposable
{
    private readonly TestHost _host = new();

    public void Dispose() => _host.Dispose();

    /// <summary>
    /// The place is 200 wide. A title of 320 that may not shrink has to travel 200 - 320 = -120. If
    /// it may shrink to 0.5, then 200 / 320 = 0.625 is enough and it stays at 0. A title of 150
    /// fits as it is.
    /// </summary>
    [Theory]
    [InlineData(320f, -1f, -120f, 1f)]
    [InlineData(320f, 0.5f, 0f, 0.625f)]
    [InlineData(150f, 0.5f, 0f, 1f)]
    public void A_long_title_becomes_smaller_and_then_moves(float width, float minScale, float farthest, float scale)
    {
        var parent = new SceneObject("Place", typeof(RectTransform)).RectTransform!;
        parent.SizeDelta = new Vector2(200f, 20f);
        var text = parent.Box("Title", width, 20f);
        text.SceneObject.Add<ScrollWithinParent>().minScale = minScale;
        // Holds the leftmost position of the whole run, since the last position alone would not
        // tell how far the title went. A title that stays put leaves it at 0.
        var least = 0f;
        for (var i = 0; i < 400; i++)
        {
            _host.Step();
            least = MathF.Min(least, text.AnchoredPosition.X);
        }
        Assert.Equal((farthest, scale), (least, text.LocalScale.X));
    }

    [Fact]
    public void News_made_of_blanks_do_not_hang_the_game()
    {
        GameLook.Load();
        var place = new SceneObject("Place", typeof(RectTransform)).RectTransform!;
        place.SizeDelta = new Vector2(200f, 20f);
        var line = place.Box("News", 100f, 20f);
        line.Text("", 12f);
        var news = line.SceneObject.Add<StockMarketText>();
        // The two blank texts, spaces and a zero-width space, come before the real one. If either
        // kept the component in a loop, the test would not get as far as the check, which expects
        // a short text to be repeated after a gap.
        foreach (var text in new[] { "   ", "\u200b", "News" })
        {
            news.SetText(text, animateIn: false, scrollType: StockMarketText.ScrollType.ScrollAlways);
            _host.Step(3);
        }
        Assert.StartsWith("News        News", line.SceneObject.Get<CustomUIText>()!.Text);
    }

    [Theory]
    [InlineData("https://example.org/artist", true)]
    [InlineData("", false)]
    public void A_link_becomes_a_code_with_its_first_row_on_top(string link, bool hasCode)
    {
        GameLook.Load();
        var shown = new SceneObject("Shown");
        var code = new SceneObject("Code", typeof(RectTransform)).Add<QRCodeDisplay>();
        code.enableWithCode = [shown];
        code.Payload = link;
        // With 37 modules a side, the far corner squares start at 37 - 7 = 30, which is where the
        // checks below look. An empty link must give no modules and leave the object in
        // enableWithCode inactive, so there is nothing more to read.
        Assert.Equal((hasCode, hasCode ? 37 : 0), (shown.ActiveSelf, code.ModuleCount));
        if (!hasCode) return;
        // Three corners have a large square. The lower right one has none.
        Assert.True(IsSquare(0, 0) && IsSquare(30, 0) && IsSquare(0, 30) && !IsSquare(30, 30));
        // Of eight patterns it is always the same.
        Assert.True(code.IsDark(2, 8) && code.IsDark(3, 8) && code.IsDark(4, 8));

        // Reads three edges of the seven-module square that starts at x, y: row y, column x and
        // row y + 6. One light module among them is enough for a no.
        bool IsSquare(int x, int y)
        {
            for (var i = 0; i < 7; i++)
                if (!code.IsDark(x + i, y) || !code.IsDark(x, y + i) || !code.IsDark(x + i, y + 6)) return false;
            return true;
        }
    }

    [Fact]
    public void A_dropdown_makes_its_rows_once()
    {
        var canvas = Compose.Canvas("Canvas");
        var dropdown = canvas.Box("Dropdown", 100f, 30f).SceneObject.Add<CustomDropdown>();
        var list = dropdown.Transform.Box("List", 100f, 200f);
        var row = list.Box("Row", 100f, 30f).SceneObject.Add<DropdownItem>();
        row.toggle = row.SceneObject.Add<Toggle>();
        list.SceneObject.SetActive(false);
        dropdown.template = list;
        dropdown.AddOptions(["a", "b", "c", "d", "e"]);
        dropdown.Show();
        Assert.True(CustomDropdown.AnyDropdownActive);
        // The number itself does not matter, only that a second Show leaves it as it was.
        var rows = CountRows();
        dropdown.Hide();
        Assert.False(CustomDropdown.AnyDropdownActive);
        dropdown.Show();
        Assert.Equal(rows, CountRows());
        dropdown.Hide();

        // Counts inactive rows too, the one in the template included. Rows that Hide merely put
        // out of sight are therefore still found, and a Show that made new ones would raise the
        // count.
        int CountRows()
        {
            var found = new List<DropdownItem>();
            canvas.SceneObject.GetAllInDescendants(found, inactiveToo: true);
            return found.Count;
        }
    }

    [Fact]
    public void Lit_keyboards_would_show_the_game()
    {
        Window.OpenOffscreen(new Int2(64, 64));
        var manager = new PlayerServiceManager();
        manager.InitServices([typeof(Player_Offline), typeof(RecordingLights)]);
        for (var i = 0; i < 10; i++)
        {
            manager.UpdateServices();
            _host.Step();
        }
        (PlayerServiceManagerData.Instance?.EnablePeripheralRgb).SetValue(1);
        // The setting is on, but InitSettings has not yet handed over a template, so this call
        // must not bring an RgbRT into being.
        RGBSystem.GenerateNewKeyboardRT();
        Assert.Null(RgbRT.Instance);

        var rig = new SceneObject("Rig");
        var lights = rig.Add<RgbRT>();
        lights.renderCamera = new SceneObject("Eye", rig.Transform).Add<Camera>();
        // Plain red, so that the colours that arrive can be told from an empty picture.
        lights.renderCamera.Background = new Color(1f, 0f, 0f);
        new RGBSystem().InitSettings(new RGBSystemSettings { rgbKeyboardTemplate = rig });
        var service = manager.GetPreferredServiceProvider<IRgbService>() as RecordingLights;
        // Six steps of 0.01 seconds make 0.06 seconds. Two pictures are expected from them, not
        // six, so asking on every frame must not send a picture on every frame. Each picture has
        // 22 * 6 = 132 colours.
        for (var i = 0; i < 6; i++)
        {
            RGBSystem.GenerateNewKeyboardRT();
            _host.Step(1, 0.01);
        }
        Assert.Equal((2, 22 * 6), (service!.Pictures, service.Colors.Length));
        Assert.True(service.Colors[0] is { r: > 0.9f, g: < 0.1f });
        // Stopping the track has to reach the service as exactly one StopAllAnimations.
        Track.StopTrack();
        Assert.Equal(1, service.Stopped);
    }

    /// <summary>
    /// The manager is given the type and not an instance, so the test has to fetch the object back
    /// through GetPreferredServiceProvider before it can read the counts. Calls that the test does
    /// not look at do nothing.
    /// </summary>
    public sealed class RecordingLights : IRgbService
    {
        public string? _serviceName { get; set; }

        public int Priority => 0;

        public bool IsRgbInitialised => true;

        public int Pictures { get; private set; }

        public Color[] Colors { get; private set; } = [];

        /// <summary>
        /// Keeps the array it is given without copying it, so a later write by the sender would
        /// show in Colors as well.
        /// </summary>
        public void SetRgbFromColors(Color[] colors, int width) => (Pictures, Colors) = (Pictures + 1, colors);

        public int Stopped { get; private set; }

        public void SetAmbientLighting(Color color)
        {
        }

        public void PlayRgbAnimation(string animation, bool looping)
        {
        }

        public void PlayRgb(string name, Color startColor, Color endColor, int frames, float frameDuration, bool looping)
        {
        }

        public void PlayBarGraphFrame(Color topColor, Color bottomColor, float[] normalizedColumnValues)
        {
        }

        public void StopRgbAnimation(string animation)
        {
        }

        public void StopAllAnimations() => Stopped++;
    }
}
