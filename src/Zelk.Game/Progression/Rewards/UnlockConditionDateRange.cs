namespace Unlocks;

/// <summary>Some days of a year, or of every year.</summary>
[StoredType("UnlockConditionDateRange")]
public sealed class UnlockConditionDateRange : IUnlockCondition, IStoredCallbacks
{
    public struct CalendarDay
    {
        public int day;
        public int month;

        /// <summary>Below 1 for every year.</summary>
        public int year;
        private DateTime? _date;

        /// <summary>A day that the month lacks is its last one.</summary>
        public DateTime GetDate(DateTime currentDate)
        {
            if (_date is { } known) return known;
            var inYear = year < 1 ? currentDate.Year : Math.Min(year, DateTime.MaxValue.Year);
            var inMonth = month.Clamp(1, 12);
            var onDay = day.Clamp(1, DateTime.DaysInMonth(inYear, inMonth));
            return (_date = new DateTime(inYear, inMonth, onDay, 0, 0, 0, DateTimeKind.Utc)).Value;
        }

        public void ClearCache() => _date = null;
    }

    public CalendarDay startDay;
    public int dayCount;

    public bool IsUnlocked() => IsMetOn(ZelkGame.CurrentDate);

    public bool IsMetOn(DateTime now)
    {
        var start = startDay.GetDate(now);
        if (IsWithin(now - start)) return true;
        // One that began in December may reach into January.
        return startDay.year < 1 && start.Year > 1 && IsWithin(now - start.AddYears(-1));
    }

    public void OnBeforeSerialize()
    {
    }

    public void OnAfterDeserialize()
    {
        startDay.ClearCache();
        UnlockProgressionConfig.ChangeCount++;
    }

    private bool IsWithin(TimeSpan since) => since >= TimeSpan.Zero && since.TotalDays < dayCount;
}
