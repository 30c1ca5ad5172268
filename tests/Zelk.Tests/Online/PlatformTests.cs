/*
 * Lets a made-up platform speak to the running game and checks how the game answers. Platform
 * stands in the service manager like a real provider, and its short methods pass events on through
 * the callbacks that the game has registered. The first test raises them during a play and then in
 * the song list, because the same request must have different effects there. The second needs no
 * whole game and only counts how often the daily submission is used up.
 */
using Zelk.Services;
using Zelk.States;
using Zelk.Tests.Menus;
using Zelk.UI;

namespace Zelk.Tests.Online;

/// <summary>What a platform may have to say while the game runs.</summary>
public sealed class PlatformTests
{
    [Fact]
    public void The_game_hears_it_and_no_play_suffers()
    {
        // The start is stopped as soon as the settings are applied, so that the platform is
        // registered before the scenes have finished loading.
        using var game = new WholeGame(until: static () => PlayerServiceManager.Instance is { HasAppliedSettings: true });
        PlayerServiceManager.Instance!.RegisterService(typeof(Platform));
        game.StepUntil(static () => GameStateManager.AllScenesLoadedAndActivated);
        game.Settle();
        var platform = (Platform)PlayerServiceManager.Instance.GetPreferredServiceProvider<IHardwareSwitching>()!;
        var songs = TrackListSystem.PrimaryTrackList!.Handles;
        LoadIntoPlayingGameState.LoadTrack(new PlayableTrackDataSetup(songs[0], TrackData.DifficultyType.Easy, default), fromUserRequest: false);
        game.StepUntil(static () => GameStates.PlayingTrack.IsActive());
        Assert.True(platform.Join());

        var wanted = songs[^1].TrackInfoMetadata!.trackId;
        // A request to show a song must not break off a play: 60 steps later it still goes on.
        // Only the loss of focus, which comes next, pauses it.
        platform.Start($"showid {wanted}");
        game.Host.Step(60);
        Assert.True(GameStates.PlayingTrack.IsActive());
        platform.TakeFocus();
        game.StepUntil(static () => GameStates.PausedTrack.IsActive());

        GlobalUIMethods.ReturnToPickTrack();
        game.StepUntil(static () => GameStates.LevelSelect.IsActive());
        game.Settle();
        MenuPlayer.With(MenuPlayer.Device.Keyboard, game).Agree(game);
        game.Host.Step(700);
        // In the song list the request does count. The id may stand in quotes and have a
        // difficulty behind it.
        platform.Start($"showid \"{wanted}\" difficulty 2");
        // The target may be something other than a song; the cast then gives null, nothing
        // matches, and the wait goes on.
        game.StepUntil(() => (ZuSelectionListMenu.Instance!.TrackSelectionList.TargetItem as MetadataHandle)?.TrackInfoMetadata?.trackId == wanted);

        platform.Switch();
        game.StepUntil(static () => ModalMessageDialog.Instance!.CurrentMessage?.message == Strings.NewAudioDeviceCalibrationRequest.Translation);
    }

    [Fact]
    public void A_start_of_the_daily_contest_uses_up_its_only_submission()
    {
        using var host = new TestHost();
        var services = new PlayerServiceManager();
        services.InitServices([typeof(Platform)]);
        // Of the three, only the daily contest may add to Consumed, which makes 1. The weekly
        // counterpart in Platform counts nothing.
        foreach (var contest in new[] { CompetitiveType.None, CompetitiveType.Daily, CompetitiveType.Weekly })
            new PlayableTrackDataSetup([], new SetupParameters { playType = PlayType.Competitive, competitiveType = contest }).MarkAsPlayed();
        Assert.Equal(1, ((Platform)services.GetPreferredServiceProvider<IProvider>()!).Consumed);
    }

    /// <summary>All that another platform needs: one class.</summary>
    public sealed class Platform : EngineBaseProvider, IProvider, IHardwareSwitching, ITimelyLeaderboardsService
    {
        private HardwareSwitchCallback? _switched;

        public int Priority => 3;

        public string? _serviceName { get; set; }

        public bool RequiresDataStore => false;

        public bool IsSignedIn => true;

        /// <summary>
        /// Callbacks are added and don't replace each other, so Switch reaches all that were
        /// registered.
        /// </summary>
        public void RegisterHardwareSwitchCallback(HardwareSwitchCallback callback) => _switched += callback;

        /// <summary>
        /// Like Join and Start below, this goes through a callback of the base class. The game must
        /// have set it by then; with nobody listening the call throws, and the test fails instead
        /// of passing unheard.
        /// </summary>
        public void TakeFocus() => stoleFocusCallback!(this);

        public bool Join() => richPresenceCallback!(this, "join", "");

        public void Start(string line) => newArgumentsCallback!(this, line, false);

        public void Switch() => _switched!(this);

        public bool InitService() => true;

        public void UpdateService()
        {
        }

        public void ShutdownService()
        {
        }

        /// <summary>
        /// The callback is left uncalled, as IsSignedIn is true from the beginning and no sign-in
        /// has to be waited for.
        /// </summary>
        public void Login(Action<PSMLoginResult>? callback)
        {
        }

        public void Logout()
        {
        }

        public void SetDisplayName(string? displayName)
        {
        }

        public string? GetDisplayName() => null;

        public int Consumed { get; private set; }

        public uint LeaderboardSubmissionReadyAtUnixTime => 0;

        public bool HasSubmittedDailyLeaderboard => false;

        public bool HasSubmittedWeeklyLeaderboard => false;

        public int DailySeed => 1;

        public int WeeklySeed => 1;

        public int SecondsUntilDailyReset => 60;

        public int SecondsUntilWeeklyReset => 60;

        public void SetTimeUntilNextLeaderboardSubmission(int timeUntilNextLeaderboard)
        {
        }

        public void SetDailyLeaderboardValue(LeaderboardSubmission submission)
        {
        }

        public void SetWeeklyLeaderboardValue(LeaderboardSubmission submission)
        {
        }

        /// <summary>
        /// Counted instead of merely noted, so that a submission used up twice would show as 2.
        /// </summary>
        public void ConsumeDailyLeaderboardSubmission() => Consumed++;

        public void ConsumeWeeklyLeaderboardSubmission()
        {
        }

        public string GetDailyLeaderboardKey(string variation, int daysOffset) => "day";

        public string GetWeeklyLeaderboardKey(string variation, int weeksOffset) => "week";

        public void DownloadLeaderboard(LeaderboardResult leaderboard)
        {
        }

        public void SetLeaderboardValue(LeaderboardSubmission submission)
        {
        }
    }
}
