/*
 * Checks how MedalValue packs difficulty and rank into one sortable number, and how medals
 * compare.
 */
using static Zelk.Chart.TrackData.DifficultyType;

namespace Zelk.Tests.Gameplay;

public class MedalValueTests
{
    /// <summary>
    /// Rank is the index less one, and the value adds the index to a base for the difficulty: Hard
    /// with 7 gives 20 + 7 = 27. Index 0 gives 0 whatever the difficulty, and such a medal is not
    /// valid.
    /// </summary>
    [Theory]
    [InlineData(7, Hard, 27, 6, "A")]
    [InlineData(10, ZiriZu, 60, 9, "S+")]
    [InlineData(1, Easy, 1, 0, "D")]
    [InlineData(0, Hard, 0, -1, "D")]
    [InlineData(5, Unknown, 55, 4, "B")]
    public void Rank_and_difficulty_are_one_number(int rankIndex, TrackData.DifficultyType difficulty, int value, int rank, string letter)
    {
        var medal = new MedalValue(rankIndex, FullComboState.Great, difficulty, false);
        Assert.Equal((value, rank, letter, value != 0), (medal.value, medal.Rank, medal.RankStr, medal.IsValid));
    }

    [Fact]
    public void Difficulty_counts_before_rank_and_rank_before_combo()
    {
        MedalValue[] ascending =
        [
            default, new(10, FullComboState.Perfect, Easy, false), new(1, FullComboState.None, Normal, false),
            new(2, FullComboState.None, Normal, false), new(2, FullComboState.Okay, Normal, false),
        ];
        Assert.Equal(ascending, ascending.Reverse().Order());
        // The last constructor argument does not count in equality.
        Assert.Equal(ascending[^1], new MedalValue(2, FullComboState.Okay, Normal, true));
    }
}
