/*
 * Checks the arithmetic behind the look of a background, with no host, window or song. Settings
 * are built in memory, then blended, darkened or filled in, and the results are compared with
 * numbers worked out by hand. The tests hand nothing on to each other.
 */
using Zelk.Backgrounds;
using Zelk.Rendering;

namespace Zelk.Tests.Backgrounds;

public class LookTests
{
    /// <summary>
    /// Between two densities above zero the blend multiplies: halfway from 0.01 to 0.1 is the root
    /// of 0.001, about 0.0316, not 0.055. With a zero at the start it is a straight blend, and t =
    /// 2 counts as 1.
    /// </summary>
    [Theory]
    [InlineData(0.01f, 0.1f, 0.5f, 0.0316f)]
    [InlineData(0.01f, 0.1f, 2f, 0.1f)]
    [InlineData(0f, 0.1f, 0.5f, 0.05f)]
    [InlineData(0f, 0f, 0.3f, 0f)]
    public void Fog_thickens_by_factors_and_clear_air_stays_a_number(float from, float to, float t, float expected)
    {
        LightingSettings a = new() { fogDensity = from }, b = new() { fogDensity = to };
        Assert.Equal(expected, LightingSettings.Lerp(a, b, t).fogDensity, 4);
    }

    [Fact]
    public void Darkening_takes_light_and_leaves_alpha()
    {
        // Half darkening halves red, green and blue, but of the four cloud numbers only the
        // brightness, 0.4 to 0.2. The fog is not darkened, only multiplied: 0.05 * 2 = 0.1.
        var settings = new LightingSettings
        {
            darkenAmount = 0.5f, ambience = new Color(1f, 0.5f, 0.2f, 0.8f), fogDensity = 0.05f, fogMultiplier = 2f,
            skyboxCloudsHueRange = 0.1f, skyboxCloudsHueOffset = 0.2f, skyboxCloudsSaturation = 0.3f,
            skyboxCloudsBrightness = 0.4f,
        };
        Assert.True(settings.FinalAmbience.IsAbout(new Color(0.5f, 0.25f, 0.1f, 0.8f)));
        Assert.Equal(0.1f, settings.FinalFogDensity, 5);
        Assert.True(settings.FinalSkyboxCloudsHueOffsetSaturationBrightness.IsAbout(
            new Vector4(0.1f, 0.2f, 0.3f, 0.2f)));
        Assert.Equal(Quaternion.Identity, settings.Rotation);
        // The same look, told by one colour.
        Assert.True(settings.UseRGB.SkyboxCloudsHueOffsetSaturationBrightness.IsAbout(
            settings.SkyboxCloudsHueOffsetSaturationBrightness));
    }

    [Fact]
    public void A_blend_has_the_nearer_colouring_first()
    {
        FacetedGroundSettings.Values a = new() { isSet = true, heightScale = 1f, heightMap = Texture.Black };
        FacetedGroundSettings.Values b = new() { isSet = true, heightScale = 5f, heightMap = Texture.White };
        // Past the half the sides change places and t becomes 1 - 0.75 = 0.25, so the height is 5
        // + (1 - 5) * 0.25 = 4. The picture comes whole from the nearer side; at exactly 0.5 that
        // is still the first.
        var late = new FacetedGroundSettingsBlendResult(a, b, 0.75f);
        Assert.Equal((5f, 1f, 0.25f, 4f), (late.a.heightScale, late.b.heightScale, late.t, late.values.heightScale));
        Assert.Same(Texture.White, late.values.heightMap);
        Assert.Same(Texture.Black, new FacetedGroundSettingsBlendResult(a, b, 0.5f).values.heightMap);
    }

    [Fact]
    public void A_colouring_without_pictures_shows_plain_ones()
    {
        // Only the first distance is given; the zeros behind it come out as 5 and 50.
        var values = new FacetedGroundSettings { heightOffsetForDistanceRange = new Vector3(5f, 0f, 0f) }.GetValues();
        Assert.Equal(new Vector3(5f, 5f, 50f), values.heightOffsetForDistanceRange);
        Assert.Same(Texture.Black, values.heightMap);
        Assert.Same(Texture.White, values.matCap);
        Assert.False(default(FacetedGroundSettings).GetValues().isSet);
        Assert.Equal(Color.White, default(FacetedGroundSettings.Values).FinalSkyboxColor);
    }

    [Theory]
    [InlineData("x", 1, "b")]
    [InlineData("c", 1, "a")]
    [InlineData("a", -1, "c")]
    public void Names_of_colourings_go_round(string from, int direction, string expected)
    {
        // An unknown name counts as the first, so one step on from x is b. Both ends wrap round.
        var collection = new FacetedGroundSettingsCollection { colletion = [new() { name = "a" }, new() { name = "b" }, new() { name = "c" }] };
        Assert.Equal(expected, collection.GetNext(from, direction));
    }
}
