/*
 * Tests flags against the current build: one match is enough for IsFlagActive, while
 * AllFlagsActive needs them all.
 */
namespace ZuMenuPlay;

public static class BuildConditionExtensions
{
    public static bool IsFlagActive(this BuildCondition.BuildFlags flags) =>
        (BuildCondition.CurrentBuildFlags & flags) != 0;

    public static bool AllFlagsActive(this BuildCondition.BuildFlags flags) =>
        (BuildCondition.CurrentBuildFlags & flags) == flags;
}
