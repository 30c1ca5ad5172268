/*
 * Makes the texts that events carry out of the names of enum members, so renaming a member changes
 * what the receiver sees. GetName serves the events themselves, GetKey the keys of their
 * properties.
 */
namespace MarluneKit.Analytics;

/// <summary>What events and their values are called where they arrive.</summary>
public sealed partial class AnalyticsAPI
{
    public enum Actions
    {
        ApplicationOpened,
        ApplicationBackgrounded,
        ApplicationClosed,
        ApplicationInstalled,
        ApplicationUpdated,
        GameStarted,
        GameOnboarding,
        GameCompleted,
        Error,
        HeartBeat,
        DeepLinkClicked,
        ApplicationErrored,
        InGameReviewClicked,
        InGameReviewViewed,
        InGameReviewSubmitted,
    }

    public enum MetaDataKeyNames
    {
        GameName, GameId, Timestamp, Platform, DeviceModel, DeviceId, Region, UserId, UserName, GuildId, GuildName, PlayerLevel, FailureReason,
        PageOrScreen, Position, Provider, Url, PackageName, ErrorId, Country, FromBackground, Version, Build, EventSource, TimeZone, TextOfButtonOrLink,
    }

    /// <summary>Its words, with blanks between them.</summary>
    public static string GetName(Actions action)
    {
        // InGameReviewClicked becomes "In Game Review Clicked" here, and the next line joins it to
        // "InGame Review Clicked".
        var words = string.Concat($"{action}".Select(static (c, i) => i > 0 && char.IsUpper(c) ? $" {c}" : $"{c}"));
        return words.Replace("In Game", "InGame");
    }

    public static string GetKey(MetaDataKeyNames key)
    {
        // The one key whose text is not its member's name: it ends up as "pageOrScreenName", while
        // GameId simply becomes "gameId".
        var name = key == MetaDataKeyNames.PageOrScreen ? "PageOrScreenName" : $"{key}";
        return char.ToLowerInvariant(name[0]) + name[1..];
    }
}
