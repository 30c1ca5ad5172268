/*
 * Checks one generic TryParse over numbers, characters, versions, nullable values and
 * enumerations. A failure is reported by the return value and also resets the result to its
 * default, without an exception.
 */
namespace Zelk.Tests.Utility;

public class TryParseExtensionTests
{
    /// <summary>
    /// Neither enumeration has a member for 0, so the value left by a failed parse cannot be
    /// mistaken for a real one.
    /// </summary>
    private enum Mode { Fast = 3 }

    private enum OtherMode { Slow = 1 }

    [Fact]
    public void Plain_types_parse_without_the_blanks_around_them()
    {
        Assert.True(" 42 ".TryParse(out int number));
        Assert.Equal(42, number);
        Assert.True("1.5".TryParse(out float fraction));
        Assert.Equal(1.5f, fraction);
        Assert.True("x".TryParse(out char letter));
        Assert.Equal('x', letter);
        Assert.True("1.2.3".TryParse(out Version? version));
        Assert.Equal(new Version(1, 2, 3), version);
    }

    [Fact]
    public void Values_that_may_be_missing_tell_zero_from_nothing()
    {
        Assert.True("0".TryParse(out long? zero));
        Assert.Equal(0, zero);
        // A nullable result is null on failure, while a plain int gives 0 and only the return
        // value tells it from a parsed zero.
        Assert.False("abc".TryParse(out long? nothing));
        Assert.Null(nothing);
        Assert.False(TryParseExtension.TryParse(null, out int missing));
        Assert.Equal(0, missing);
    }

    [Fact]
    public void Enumerations_go_by_exact_name_or_number()
    {
        Assert.True("Fast".TryParse(out Mode mode));
        Assert.Equal(Mode.Fast, mode);
        Assert.True("1".TryParse(out OtherMode other));
        Assert.Equal(OtherMode.Slow, other);
        // Case must match. The variable still held Fast, so the zero below proves that a failure
        // overwrites it.
        Assert.False("fast".TryParse(out mode));
        Assert.Equal(0, (int)mode);
        Assert.False("Fast".TryParse(out Mode? _));
    }

    [Fact]
    public void Types_that_no_text_stands_for_fail_quietly()
    {
        // Even a string target is refused, as is a tuple, whatever the text holds.
        Assert.False("text".TryParse(out string? text));
        Assert.Null(text);
        Assert.False("1, 2".TryParse(out (int, int) pair));
        Assert.Equal(default, pair);
        Assert.False("yesterday".TryParse(out DateTime date));
        Assert.Equal(default, date);
    }
}
