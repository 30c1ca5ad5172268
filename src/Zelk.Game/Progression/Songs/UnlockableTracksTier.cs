namespace Unlocks;

/// <summary>Some of the songs that open with keys. They open once a song of the tier before them is open.</summary>
public sealed partial class UnlockableTracksTier(int index) : ListWithinList(new TranslationReference($"Tier {index + 1}"), new SelectionList())
{
    public readonly int tierIndex = index;
    public readonly List<int> trackIds = [];
}
