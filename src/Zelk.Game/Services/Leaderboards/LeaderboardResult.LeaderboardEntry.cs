namespace Zelk.Services;

public abstract partial class LeaderboardResult
{
    public record struct LeaderboardEntry : IComparable<LeaderboardEntry>
    {
        public string? DisplayName;
        public int Value;

        /// <summary>What is shown in place of the score.</summary>
        public int? DisplayValueOverride;

        /// <summary>From 1 on.</summary>
        public int Position;
        public bool IsCurrentPlayer;
        public string? PlayerId;
        public int[]? MetaData;
        public ILeaderboardMetaData? MetaDataObj;

        /// <summary>By which the service knows the player.</summary>
        public object? ProviderUserHandle;

        public readonly int DisplayValue => DisplayValueOverride ?? Value;

        /// <summary>High scores first.</summary>
        public readonly int CompareTo(LeaderboardEntry other) => other.Value.CompareTo(Value);
    }
}
