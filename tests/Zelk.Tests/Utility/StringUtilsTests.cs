/*
 * Checks the text helpers: searchable titles, cutting, cleaning, number texts, comparison,
 * splitting and markup. Most tests are tables of an input and its exact result, with edge cases
 * such as null, empty, negative or too long among the rows. Several also fix that a text needing
 * no change comes back as the same instance, which spares an allocation.
 */
namespace Zelk.Tests.Utility;

public class StringUtilsTests
{
    /// <summary>
    /// Umlauts gain an e, other accents are dropped and Cyrillic is spelled out in Latin letters.
    /// Brackets and commas vanish, while blanks, hyphens and underscores stay.
    /// </summary>
    [Theory]
    [InlineData("Äpfel (Größe)", "Aepfel Groesse")]
    [InlineData("Ænima", "AEnima")]
    [InlineData("Щи, съел", "Shchi sel")]
    [InlineData("Ũ τ ϊ", "U T i")]
    [InlineData("a_b-c 1", "a_b-c 1")]
    public void Titles_are_found_in_plain_letters(string title, string expected) =>
        Assert.Equal(expected, title.ReplaceSearchableCharacters());

    [Fact]
    public void A_text_that_needs_no_change_is_not_copied()
    {
        // A string built at run time is an object of its own, so Assert.Same proves that this very
        // instance was returned and not an equal literal.
        var plain = new string("plain_text".ToCharArray());
        Assert.Same(plain, plain.ReplaceSearchableCharacters());
        Assert.Same(plain, plain.GetLowercaseWithUnderscores());
        Assert.Same(plain, plain.CutToUTF8Length(10));
        // Two calls return one shared instance for 999; a negative number still gets its correct
        // text.
        Assert.Same(StringUtils.GetTextForNumberBelow1000(999), StringUtils.GetTextForNumberBelow1000(999));
        Assert.Equal("-1", StringUtils.GetTextForNumberBelow1000(-1));
    }

    /// <summary>
    /// In UTF-8 é takes two bytes and the emoji four. "a😀" is five bytes long, so a limit of 4
    /// drops the whole emoji and leaves "a". An empty text is returned even for a negative limit,
    /// which other texts refuse.
    /// </summary>
    [Theory]
    [InlineData("aé", 3, "aé")]
    [InlineData("aé", 2, "a")]
    [InlineData("aéb", 3, "aé")]
    [InlineData("é", 1, "")]
    [InlineData("a😀", 4, "a")]
    [InlineData("", -1, "")]
    public void A_cut_never_halves_a_character(string text, int bytes, string expected) =>
        Assert.Equal(expected, text.CutToUTF8Length(bytes));

    [Fact]
    public void A_negative_cut_is_refused() =>
        Assert.Throws<ArgumentOutOfRangeException>(() => "a".CutToUTF8Length(-1));

    /// <summary>
    /// Line breaks, tabs and other separators become single blanks, control and direction marks
    /// disappear, and the ends are trimmed. The joiner survives inside an emoji but not alone. In
    /// the row ending in 12 and an emoji, 29 characters are taken and the emoji does not fit into
    /// the one left, so it is dropped whole.
    /// </summary>
    [Theory]
    [InlineData("Ünal 👩‍🚀", "Ünal 👩‍🚀")]
    [InlineData(" two\r\nlines\tand \u001b[31mred ", "two lines and [31mred")]
    [InlineData("\u202Ebackwards\u2028next", "backwards next")]
    [InlineData("abcdefghijklmnopqrstuvwxyz, 12345678", "abcdefghijklmnopqrstuvwxyz, 12")]
    [InlineData("abcdefghijklmnopqrstuvwxyz 12👩‍🚀", "abcdefghijklmnopqrstuvwxyz 12")]
    [InlineData(" \u200B\u200D\u3000\u0007", "")]
    [InlineData(null, "")]
    public void A_foreign_name_becomes_one_short_line(string? text, string expected) => Assert.Equal(expected, text.ToShortLine(30));

    /// <summary>
    /// Numbers ending in 11 or 12 take "th" in spite of their last digit, as 112 shows. Zero and
    /// negative numbers get no ending.
    /// </summary>
    [Theory]
    [InlineData(0, "0")]
    [InlineData(-2, "-2")]
    [InlineData(1, "1st")]
    [InlineData(11, "11th")]
    [InlineData(112, "112th")]
    [InlineData(101, "101st")]
    [InlineData(22, "22nd")]
    [InlineData(43, "43rd")]
    public void Ordinals_follow_english(int number, string expected) =>
        Assert.Equal(expected, number.ToOrdinalString());

