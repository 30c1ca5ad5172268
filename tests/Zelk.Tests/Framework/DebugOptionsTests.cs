using Zelk.Framework;

namespace Zelk.Tests.Framework;

public sealed class DebugOptionsTests
{
    [Fact]
    public void Switches_can_be_kept()
    {
        using var host = new TestHost();
        (DebugOptions.HideHud, DebugOptions.DebugTrackSpeed, DebugOptions.DebugBackgroundOverride) = (true, 1.5f, 3);
        DebugOptions.RecordInput = true;
        DebugOptions.Save();
        (DebugOptions.HideHud, DebugOptions.DebugTrackSpeed, DebugOptions.DebugBackgroundOverride) = (false, 1f, -1);
        DebugOptions.Load();
        Assert.Equal((true, 1.5f, 3, false),
            (DebugOptions.HideHud, DebugOptions.DebugTrackSpeed, DebugOptions.DebugBackgroundOverride, DebugOptions.RecordInput));
    }
}
