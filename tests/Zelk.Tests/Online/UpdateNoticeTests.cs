/*
 * Plays the game against a SmallServer that hands out the remote configuration, and checks when
 * the lowest version named there stops the player and when it is ignored. Publish sets the
 * installed version and the address, and has to run before the configuration is loaded, so Start
 * passes it to WholeGame as the preparation. The installed version is 1.2.9 throughout, except
 * where IsOlder is tested by itself.
 */
using Marlune.RateMeExperience;
using MarluneKit;
using MarluneKit.Analytics;
using Zelk.Services;
using Zelk.States;
using Zelk.Tests.Menus;
using Zelk.UI;

namespace Zelk.Tests.Online;

/// <summary>Whoever plays a version that is too old hears of it; nothing else keeps anybody from playing.</summary>
public sealed class UpdateNoticeTests
{
    /// <summary>
    /// "1.2" is older than "1.10" because 2 is less than 10, though as text it would sort behind.
    /// "1.3" and "1.3.0" are equal, as a missing part counts as zero. A lowest version that is
    /// empty, has a letter or is too large for an int makes nobody old.
    /// </summary>
    [Theory]
    [InlineData("1.2.9", "1.3.0", true)]
    [InlineData("1.3", "1.3.0", false)]
    [InlineData("1.2", "1.10", true)]
    [InlineData("1.2.0", "1.2", false)]
    [InlineData("2.0", "1.0", false)]
    [InlineData("1.0", "x.7", false)]
    [InlineData("1.0", "1.99999999999", false)]
    [InlineData("1.0", "", false)]
    public void Versions_are_compared_number_by_number(string installed, string lowest, bool isOlder) =>
        Assert.Equal(isOlder, RemoteConfigController.IsOlder(installed, lowest));

    [Theory]
    [InlineData(MenuPlayer.Device.Keyboard, 1280, 720)]
    [InlineData(MenuPlayer.Device.Gamepad, 720, 1280)]
    [InlineData(MenuPlayer.Device.Mouse, 800, 600)]
    public void Who_plays_an_old_version_is_led_to_the_new_one(MenuPlayer.Device device, int width, int height)
    {
        using var server = new SmallServer("""{ "MinAppVersion": "1.3.0", "CountryCodes": "", "Later": [1] }""");
        using var game = Start(server.Address, new Int2(width, height), isHeldBack: true);
        // An empty text becomes a list with one empty entry, and the unknown key "Later" does not
        // spoil the rest.
        Assert.Equal([""], (List<string>)RemoteConfigController.Instance!.RemoteConfigDictionary()["CountryCodes"]);
        var opened = new List<Uri>();
        // Catches the address here, so that no browser opens during the test.
        UrlOpener.Current = opened.Add;
        var (player, notice) = (MenuPlayer.With(device, game), Scene.Find<StandaloneMenu>()!);
        game.Host.Step(60);
        Picture.Keep($"update-notice-{width}x{height}");
        // Escape must not close the notice: its two buttons are used afterwards.
        game.Press(KeyCode.Escape);
        player.Use(notice, "Page");
        Assert.Equal("https://example.org/zelk", Assert.Single(opened).AbsoluteUri);
        game.Host.Step(30, seconds: 0.5);
        // Neither waiting nor a visit to the page lets the player past the notice.
        Assert.False(GameStateManager.AllScenesLoadedAndActivated);
        player.Use(notice, "Quit");
        var frames = 0;
        // A working Quit ends App.Run with 0 before this is ever called, so frames stays 0.
        // Otherwise the tenth frame ends the loop, and the test fails instead of running forever.
        FrameLoop.Add(FramePhase.Destroy, () =>
        {
            if (++frames == 10) App.QuitBecause("nobody has quit the game");
        });
        Assert.Equal((0, 0), (App.Run(), frames));
    }

    /// <summary>Nobody there, an error, no JSON, JSON of another kind, and a version that may go on.</summary>
    [Theory]
    [InlineData("", 0, null)]
    [InlineData("""{ "MinAppVersion": "9.0" }""", 500, null)]
    [InlineData("""{ "MinAppVersion": "9.0", """, 200, null)]
    [InlineData("""{ "MinAppVersion": "9.0", "CountryCodes": 5 }""", 200, null)]
    [InlineData("[]", 200, null)]
    [InlineData("""{ "MinAppVersion": "1.2.9" }""", 200, "1.2.9")]
    public void Only_a_whole_answer_counts(string answer, int status, string? lowest)
    {
        using var server = new SmallServer(answer, status);
        // Status 0 means nobody there: the address stays published, but its port is closed before
        // anybody asks.
        if (status == 0) server.Dispose();
        using var host = new TestHost();
        Publish(server.Address, "1.2.9");
        var configuration = new SceneObject("Configuration").Add<RemoteConfigController>();
        host.StepWhileLoading(() => configuration.IsReady);
        Assert.False(configuration.AppUpdateRequired());
        // Null means that the key is missing. With "CountryCodes": 5 even the sound "9.0" before
        // it is dropped, so an answer is taken whole or not at all.
        Assert.Equal(lowest, configuration.RemoteConfigDictionary().GetValueOrDefault("MinAppVersion"));
    }

    /// <summary>Nobody who builds the game from its source asks or tells anybody anything.</summary>
    [Fact]
    public void The_source_names_no_address()
    {
        using var game = new WholeGame();
        Assert.Equal((null, null, null), (RemoteConfigController.Instance, AnalyticsAPI.Instance, RateMeManager.Instance));
        var settings = PublisherSettings.Instance;
        // Joined, the texts are empty only if each of them is.
        Assert.Equal("", settings.configurationAddress + settings.gamePage + settings.helpPage + settings.eventsAddress + settings.writeKey);
        Assert.False(settings.analyticsEnabled);
    }

    [Fact]
    public void The_first_menu_does_not_wait_for_a_server_that_says_nothing()
    {
        using var server = new SmallServer(static _ => null);
        using var game = Start(server.Address);
        Assert.True(GameStates.MainMenu.IsActive());
        // Exactly one request came in, so the menu opened while the question was still without an
        // answer.
        Assert.Single(server.Received);
    }

    /// <summary>
    /// Somebody held back never gets to the main menu, so the start then counts as done once the
    /// notice is on the screen.
    /// </summary>
    private static WholeGame Start(string address, Int2? window = null, bool isHeldBack = false) =>
        new(window, prepare: () => Publish(address, "1.2.9"), until: isHeldBack ? static () => Scene.Find<UpdateGameView>() != null : null);

    private static void Publish(string address, string version)
    {
        App.Version = version;
        (PublisherSettings.Instance.configurationAddress, PublisherSettings.Instance.gamePage) = (address, "https://example.org/zelk");
    }
}