    /// <summary>
    /// Negative numbers wrap round: -3 counts as 7, so a countdown below zero runs on through the
    /// digits.
    /// </summary>
    [Theory]
    [InlineData(-3, "7")]
    [InlineData(12, "2")]
    [InlineData(-10, "0")]
    public void A_digit_is_the_last_one(int number, string expected) =>
        Assert.Equal(expected, StringUtils.GetTextForDigit(number));

    /// <summary>
    /// Null counts as an empty text, and case matters. From kitten to sitting, two letters are
    /// replaced and one is added, which makes 3.
    /// </summary>
    [Theory]
    [InlineData("", "abc", 3)]
    [InlineData("kitten", "sitting", 3)]
    [InlineData("Easy", "easy", 1)]
    [InlineData(null, null, 0)]
    public void Edit_distance_counts_changes(string? a, string? b, int expected) =>
        Assert.Equal(expected, StringUtils.LevenshteinDistance(a, b));

    [Fact]
    public void Names_take_their_forms()
    {
        Assert.Equal("Left Mouse Button 4 x", "LeftMouseButton4x".GetSpacedStringFromCamelcaseString());
        // A run of several symbols yields one underscore, and none is left at the end.
        Assert.Equal("my_song_2", "My Song! (№2)".GetLowercaseWithUnderscores());
        Assert.Equal("a_b_c", "a-b.c".ReplaceNonAlphaNumericWithUnderscores());
        // Despite the name, hyphens and blanks are kept.
        Assert.Equal("AC-DC 1", "AC-DC: 1!".GetAlphaNumericOnlyString());
        Assert.Equal("abc" + new string('0', 29), "abc".TrimOrPadToLength(5));
        Assert.Equal("ab", "abc".TrimOrPadToLength(2));
        Assert.Equal("a, b", "a".JoinWithSeparator(", ", "b"));
        // The separator is left out when one side is missing.
        Assert.Equal("b", ((string?)null).JoinWithSeparator(", ", "b"));
        Assert.Equal("0aff", StringUtils.ByteArrayToHexString([10, 255]));
    }

    [Fact]
    public void Missing_and_blank_texts_answer_quietly()
    {
        Assert.True(StringUtils.ContainsIgnoreCase(null, ""));
        Assert.False("".ContainsIgnoreCase("a"));
        Assert.True("Overture".ContainsIgnoreCase("VERT"));
        Assert.True("  ".IsEmptyOrWhitespace());
        // Only the blank is tested as white space here; a tab does not count.
        Assert.False("\t".IsEmptyOrWhitespace());
        Assert.False("".IsNumeric());
        // This is a digit in Unicode but not one of 0 to 9, so a check by char.IsDigit would
        // wrongly accept it.
        Assert.False("٣".IsNumeric());
        Assert.False(StringUtils.TryGetIndexOf(null, 'a', out int index));
        Assert.Equal(-1, index);
        Assert.Equal('\0', "abc".GetElementOrDefault(3));
    }

    [Theory]
    [InlineData("track 42b7", "42", "b7")]
    [InlineData("42", "42", "")]
    [InlineData("none", "", "")]
    public void The_first_number_is_cut_out(string text, string number, string rest)
    {
        // The text before the number is dropped, and only what follows it remains. Later digits,
        // like the 7 in "b7", stay in the remainder.
        Assert.Equal(number, text.AsSpan().GetFirstNumericSequence(out var remainder).ToString());
        Assert.Equal(rest, remainder.ToString());
    }

    [Fact]
    public void Words_are_found_in_place()
    {
        var ranges = new List<IntRange>();
        var text = "  two words\u2003".AsSpan();
        text.SplitByWhitespace(ranges);
        // Ranges exclude their end: 2 to 5 covers "two". The wide space at the end separates words
        // like a normal one.
        Assert.Equal([new IntRange(2, 5), new IntRange(6, 11)], ranges);
        Assert.Equal("words", text.Slice(ranges[1]).ToString());
        Assert.Throws<ArgumentOutOfRangeException>(() => "ab".AsSpan().Slice(new IntRange(1, 3)).ToString());
    }

    /// <summary>
    /// A culture with a decimal comma would otherwise write 0,85em and break the tag.
    /// </summary>
    [Fact]
    public void Markup_does_not_depend_on_the_culture() =>
        Assert.Equal("<mspace=0.85em>12</mspace>", "12".UniSpacing(0.85f));
}
