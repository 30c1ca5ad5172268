/*
 * Checks colour conversion between RGBA, HSLA and packed integers, and the sampling and blending
 * of colours and gradients. Conversions are compared with a tolerance, while packed values must
 * match exactly. Several cases use components above one, which some helpers keep and others clamp.
 */
namespace Zelk.Tests.Utility;

public class ColorUtilsTests
{
    /// <summary>
    /// Hue is a fraction of a full turn. For (0.2, 0.1, 0.4) blue is largest, so hue is (4 + 0.1 /
    /// 0.3) / 6 = 0.7222; lightness is (0.4 + 0.1) / 2 = 0.25.
    /// </summary>
    [Theory]
    [InlineData(1, 0, 0, 0, 1, 0.5f)]
    [InlineData(0, 1, 1, 0.5f, 1, 0.5f)]
    [InlineData(0.25f, 0.25f, 0.25f, 0, 0, 0.25f)]
    [InlineData(0.2f, 0.1f, 0.4f, 0.7222222f, 0.6f, 0.25f)]
    [InlineData(0.4f, 0.1f, 0.2f, 0.9444444f, 0.6f, 0.25f)]
    [InlineData(3, 0, 0, 2, 1, 0.5f)]
    public void Colours_have_hue_saturation_and_lightness(float r, float g, float b, float h, float s, float l)
    {
        var hsla = new Color(r, g, b, 0.5f).ToHSLA();
        Assert.True(hsla.IsAbout(new(h, s, l, 0.5f), 1e-5f), $"{hsla}");
        // Red 3 is checked one way only, since its hue of 2 converts back to red 2.
        if (r <= 1)
            Assert.True(ColorUtils.HSLAToRGBA(hsla).IsAbout(new(r, g, b, 0.5f), 1e-5f));
    }

    [Fact]
    public void A_hue_above_one_brightens()
    {
        Assert.True(ColorUtils.HSLAToRGBA(2, 1, 0.5f, 1).IsAbout(new(2, 0, 0)));
        Assert.True(ColorUtils.HSLAToRGBA(1, 1, 0.5f, 1).IsAbout(new(1, 0, 0)));
    }

    [Fact]
    public void Packing_clamps_and_drops_the_alpha()
    {
        var packed = ColorUtils.HSLAToInt(new(5, -1, 0.5f, 0.2f));
        // Hue 5 clamps to FF, saturation -1 to 00, and 0.5 * 255 = 127.5 is cut to 7F. The top
        // byte is full whatever the alpha was.
        Assert.Equal(unchecked((int)0xFFFF007F), packed);
        Assert.Equal(new Vector4(1, 0, 127 / 255f, 1), ColorUtils.IntToHSLA(packed));
    }

    [Fact]
    public void A_list_of_colours_is_sampled_between_its_places()
    {
        Color[] colors = [Color.Black, Color.White];
        Assert.True(colors.SampleColorArrayFloatIndex(0.5f).IsAbout(ColorUtils.RGB1(0.5f)));
        Assert.True(colors.SampleColorArrayFloatIndex(0.25f).IsAbout(ColorUtils.RGB1(0.25f)));
        Assert.Equal(Color.White, colors.SampleColorArrayFloatIndex(9));
        Assert.Equal(Color.Clear, ColorUtils.SampleColorArrayFloatIndex(null, 0.5f));
    }

    [Fact]
    public void Gradients_blend_into_new_ones()
    {
        var a = new Gradient(Color.Black, Color.White) { mode = Gradient.Mode.Fixed };
        var b = new Gradient(Color.White, Color.Clear);
        Assert.Equal(a.colorKeys, ColorUtils.GradientBlend(a, b, 0).colorKeys);
        var half = ColorUtils.GradientBlend(new Gradient(Color.Black, Color.White), b, 0.5f);
        // The blend is a newly sampled gradient with eight keys, not a merge of the two keys each
        // input has.
        Assert.Equal(8, half.colorKeys.Count);
        Assert.True(half.Evaluate(1).IsAbout(new(0.5f, 0.5f, 0.5f, 0.5f)));

        var red = a.MultiplyByColor(new(1, 0, 0, 0.5f));
        Assert.Equal(Gradient.Mode.Fixed, red.mode);
        Assert.Equal(new Color(1, 0, 0, 0.5f), red.Evaluate(1));
        Assert.Equal(Color.White, a.Evaluate(1));
    }

    [Fact]
    public void Hue_saturation_and_value_blend_one_by_one()
    {
        // Hue runs straight from 0 to 2/3, so halfway is 1/3, green, and not the magenta of the
        // shorter way round.
        Assert.True(ColorUtils.HSVLerp(new(1, 0, 0), new(0, 0, 1, 0), 0.5f).IsAbout(new(0, 1, 0)));
        Assert.True(ColorUtils.HSVLerp(new(4, 0, 0), new(2, 0, 0), 0.5f).IsAbout(new(3, 0, 0)));
    }
}
