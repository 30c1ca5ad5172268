namespace ZuMenuPlay;

/// <summary>Who holds the device upright can follow a link; on a large screen a code to scan is handier.</summary>
[StoredType("ShowExternalLinksInsteadOfQRCode")]
public sealed class ShowExternalLinksInsteadOfQRCode : ICustomConditionCheck
{
    public bool MeetsCondition(BuildCondition.BuildFlags flags) =>
        (flags & BuildCondition.BuildFlags.IsPortraitAspect) != 0;
}
