/*
 * Checks the tables that turn time into wheel distance and back, as GetDistanceLookup makes them
 * from a difficulty and two numbers, the second being the assistance. The tests cover the inverse
 * of both directions, the slowing near distance 0, speeds that never reach the note, and the reuse
 * of tables. Tables are kept by key, so the same numbers can give the same object again.
 */
using Zelk.Gameplay;
using Stick = Zelk.Gameplay.GameplayInputSettings.SimpleControllerSettings;

namespace Zelk.Tests.Input;

public class WheelTuningTests
{
    private const TrackData.DifficultyType Difficulty = TrackData.DifficultyType.Hard;

    private readonly Stick _settings = new();

    [Theory]
    [InlineData(0)]
    [InlineData(100)]
    public void Time_and_distance_are_each_others_inverse_over_many_slots(int assistance)
    {
        using var host = new TestHost();
        var lookup = _settings.GetDistanceLookup(Difficulty, 100, assistance);
        Assert.Equal(0f, lookup.GetTimeForDistance(-15f));
        Assert.Equal(30f, lookup.GetTimeForDistance(15f));
        Assert.Equal(-15f, lookup.GetDistanceForTime(0f));
        // Goes well past -15 and 15, so the inverse must hold outside of that stretch, too.
        for (var distance = -50f; distance < 50f; distance += 0.7f)
            Assert.Equal(distance, lookup.GetDistanceForTime(lookup.GetTimeForDistance(distance)), 0.002f);
    }

    [Fact]
    public void Assistance_slows_the_wheel_only_near_the_note()
    {
        using var host = new TestHost();
        var plain = _settings.GetDistanceLookup(Difficulty, 100, 0);
        var assisted = _settings.GetDistanceLookup(Difficulty, 100, 100);
        // 300 degrees per second
        Assert.Equal(-15f + 300f / 240f, plain.GetDistanceForTime(1f / 240f), 4);
        Assert.Equal(plain.GetDistanceForTime(1f / 240f), assisted.GetDistanceForTime(1f / 240f), 1);
        // Crossing the two degrees around the note must take over twice as long with full
        // assistance.
        Assert.True(assisted.GetTimeForDistance(1f) - assisted.GetTimeForDistance(-1f) >
            2f * (plain.GetTimeForDistance(1f) - plain.GetTimeForDistance(-1f)));
    }

    [Theory]
    [InlineData(0f)]
    [InlineData(-300f)]
    [InlineData(float.NaN)]
    [InlineData(1e-20f)]
    public void A_wheel_that_would_never_arrive_still_has_a_table(float speed)
    {
        using var host = new TestHost();
        _settings.wheelSpeedsForDifficulty = [speed];
        Assert.Equal(2, _settings.GetDistanceLookup(Difficulty, 100, 50).SampleCount);
        _settings.wheelSpeedsForDifficulty = [];
        // 90 in place of 100 gives another key, so this is not the table kept from the call
        // before.
        Assert.Equal(2, _settings.GetDistanceLookup(Difficulty, 90, 50).SampleCount);
    }

    [Fact]
    public void Of_five_tables_the_one_that_waited_longest_is_made_anew_unless_all_are_in_use()
    {
        using var host = new TestHost();
        var tables = new List<Stick.Lookup>();
        for (var i = 0; i < 5; i++)
        {
            tables.Add(_settings.GetDistanceLookup(Difficulty, 100 + i, 0));
            host.Step();
        }
        host.Step();
        Assert.Same(tables[0], _settings.GetDistanceLookup(Difficulty, 200, 0));
        host.Step();
        // The first table carries the key for 200 by now. The five are asked for without a step
        // between, so all are in use in this frame and 300 needs a sixth.
        foreach (var table in tables) Assert.Same(table, _settings.GetDistanceLookup(Difficulty, KeyOf(table), 0));
        Assert.DoesNotContain(_settings.GetDistanceLookup(Difficulty, 300, 0), tables);

        // Takes the second argument back out of the key, which works as long as the key is a sum
        // of its parts.
        static int KeyOf(Stick.Lookup table) => table.lookupKey - Stick.GetLookupKey(Difficulty, 0, 0);
    }
}
