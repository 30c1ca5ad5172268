/*
 * Checks that a row reused for another player ignores a picture that arrives late for the first.
 * The nested Platform stands in for a real service: it keeps the callbacks of picture requests,
 * and the test decides through Answer when and in which order they are called.
 */
using Zelk.Services;
using Zelk.UI;

namespace Zelk.Tests.Achievements;

/// <summary>Pictures of players, as a platform knows them.</summary>
public sealed class PlayerPictureTests
{
    [Fact]
    public void A_row_shows_the_picture_of_its_own_player_however_late_it_comes()
    {
        using var host = new TestHost();
        var manager = new PlayerServiceManager();
        manager.InitServices([typeof(Platform)]);
        var platform = (Platform)manager.GetPreferredServiceProvider<ISocialProvider>()!;
        var place = new SceneObject("Row", typeof(RectTransform), typeof(SlantedRectangle), typeof(LeaderboardElement), typeof(SocialPlayerComponent));
        var (row, shown) = (place.Get<LeaderboardElement>()!, place.Get<SlantedRectangle>()!);
        // The row is put together by hand, so the link to its picture component has to be set
        // before SetupItem.
        row.profileImage = place.Get<SocialPlayerComponent>();
        var table = new ZelkLeaderboardResult(LeaderboardGameType.Track, "", 2, LeaderboardRequestType.GlobalTop);
        foreach (var name in new[] { "ada", "bo" }) table.AddEntry(new() { DisplayName = name, ProviderUserHandle = name });

        // The same row is set up twice without an answer in between, so two requests are open
        // while only the second player is shown.
        row.SetupItem(new ItemWithContext(table, 0));
        row.SetupItem(new ItemWithContext(table, 1));
        platform.Answer("ada");
        // The picture of the first player has come, but the row now belongs to another, so it must
        // stay hidden.
        Assert.False(shown.Enabled);
        platform.Answer("bo");
        Assert.Equal((true, "bo"), (shown.Enabled, shown.Texture?.Name));
        manager.Shutdown();
    }

    private sealed class Platform : EngineBaseProvider, ISocialProvider
    {
        /// <summary>
        /// One callback is kept for each handle; a new request for the same handle replaces the
        /// older one.
        /// </summary>
        private readonly Dictionary<object, Action<object, Texture?>> _asked = [];

        public int Priority => 2;
        public string? _serviceName { get; set; }
        public bool RequiresDataStore => false;
        public bool IsSignedIn => true;

        /// <summary>
        /// Calls back at once, within the test's own call. A name that was not asked for throws,
        /// which shows that the row did send its request.
        /// </summary>
        public void Answer(string name) => _asked[name](name, new Texture(1, 1) { Name = name });

        public void RequestAvatar(object handle, AvatarSize size, Action<object, Texture?> callback) => _asked[handle] = callback;
        public void GetDisplayNameForUser(object handle, Action<object, string> callback) { }
        /// <summary>
        /// Sets the handle to null and returns false in one expression, as the out parameter must
        /// be assigned and no text is known as a user.
        /// </summary>
        public bool GetUserHandleFromString(string stringifiedUserHandle, [System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out object? handle) =>
            (handle = null) != null;
        public bool InitService() => true;
        public void UpdateService() { }
        public void ShutdownService() { }
        public void Login(Action<PSMLoginResult>? callback) { }
        public void Logout() { }
        public void SetDisplayName(string? displayName) { }
        public string? GetDisplayName() => "me";
    }
}
