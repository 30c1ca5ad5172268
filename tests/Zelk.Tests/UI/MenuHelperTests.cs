/*
 * Checks small menu behaviours: where the selection goes when its object is hidden, objects
 * switched by a setting, links in pictures and texts, and the punch animation of a button. The
 * test class is built anew for each test, so the host and canvas in its fields are not shared
 * between tests. Most tests change one input, step the host and read the state of the affected
 * object; the selection helper is called directly and answers without a step.
 */
using Zelk.Framework;
using Zelk.Services;
using Zelk.UI;

namespace Zelk.Tests.UI;

public class MenuHelperTests : IDisposable
{
    /// <summary>
    /// Field initialisers run from top to bottom, so the host exists before the canvas is built in
    /// it.
    /// </summary>
    private readonly TestHost _host = new();
    private readonly Canvas _canvas = UiBuilder.Canvas();

    public void Dispose() => _host.Dispose();

    [Fact]
    public void The_selection_moves_on_from_what_is_hidden()
    {
        var events = UiBuilder.EventSystem();
        // The links form a chain: hidden leads left to other, and other leads up to shown. The
        // search therefore has to look in more than one direction.
        var (shown, hidden, other) = (Add("shown"), Add("hidden"), Add("other"));
        (hidden.SelectOnLeft, other.SelectOnUp) = (other, shown);
        hidden.SceneObject.SetActive(false);
        Assert.Same(other.SceneObject, EventSystemHelper.FindNextActive(hidden.SceneObject));
        other.SceneObject.SetActive(false);
        Assert.Same(shown.SceneObject, EventSystemHelper.FindNextActive(other.SceneObject));

        EventSystemHelper.SetSelectedSceneObject(shown.SceneObject);
        // Both hidden and other are inactive by now, so the selection must end at shown and not at
        // an object that cannot be seen.
        EventSystemHelper.SetSelectedSceneObject(hidden.SceneObject);
        Assert.Same(shown.SceneObject, events.SelectedObject);
        EventSystemHelper.SetSelectedSceneObject(null);
        Assert.Null(events.SelectedObject);
    }

    [Fact]
    public void A_setting_switches_its_objects()
    {
        new PlayerServiceManager().InitServices([typeof(Player_Offline)]);
        var (a, b) = (Add("a"), Add("b"));
        var holder = new SceneObject("switcher");
        // The holder stays off until the setting and the object list are filled in, so the
        // switcher does not start up with empty fields.
        holder.SetActive(false);
        var switcher = holder.Add<EnableObjectsWithSetting>();
        switcher.setting = EnableObjectsWithSetting.SettingType.VisualMissEffectType;
        // An entry can hold a scene object, which is switched by its active state, or a component,
        // which is switched by Enabled. The value 3 is in neither list, so it turns both off.
        switcher.objects = [new() { values = [0, 2], obj = a.SceneObject }, new() { values = [1], obj = b }];
        holder.SetActive(true);
        var shown = new List<(bool, bool)>();
        foreach (var value in new[] { 0, 1, 3 })
        {
            PlayerSettingsProfileStore.Instance!.VisualMissEffectType.SetValue(value);
            _host.Step();
            shown.Add((a.SceneObject.ActiveSelf, b.Enabled));
        }

        Assert.Equal([(true, false), (false, true), (false, false)], shown);
    }

    [Fact]
    public void What_leads_nowhere_cannot_be_clicked()
    {
        var picture = _canvas.Add<Image>("picture", 0f, 0f, 10f, 10f);
        var link = picture.SceneObject.Add<LinkToWebsite>();
        link.clickableObject = picture;
        // Without an address the picture is disabled on the next frame, and an address given later
        // enables it again.
        _host.Step();
        Assert.False(picture.Enabled);
        link.urlToLink = "https://example.org";
        _host.Step();
        Assert.True(picture.Enabled);
    }

    [Fact]
    public void A_click_on_a_text_opens_its_link_but_no_file()
    {
        var opened = new List<string>();
        // Opened addresses land in a list, so no browser starts and the test can compare what got
        // through.
        UrlOpener.Current = address => opened.Add(address.AbsoluteUri);
        new PlayerServiceManager().RegisterService(typeof(Player_Offline));
        var text = _canvas.Add<SdfUiText>("text", 0f, 0f, 300f, 50f);
        text.Font = UiBuilder.Font();
        var link = text.SceneObject.Add<TextLink>();
        foreach (var address in new[] { "https://example.org/song", "file:///etc/passwd" })
        {
            text.Text = $"Made by <link=\"{address}\">someone</link>";
            // The text has to be laid out with its new link before the click can find it.
            _host.Step();
            link.OnPointerClick(new PointerEventData(null!));
        }

        // Both addresses are clicked in the same way, but the file address must not reach the
        // opener.
        Assert.Equal(["https://example.org/song"], opened);
    }

    [Fact]
    public void A_punched_button_ends_at_its_own_size()
    {
        var punch = _canvas.Add<TweenCommonAnims>("button", 0f, 0f, 10f, 10f);
        punch.target = punch.Transform;
        punch.DoScalePunchUp();
        _host.Step(3);
        Assert.NotEqual(Vector3.One, punch.Transform.LocalScale);
        punch.DoScalePunchDown();
        _host.Step(30);
        // The comparison is exact, so the animation has to finish on a scale of one and not merely
        // come close to it.
        Assert.Equal(Vector3.One, punch.Transform.LocalScale);
    }

    private Button Add(string name) => _canvas.Add<Image>(name, 0f, 0f, 10f, 10f).SceneObject.Add<Button>();
}
