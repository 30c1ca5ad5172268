/*
 * Checks two pure calculations of the song list without starting the game: the search score, and
 * the weight of a song in a random pick.
 */
using Zelk.Chart;
using Zelk.UI;

namespace Zelk.Tests.Songs;

public sealed class SongSearchTests
{
    [Theory]
    [InlineData("Blue Sky", "Nobody", "blue sky", 0)]
    [InlineData("Rain", "Sky Blue", "blue sky", 7)]
    [InlineData("Blue", "Nobody", "blue sky", null)]
    [InlineData("The Blue", "Nobody", "  BLUE", 6)]
    public void The_earlier_all_words_stand_the_better(string title, string artist, string text, int? score)
    {
        // Null means that a word was found nowhere; letting the charter count supplies the missing
        // "sky".
        var words = new List<IntRange>();
        text.AsSpan().SplitByWhitespace(words);
        var info = new TrackInfoMetadata { title = title, artistName = artist, charter = "sky" };
        Assert.Equal(score, ZuSelectionListMenu.GetSearchScore(info, includeCharter: false, text, words));
        if (score == null) Assert.Equal(0, ZuSelectionListMenu.GetSearchScore(info, includeCharter: true, text, words));
    }

    /// <summary>
    /// Twelve steps after the last change the weight of 10 is whole, after twenty it has doubled,
    /// and after one it is zero.
    /// </summary>
    [Theory]
    [InlineData(0, 20, 20)]
    [InlineData(19, 20, 0)]
    [InlineData(15, 20, 1)]
    [InlineData(8, 20, 10)]
    public void A_song_that_was_just_heard_is_not_proposed(int lastChange, int now, int weight) =>
        Assert.Equal(weight, ZuSelectionListMenu.Scale(10, lastChange, now));
}
