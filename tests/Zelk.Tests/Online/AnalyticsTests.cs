/*
 * Runs the analytics against small servers and reads the requests that they received. A test makes
 * a host, calls Start, which fills in the shared settings and adds the component, and then steps
 * the host until the requests are there. Events wait in the preference OfflineAnalyticsQueue until
 * a server takes them, so its absence is the sign that nothing is left to send. On this rest the
 * tests of order, repeats and refusals; others measure the pauses between attempts and the silence
 * when analytics are off.
 */
using System.Text.Json.Nodes;
using MarluneKit;
using MarluneKit.Analytics;
using Zelk.Services;
using Actions = MarluneKit.Analytics.AnalyticsAPI.Actions;

namespace Zelk.Tests.Online;

/// <summary>What is told to the publisher, when, and when nothing is.</summary>
public sealed class AnalyticsTests
{
    [Fact]
    public void Events_wait_for_a_network_past_the_end_of_the_program_and_arrive_in_their_order()
    {
        string kept;
        using (var host = new TestHost())
        {
            Web.IsReachable = static () => false;
            var analytics = Start("http://127.0.0.1:9/", isEnabled: true);
            host.Step(3);
            for (var i = 0; i < AnalyticsOfflineEventQueue.MostEvents + 5; i++) analytics.Track(Actions.GameStarted, new JsonObject { ["number"] = i });
            // Losing the focus adds an event of its own, and the queue is in the preferences file
            // when the call returns. The file is read before the host goes, so the test doesn't
            // lean on an orderly end.
            App.ReportFocus(false);
            kept = File.ReadAllText(Path.Combine(host.DataFolder, "preferences.json"));
        }

        using var server = new SmallServer("");
        using var broken = new SmallServer("", status: 500);
        using var next = new TestHost();
        // The old queue has to lie there before Start, so that the new run finds it and puts its
        // own events behind it.
        File.WriteAllText(Path.Combine(next.DataFolder, "preferences.json"), kept);
        Start(broken.Address, isEnabled: true).Track(Actions.GameCompleted, null);
        // This server answers 500, which must cost no event: all are still to reach the second
        // server, whose address is put into the settings while the analytics run.
        next.StepWhileLoading(() => broken.Received.Length > 0);
        PublisherSettings.Instance.eventsAddress = server.Address;
        next.StepWhileLoading(() => server.Received.Length >= 10 && !Preferences.Has("OfflineAnalyticsQueue"));

        // The queue holds 1000. Numbers 0 to 1004 went in, then one event for the lost focus and
        // two from the second run. Those three leave room for 997 numbers, which are 8 to 1004.
        var events = GetEvents(server);
        // The newest stay.
        Assert.Equal(Enumerable.Range(8, 997).Select(static i => (int?)i), events[..997].Select(static one => (int?)one!["properties"]!["number"]));
        // Track was called before the first step of the second run, so Game Completed comes ahead
        // of Application Opened.
        Assert.Equal(["Application Backgrounded", "Game Completed", "Application Opened"], events[997..].Select(static one => (string?)one!["event"]));
        Assert.All(server.Received, static message => Assert.Contains("Authorization: Bearer secret", message));
        var device = events[0]!["context"]!["device"]!;
        Assert.Equal(("desktop", EngineBaseProvider.InstallationId), ((string?)device["type"], (string?)device["id"]));
        Assert.Equal(("shop", "Zelk Zu"), ((string?)events[0]!["properties"]!["eventSource"], (string?)events[0]!["properties"]!["gameName"]));
    }

    /// <summary>Sent elsewhere, refused for now, or for a key that somebody will put right: what was not taken comes again, to the same place.</summary>
    [Theory]
    [InlineData("301")]
    [InlineData("303")]
    [InlineData("307")]
    [InlineData("308")]
    [InlineData("401")]
    [InlineData("403")]
    [InlineData("404")]
    [InlineData("408")]
    [InlineData("429")]
    [InlineData("\u001b[2J")]
    public void Only_the_named_server_hears_events_and_hears_them_until_it_takes_them(string first)
    {
        using var other = new SmallServer("");
        var asked = 0;
        // Only the first request gets the answer under test. A number becomes a status with a
        // Location that names the other server, so a redirect that was followed would show there.
        // What is no number is sent raw, as an answer that isn't HTTP.
        using var server = new SmallServer(_ => asked++ > 0 ? SmallServer.Answer(200, "")
            : int.TryParse(first, out var status) ? SmallServer.Answer(status, "", $"Location: {other.Address}\r\n") : first);
        using var host = new TestHost();
        // With the current version already kept, no installation or update is told, and
        // Application Opened is the only event.
        Preferences.Set("AppVersion", App.Version);
        Start(server.Address, isEnabled: true);
        host.StepWhileLoading(() => server.Received.Length == 2 && !Preferences.Has("OfflineAnalyticsQueue"));
        Assert.Empty(other.Received);
        var events = GetEvents(server);
        Assert.Equal("Application Opened", (string?)events[0]!["event"]);
        // Each message holds one event, so these are the first attempt and its repeat. By the
        // common id a server can know them as one.
        Assert.Equal((string?)events[0]!["messageId"], (string?)events[1]!["messageId"]);
    }

