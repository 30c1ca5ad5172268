namespace Zelk.Tests.Utility;

public class MusicalPositionTests
{
    [Theory]
    [InlineData(6, -4, "-3/2")]
    [InlineData(-8, -12, "2/3")]
    [InlineData(0, 5, "0/1")]
    [InlineData(5, 0, "0/1")]
    [InlineData(int.MinValue, 6, "-1073741824/3")]
    [InlineData(int.MinValue, int.MinValue, "1/1")]
    public void Fractions_are_kept_in_lowest_terms(int numerator, int denominator, string expected) =>
        Assert.Equal(expected, new Rational(numerator, denominator).ToString());

    [Fact]
    public void Fractions_are_exact()
    {
        var half = new Rational(1, 2);
        var third = new Rational(1, 3);

        Assert.Equal(new Rational(5, 6), half + third);
        Assert.Equal(Rational.Zero, half - half);
        Assert.Equal(new Rational(-1, 3), Rational.Zero - third);
        Assert.Equal(Rational.One, new Rational(2, 3) * new Rational(3, 2));
        Assert.Equal(new Rational(2), new Rational(2, 3) * 3);
        Assert.Equal(new Rational(3, 2), half / third);
        Assert.Equal(new Rational(1, 4), half / 2);
        Assert.Equal(new Rational(-3, 2), new Rational(-2, 3).Reciprocal);
        Assert.True(third < half && half > Rational.Zero);
    }

    [Fact]
    public void Only_a_fraction_of_zero_refuses_to_divide()
    {
        var half = new Rational(1, 2);

        var failure = Assert.Throws<DivideByZeroException>(() => half / Rational.Zero);
        Assert.Equal("Cannot divide by zero.", failure.Message);
        Assert.Throws<DivideByZeroException>(() => half / default(Rational));
        Assert.Equal(Rational.Zero, half / 0);
        Assert.Equal(half, half + default(Rational));
        Assert.Equal(0, default(Rational).CompareTo(Rational.Zero));
        Assert.Equal(0, default(Rational).FloorToInt() + default(Rational).RoundToInt());
    }

    [Theory]
    [InlineData(-3, 2, -2, -1, 1, 2)]
    [InlineData(5, 2, 2, 3, 1, 2)]
    [InlineData(7, 3, 2, 2, 1, 3)]
    [InlineData(-7, 3, -3, -2, 2, 3)]
    [InlineData(5, 1, 5, 5, 0, 1)]
    public void A_fraction_splits_into_a_whole_part_and_a_rest(
        int numerator, int denominator, int floor, int rounded, int restNumerator, int restDenominator)
    {
        var rational = new Rational(numerator, denominator);

        Assert.Equal(rounded, rational.RoundToInt());
        Assert.Equal((floor, new Rational(restNumerator, restDenominator)), rational.DeconstructInteger());
        Assert.Equal(denominator == 1, rational.IsInteger);
        Assert.Equal(new IndexedPosition(floor, (float)restNumerator / restDenominator), rational.AsIndexedPosition);
    }

    [Theory]
    [InlineData(2, 1.25f, 3, 0.25f)]
    [InlineData(2, -0.25f, 1, 0.75f)]
    [InlineData(0, -0.00000001f, -1, 0.99999994f)]
    [InlineData(0, 3.5f, 3, 0.5f)]
    public void The_offset_of_a_position_stays_below_one(
        int index, float offset, int expectedIndex, float expectedOffset)
    {
        var position = new IndexedPosition(index, offset);
        Assert.Equal((expectedIndex, expectedOffset), (position.index, position.offset));
    }

    [Fact]
    public void Positions_are_counted_with()
    {
        Assert.Equal(new IndexedPosition(4, 0.25f), new IndexedPosition(2, 0.75f) + new IndexedPosition(1, 0.5f));
        Assert.Equal(new IndexedPosition(0, 0.75f), new IndexedPosition(2, 0.25f) - new IndexedPosition(1, 0.5f));
        Assert.Equal(new IndexedPosition(3, 0.75f), new IndexedPosition(2, 0.5f) * new Rational(3, 2));
        Assert.Equal(new IndexedPosition(-1, 0.5f), (IndexedPosition)(-0.5));
        Assert.Equal(1.5f, IndexedPosition.Delta(new IndexedPosition(5, 0.25f), new IndexedPosition(3, 0.75f)));
        Assert.True(new IndexedPosition(3, 0.5f) > 3 && new IndexedPosition(3, 0.5f) < 4);
        Assert.Equal("7", new IndexedPosition(7, 0).ToString());
        Assert.Equal("7 + 0.25", new IndexedPosition(7, 0.25f).ToString());
    }

    [Theory]
    [InlineData(0f, 3, 3, 3, true)]
    [InlineData(0.0005f, 3, 3, 4, true)]
    [InlineData(0.1f, 3, 3, 4, false)]
    [InlineData(0.5f, 3, 3, 4, false)]
    [InlineData(0.7f, 3, 4, 4, false)]
    [InlineData(0.9995f, 3, 4, 4, true)]
    public void Positions_round_to_indexes(float offset, int floor, int rounded, int ceil, bool close)
    {
        var position = new IndexedPosition(3, offset);

        Assert.Equal((floor, rounded, ceil), (position.FloorToInt(), position.RoundToInt(), position.CeilToInt()));
        Assert.Equal(close, position.IsCloseToIndex());
    }
}
