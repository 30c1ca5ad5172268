/*
 * Holds the callbacks of one event, grouped by achievement id. They are added with += while
 * AchievementSystem registers its achievements, and Invoke later runs them for those still locked.
 */
namespace Zelk.Services;

public sealed partial class AchievementSystem
{
    /// <summary>Something that happens, and the achievements that want to hear of it as long as they are not won.</summary>
    public sealed class AchievementSystemEvent<TArgs>
    {
        private readonly List<AchievementResponse> _callbacksForAchievements = [];

        private sealed record AchievementResponse(Achievement Achievement, List<Action<Achievement, TArgs>> Callbacks);

        /// <summary>For the achievement whose turn it is.</summary>
        public static AchievementSystemEvent<TArgs> operator +(AchievementSystemEvent<TArgs> to, Action<Achievement, TArgs> callback)
        {
            // Outside registration there is no owner for the callback, so it is dropped. The same
            // event is returned either way, so += on a property keeps its instance.
            if (s_currentlyAssigningToAchievement is not { } achievement) return to;
            var response = to._callbacksForAchievements.Find(known => known.Achievement.id == achievement.id);
            if (response == null) to._callbacksForAchievements.Add(response = new AchievementResponse(achievement, []));
            response.Callbacks.Add(callback);
            return to;
        }

        public void Invoke(IAchievementsService? service, TArgs args)
        {
            if (service == null) return;
            foreach (var (achievement, callbacks) in _callbacksForAchievements)
            {
                // An achievement unknown to the service is skipped too. The check comes once per
                // achievement, so its remaining callbacks still run after one unlocks it.
                if (!achievement.IsAlive() || achievement.GetAchievement() is not { IsUnlocked: false }) continue;
                foreach (var callback in callbacks) callback(achievement, args);
            }
        }
    }
}