    /// <summary>Cut off, or promised more than ever comes.</summary>
    [Theory]
    [InlineData("HTTP/1.1 200 OK\r\nContent-Length: 10\r\n\r\n{")]
    [InlineData("HTTP/1.1 200 OK\r\nContent-Length: 99999999999\r\n\r\n{")]
    public void What_was_taken_is_not_sent_again_whatever_follows_the_answer(string answer)
    {
        // The status line says 200 before the rest breaks off, and that alone has to settle the
        // matter.
        using var server = new SmallServer(_ => answer);
        using var host = new TestHost();
        Preferences.Set("AppVersion", App.Version);
        Start(server.Address, isEnabled: true);
        host.StepWhileLoading(() => server.Received.Length > 0 && !Preferences.Has("OfflineAnalyticsQueue"));
        host.Step(60, seconds: 1);
        Assert.Single(server.Received);
    }

    [Theory]
    [InlineData(400)]
    [InlineData(413)]
    [InlineData(422)]
    public void An_event_that_is_never_taken_holds_up_no_other(int status)
    {
        using var server = new SmallServer(message => SmallServer.Answer(message.Contains("Application Errored") ? status : 200, ""));
        using var host = new TestHost();
        var lines = new List<string>();
        Log.Written += (_, text) => lines.Add(text);
        Preferences.Set("AppVersion", App.Version);
        var analytics = Start(server.Address, isEnabled: true);
        foreach (var action in new[] { Actions.GameStarted, Actions.ApplicationErrored, Actions.GameCompleted }) analytics.Track(action, null);
        // Five requests: the four events together, refused because of the one among them, and then
        // each by itself. The one that is refused alone is given up with a line in the log.
        host.StepWhileLoading(() => server.Received.Length == 5);
        Assert.Equal(
            ["Game Started", "Application Errored", "Game Completed", "Application Opened"],
            server.Received[1..].Select(static message => (string?)Assert.Single(GetEvents(message))!["event"]));
        host.StepWhileLoading(() => lines.Any(static line => line.Contains("\"Application Errored\" was refused")));
        // Then together again.
        analytics.Track(Actions.GameStarted, null);
        analytics.Track(Actions.GameCompleted, null);
        host.StepWhileLoading(() => server.Received.Length == 6);
        Assert.Equal(2, GetEvents(server.Received[5]).Length);
    }

    [Fact]
    public void A_server_in_trouble_is_asked_less_and_less_often()
    {
        using var server = new SmallServer("", status: 503);
        using var host = new TestHost();
        Start(server.Address, isEnabled: true);
        var times = new List<double>();
        for (var i = 1; i <= 4; i++)
        {
            host.StepWhileLoading(() => server.Received.Length == i);
            times.Add(Clock.UnscaledNow);
        }
        // The least pause doubles each time: requests at 0, 10, 30 and 70 seconds would just pass.
        Assert.True(times[1] - times[0] >= 10 && times[2] - times[1] >= 20 && times[3] - times[2] >= 40, string.Join(' ', times));
    }

    [Theory]
    [InlineData("", "Application Installed")]
    [InlineData("0.9", "Application Updated")]
    public void A_new_version_is_told_once(string versionBefore, string told)
    {
        using var server = new SmallServer("");
        using var host = new TestHost();
        if (versionBefore != "") Preferences.Set("AppVersion", versionBefore);
        Start(server.Address, isEnabled: true);
        new SceneObject("Game").Add<GameStub>();
        host.StepWhileLoading(() => GetEvents(server).Length == 4);
        Assert.Equal(["Application Opened", "Game Onboarding", "Game Completed", told], GetEvents(server).Select(static one => (string?)one!["event"]));
        // The kept version is what a later start compares with, so the news isn't told twice.
        Assert.Equal(App.Version, Preferences.GetString("AppVersion"));
    }

    [Fact]
    public void Switched_off_it_only_says_in_the_log_what_it_would_have_sent()
    {
        using var server = new SmallServer("");
        using var host = new TestHost();
        var lines = new List<string>();
        Log.Written += (_, text) => lines.Add(text);
        var analytics = Start(server.Address, isEnabled: false);
        host.Step(30, seconds: 1);
        analytics.Track(Actions.InGameReviewClicked, new JsonObject { ["buttonText"] = "Close" });
        host.Step(30, seconds: 1);
        // This is real time, not the host's: a request already on its way would need a moment to
        // reach the server.
        Thread.Sleep(50);
        Assert.Empty(server.Received);
        Assert.StartsWith(
            """Analytics disabled - Attempted to fire AnalyticsAPI.Track() with name: InGameReviewClicked and properties: {"buttonText":"Close",""", lines[^1]);
        Assert.DoesNotContain(lines, static line => line.Contains(EngineBaseProvider.InstallationId));
    }

    private static JsonNode?[] GetEvents(SmallServer server) => [.. server.Received.SelectMany(GetEvents)];

    /// <summary>
    /// The body is cut out from the blank line on, as JSON allows line breaks before its first
    /// sign. A message without a blank line makes this throw, which fails the test.
    /// </summary>
    private static JsonNode?[] GetEvents(string message) =>
        [.. JsonNode.Parse(message[message.IndexOf("\r\n\r\n", StringComparison.Ordinal)..])!["batch"]!.AsArray()];

    /// <summary>
    /// The order matters: settings and service manager have to be there before the component is
    /// added, which works with them from its beginning.
    /// </summary>
    private static AnalyticsAPI Start(string address, bool isEnabled)
    {
        var settings = PublisherSettings.Instance;
        (settings.eventsAddress, settings.analyticsEnabled, settings.writeKey, settings.eventSource) = (address, isEnabled, "secret", "shop");
        _ = new PlayerServiceManager();
        return new SceneObject("Analytics").Add<AnalyticsAPI>();
    }
}
