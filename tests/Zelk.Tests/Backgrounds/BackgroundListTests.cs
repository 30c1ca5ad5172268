/*
 * Checks how BackgroundSystem finds backgrounds by guid or index, what it gives in place of a
 * missing one, and which part of a list players may pick from. Start builds a system from a
 * hand-made utility list, in which Refer turns short names into references.
 */
using Zelk.Backgrounds;
using Zelk.Framework;

namespace Zelk.Tests.Backgrounds;

public class BackgroundListTests
{
    private static BackgroundAssetReference Refer(string guid) => new() { Guid = guid };

    [Fact]
    public void Backgrounds_are_found_by_their_guid_and_by_their_place()
    {
        var alternate = new FacetedGroundSettingsAssetReference { Guid = "light" };
        var system = Start(new UtilityBackgroundList
        {
            defaultBackground = Refer("a"), practiceBackground = Refer("b"),
            backgroundOverrides = [Refer("a"), Refer("c")],
        });
        // The second "a" takes no place of its own: the order is a, b, c, so index 2 is the last.
        Assert.Equal("c", system.GetBackgroundByIndex(2)!.Guid);
        Assert.Null(system.GetBackgroundByIndex(3));
        Assert.Null(system.GetBackgroundByIndex(-1));
        Assert.Equal("b", system.GetBackground(new BackgroundId("b"))!.Guid);
        Assert.Null(system.GetBackground(default));
        Assert.Null(system.GetAlternateGroundSettings(alternate).alternateLight);
        // An override can be found, but is not offered for picking.
        Assert.Equal(["a", "b"], system.PickableBackgrounds.Select(static b => b.Guid));
    }

    [Fact]
    public void What_is_missing_has_something_in_its_place()
    {
        var system = Start(new UtilityBackgroundList
        {
            defaultBackground = Refer("a"),
            noDlcBackgroundFound = Refer("none")
        });
        // x is entered twice and the first entry counts. The fallback of y is z, which is in no
        // list, so noDlcBackgroundFound takes over; a has no entry and gets null.
        system.AddFallbacks(
            [
                new() { background = new BackgroundId("x"), fallback = new BackgroundId("a") },
                new() { background = new BackgroundId("x"), fallback = new BackgroundId("none") },
                new() { background = new BackgroundId("y"), fallback = new BackgroundId("z") },
            ], null);
        Assert.Equal("a", system.GetBackgroundFallback(new BackgroundId("x"))!.Guid);
        Assert.Equal("none", system.GetBackgroundFallback(new BackgroundId("y"))!.Guid);
        Assert.Null(system.GetBackgroundFallback(new BackgroundId("a")));
    }

    /// <summary>
    /// The end is exclusive, so 1 to 3 gives b and c, while an end of 0 with a start of 2 runs to
    /// the end of the list. The last case is empty because the list cannot be chosen.
    /// </summary>
    [Theory]
    [InlineData(2, 0, true, "cde")]
    [InlineData(1, 3, true, "bc")]
    [InlineData(0, 0, false, "")]
    public void Players_pick_from_a_part_of_a_list(int from, int to, bool canBeChosen, string expected)
    {
        var list = new BackgroundList
        {
            backgroundsAssetReferences = [.. "abcde".Select(static c => Refer(c.ToString()))],
            pickableRange = new IntRange(from, to), canBeChosenInCustoms = canBeChosen,
        };
        var picked = new List<AssetReference>();
        list.GetPickableBackgrounds(picked);
        Assert.Equal(expected, string.Concat(picked.Select(static b => b.Guid)));
    }

    private static BackgroundSystem Start(UtilityBackgroundList utility)
    {
        _ = new TestHost();
        var system = new BackgroundSystem();
        system.InitSettings(new BackgroundSystemSettings { utilityBackgroundList = utility });
        return system;
    }
}
