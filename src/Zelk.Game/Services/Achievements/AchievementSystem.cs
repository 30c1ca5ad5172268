/*
 * Sets up the achievements of this build and keeps them in step with the services.
 * InitSettings_Internal loads them and lets each one add its callbacks to the events, and
 * UpdateInitialised then handles cached statistics, lists and notices. Services are looked up when
 * first needed. Changes of state are signalled by moving AchievementStateChangeIndex, which
 * UpdateLists compares with the value it last saw.
 */
namespace Zelk.Services;

/// <summary>
/// Hears of all that the player does, counts it, and lets achievements see whether they are won. Services keep what is won; the
/// lists that menus show follow from them.
/// </summary>
public sealed partial class AchievementSystem : GameSystemSingleton<AchievementSystem, AchievementSystemSettings>, IAchievementSystem
{
    /// <summary>
    /// Tells the += of an event which achievement a callback belongs to; set only while
    /// registering.
    /// </summary>
    private static Achievement? s_currentlyAssigningToAchievement;

    private readonly List<Achievement> _achievements = [];
    private readonly List<ApiStatStore> _statsStores = [new ZelkApiStats()];
    private readonly List<ApiStat> _stats = [];
    private IAchievementsService? _achievementsProvider;
    private IStatisticsService? _statsProvider;

    static AchievementSystem() => StaticState.OnReset(static () => (s_currentlyAssigningToAchievement, AchievementStateChangeIndex) = (null, 1));

    public AchievementSystem()
    {
        foreach (var store in _statsStores) _stats.AddRange(store.Stats);
    }

    /// <summary>Moves when an achievement may belong into another list.</summary>
    public static int AchievementStateChangeIndex { get; set; } = 1;

    public IReadOnlyList<Achievement> Achievements => _achievements;

    /// <summary>None while no service keeps achievements.</summary>
    public IAchievementsService? AchievementsProvider
    {
        get
        {
            // Until a service is found each read looks again. Once found it returns here, so the
            // callback below is registered once for it.
            if (_achievementsProvider != null) return _achievementsProvider;
            _achievementsProvider = PlayerServiceManager.Instance?.GetPreferredServiceProvider<IAchievementsService>();
            if (_achievementsProvider == null) return null;
            // Lists built while there was no service show everything as locked, so they have to be
            // built again.
            AchievementStateChangeIndex++;
            _achievementsProvider.RegisterAchievementUnlockedCallback(static () => AchievementStateChangeIndex++);
            return _achievementsProvider;
        }
    }

    public IStatisticsService? StatsProvider =>
        _statsProvider ??= PlayerServiceManager.Instance?.GetPreferredServiceProvider<IStatisticsService>();

    public IReadOnlyCollection<IAchievementMetaData> GetAchievements() => _achievements;

    public IReadOnlyCollection<IStatMetaData>? GetStats() => Settings.IsAlive() ? _stats : null;

    public override void UpdateInitialised()
    {
        StatsHelper.DoCachedIncrements();
        // Notices come after the lists.
        UpdateLists();
        TellOfUnlocked();
    }

    protected override void InitSettings_Internal()
    {
        Settings.Alive()?.GetValidAchievements(_achievements);
        var all = ZuSelectionListOverride.GetOrCreateList("Achievements")!;
        foreach (var achievement in _achievements)
        {
            // Has to be set before RegisterCallbacks, since callbacks added without it are
            // dropped.
            s_currentlyAssigningToAchievement = achievement;
            achievement.RegisterCallbacks(this);
            if (CanDisplayAchievement(achievement)) all.items.Add(achievement);
        }
        // Otherwise a callback added later would be booked on the last achievement.
        s_currentlyAssigningToAchievement = null;
        PlayerServiceManager.OnSaveDataCacheCleared += static () => AchievementStateChangeIndex++;
        UpdateLists();
    }
}
