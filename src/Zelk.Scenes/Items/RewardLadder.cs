/*
 * Builds the table of levels and the rewards they bring. Make first works out what each level
 * requires, then fills three sets: one for the start, one whose levels are assigned by order, and
 * one whose levels are written out through At. The small methods at the end wrap a config id in
 * the unlockable of its kind. Each set is validated once all are filled.
 */
using Unlocks;

namespace Zelk.Scenes;

/// <summary>Which level brings which item. What everybody has from the start needs none.</summary>
internal static class RewardLadder
{
    /// <summary>
    /// Level by level the need grows from 200 by 76: 200, 276, 352. At index 43 it is 3468; index
    /// 44 would give 3544 and is held at 3540, as are those after it.
    /// </summary>
    private const int LevelCount = 50, FirstStep = 200, StepGrowth = 76, LongestStep = 3540;

    public static UnlockProgressionConfig Make()
    {
        var ladder = DataAsset.Create<UnlockProgressionConfig>("Ladder");
        ladder._levels = [.. Enumerable.Range(0, LevelCount).Select(static i =>
            new UnlockProgressionConfig.LevelConfig { required = Math.Min(FirstStep + StepGrowth * i, LongestStep) })];
        (ladder.lockedTrackCount, ladder.trackTierCount) = (4, 2);
        (ladder.firstTrackKeyAfterLevel, ladder.trackKeysPerLevel) = (2, 1);
        // The order within "Ladder" matters, since that set gives only a starting level. Taken one
        // a level, its 36 rewards reach from 1 to 36, clear of the first fixed one at 38. Put new
        // rewards where they don't shift the others.
        ladder.unlockableSets =
        [
            new UnlockableSet
            {
                // Neither a starting level nor a required one is given in this set.
                name = "Base",
                unlocks =
                [
                    Wheel("wheel.night"), Skin("track.plain"), Edge("edge.strokes"),
                    EdgeMaterial("edgematerial.steel"),
                    Notes("notes.cut"), Palette("palette.night"), Assistant("assistant.pip"),
                    Attachment("attachment.none"),
                ],
            },
            new UnlockableSet
            {
                name = "Ladder",
                autoAssignLevelsStartingAt = 1,
                unlocks =
                [
                    Skin("track.hexagons"), Notes("notes.round"), Wheel("wheel.razor"),
                    EdgeMaterial("edgematerial.copper"),
                    Palette("palette.ember"), Edge("edge.studs"), Assistant("assistant.volt"), Skin("track.chevrons"),
                    Attachment("attachment.antenna"), Wheel("wheel.twin"), EdgeMaterial("edgematerial.mint"),
                    Palette("palette.lagoon"),
                    Edge("edge.rails"), Attachment("attachment.halo"),
                    Skin("track.waves"), Palette("palette.blossom"), EdgeMaterial("edgematerial.pearl"), Wheel("wheel.vinyl"),
                    Assistant("assistant.dot"), Edge("edge.combs"), Palette("palette.meadow"), Skin("track.stars"),
                    Attachment("attachment.crown"), EdgeMaterial("edgematerial.gold"), Palette("palette.eclipse"), Wheel("wheel.crown"),
                    Palette("palette.dusk"), Skin("track.ripples"), EdgeMaterial("edgematerial.amethyst"), Palette("palette.pine"),
                    Edge("edge.blades"), Palette("palette.honey"), Skin("track.terrace"), Palette("palette.iris"), Palette("palette.glacier"),
                    Palette("palette.cinder"),
                ],
            },
            // What was won stays won: nothing above moves. The last levels take longer, and bring something now and then.
            new UnlockableSet
            {
                name = "Summit",
                unlocks =
                [
                    At(38, EdgeMaterial("edgematerial.peridot")), At(40, Attachment("attachment.sprout")), At(42, Skin("track.weave")),
                    At(44, Edge("edge.arrows")), At(47, Palette("palette.aurora")), At(LevelCount, Wheel("wheel.nova")),
                ],
            },
        ];
        // Has to come after the sets are complete, with the levels from At already in place.
        foreach (var set in ladder.unlockableSets) set.Validate();
        return ladder;
    }

    /// <summary>
    /// Changes the reward it is given and hands the same one back, so that it can be written
    /// straight into a list.
    /// </summary>
    private static Unlockable At(int level, Unlockable reward)
    {
        reward.RequiredLevel = level;
        return reward;
    }

    /// <summary>
    /// The id is plain text that the compiler can't check against the configs: a changed id must be
    /// changed here too.
    /// </summary>
    private static UnlockableWheel Wheel(string id) => new() { ConfigId = new(id) };

    private static UnlockableTrackSkin Skin(string id) => new() { ConfigId = new(id) };

    private static UnlockableTrackEdge Edge(string id) => new() { ConfigId = new(id) };

    private static UnlockableTrackEdgeMaterial EdgeMaterial(string id) => new() { ConfigId = new(id) };

    private static UnlockableNoteSkin Notes(string id) => new() { ConfigId = new(id) };

    private static UnlockableMenuPalette Palette(string id) => new() { ConfigId = new(id) };

    private static UnlockableMenuAssistant Assistant(string id) => new() { ConfigId = new(id) };

    private static UnlockableMenuAssistantAttachment Attachment(string id) => new() { ConfigId = new(id) };
}
