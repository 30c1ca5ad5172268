/*
 * Checks how stored player settings turn into hand modes, wheel steps and the choice to show the
 * tutorial. xUnit makes a new object for each case, so the host and the services are set up afresh
 * and the host is disposed afterwards.
 */
using Zelk.Services;
using Zelk.XR;

namespace Zelk.Tests.XR;

public sealed class XRPlayerSettingsTests : IDisposable
{
    private readonly TestHost _host = new();
    private readonly XRPlayerSettingsData _settings;

    public XRPlayerSettingsTests()
    {
        // The services come first, because Instance is read right after and used without a null
        // check.
        new PlayerServiceManager().InitServices([typeof(Player_Offline)]);
        _settings = XRPlayerSettingsData.Instance!;
    }

    public void Dispose() => _host.Dispose();

    [Theory]
    [InlineData(-1, XRHandMode.None)]
    [InlineData(0, XRHandMode.UI)]
    [InlineData(2, XRHandMode.Beat)]
    [InlineData(3, XRHandMode.None)]
    public void Each_hand_has_its_job(int stored, XRHandMode mode)
    {
        _settings.HandModeRight!.Value = stored;
        Assert.Equal((mode, XRHandMode.UI, XRHandMode.None), (_settings.GetModeForHand(1), _settings.GetModeForHand(0), _settings.GetModeForHand(2)));
    }

    [Fact]
    public void Small_movements_of_the_wheel_add_up()
    {
        // Of 2.5 the two whole steps are taken and 0.5 stays for the next call; -0.4 is less than
        // a step, so it stays whole and WheelDistanceZ remains 0.
        var moved = new Vector2(2.5f, -0.4f);
        _settings.AccumulateWheelDistance(ref moved);
        Assert.Equal(new Vector2(0.5f, -0.4f), moved);
        Assert.Equal((130, 0), (_settings.SensitivityLinear!.Value, _settings.WheelDistanceZ!.Value));
    }

    [Theory]
    [InlineData(0, TrackData.DifficultyType.Easy, true)]
    [InlineData(2, TrackData.DifficultyType.Normal, false)]
    [InlineData(3, TrackData.DifficultyType.Hard, true)]
    [InlineData(4, TrackData.DifficultyType.Hard, false)]
    public void The_tutorial_comes_back_for_harder_songs(int seen, TrackData.DifficultyType difficulty, bool isDue)
    {
        _settings.HasPlayedXRDifficulty!.Value = seen;
        Assert.Equal(isDue, XRPlayerSettingsData.ShouldShowTutorialForDifficulty(difficulty));
    }
}
