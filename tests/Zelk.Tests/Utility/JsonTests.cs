namespace Zelk.Tests.Utility;

public class JsonTests
{
    [Fact]
    public void Compact_text_is_set_in_lines_and_texts_inside_it_are_left_alone()
    {
        const string json = """{"a":[1,{"b":"x,\"{:\\"}],"c":2}""";
        var expected = """
            {
                "a": [
                    1,
                    {
                        "b": "x,\"{:\\"
                    }
                ],
                "c": 2
            }
            """;
        Assert.Equal(expected, JsonHelper.FormatJson(json), ignoreLineEndingDifferences: true);
    }

    [Fact]
    public void Values_are_read_by_either_name()
    {
        const string json = """{"n":3,"big":5000000000,"d":1.5,"t":"7","no":null,"o":{}}""";
        Assert.True(JsonObjectUtils.TryParse(json, out var obj));
        Assert.Equal(3, obj.GetInt("n"));
        Assert.Equal(7, obj.GetInt("t"));
        Assert.Equal(0, obj.GetInt("missing"));
        Assert.Equal("5000000000", JsonObjectUtils.GetString(obj.GetObj("big")));
        Assert.Equal("1.5", JsonObjectUtils.GetString(obj.GetObj("d")));
        Assert.Equal("", JsonObjectUtils.GetString(obj.GetObj("o")));
        Assert.Equal(3, obj.GetObj("", "n"));
        Assert.Null(obj.GetObj("no", "n"));
        Assert.True(JsonObjectUtils.GetBool(obj.GetObj("missing", "n")));
        Assert.Throws<OverflowException>(() => obj.GetInt("big"));
    }

    [Theory]
    [InlineData(null)]
    [InlineData("[1]")]
    [InlineData("{\"a\":")]
    [InlineData("""{"a":"\ud800"}""")]
    public void What_is_no_object_is_refused(string? json) => Assert.False(JsonObjectUtils.TryParse(json, out _));
}
