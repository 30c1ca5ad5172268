/*
 * Holds the activity profiles that players choose from and builds their names on first use.
 */
namespace Zelk.Backgrounds;

[StoredType("TrackActivityCurveProfileCollection")]
public sealed class TrackActivityCurveProfileCollection : DataAsset
{
    public TrackActivityCurveProfile[] baseProfiles = [];

    private TranslationReference[]? _profileTranslations;

    /// <summary>The names of the profiles, for the player to choose from.</summary>
    public TranslationReference[] ProfileTranslations
    {
        get
        {
            // Lengths alone are compared, so the names stay until the number of profiles changes.
            // A null profile still gets an entry, which keeps each name at the index of its
            // profile.
            if (_profileTranslations?.Length != baseProfiles.Length)
                _profileTranslations =
                    [.. baseProfiles.Select(static p => new TranslationReference(p?.profileName?.Key))];
            return _profileTranslations;
        }
    }
}
