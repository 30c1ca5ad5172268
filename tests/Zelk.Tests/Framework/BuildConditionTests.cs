/*
 * Checks how BuildCondition weighs present flags against the required and the disabling ones, and
 * that a change of the flags at run time is reported once.
 */
using ZuMenuPlay;
using static ZuMenuPlay.BuildCondition.BuildFlags;

namespace Zelk.Tests.Framework;

public sealed class BuildConditionTests
{
    /// <summary>
    /// One shared flag is enough, so Mobile meets Mobile | Apple, unless EnsureAllRequirementsMet
    /// is among the required. A disabling flag outweighs a match: Mobile | IsPortraitAspect fails
    /// although it shares flags with All.
    /// </summary>
    [Theory]
    [InlineData(None, None, None, true)]
    [InlineData(None, All, None, true)]
    [InlineData(Mobile, Mobile | Apple, None, true)]
    [InlineData(Mobile, Mobile | Apple | EnsureAllRequirementsMet, None, false)]
    [InlineData(Mobile, All, IsPortraitAspect, true)]
    [InlineData(Mobile | IsPortraitAspect, All, IsPortraitAspect, false)]
    [InlineData(Mobile, None, Demo, false)]
    public void A_condition_compares_flags(
        BuildCondition.BuildFlags flags, BuildCondition.BuildFlags required, BuildCondition.BuildFlags disable, bool isMet)
    {
        var condition = new BuildCondition { required = required, disableIfPresent = disable };
        Assert.Equal(isMet, condition.DoesMeetConditionForFlags(flags));
    }

    [Fact]
    public void A_headset_turns_off_what_the_screen_asks_for()
    {
        using var host = new TestHost();
        var changes = 0;
        BuildCondition.OnBuildFlagsChanged += () => changes++;
        // Nothing has changed yet, so the count stays at 0; the two checks after the headset must
        // bring it to 1, not 2.
        BuildCondition.CheckNewBuildFlags();
        Assert.Equal(0, changes);
        Wearing.Headset();
        BuildCondition.CheckNewBuildFlags();
        BuildCondition.CheckNewBuildFlags();
        Assert.Equal((1, true, false), (changes, IsVRConnected.IsFlagActive(), IsUIScaled.IsFlagActive()));
    }
}
