/*
 * Checks the way from a hue to the colours of notes: choosing two palettes around a hue, pulling
 * the result towards neutral palettes, changing a single slot, and packing the place of a colour
 * into a vertex. The tests build small palettes of their own, except for the one that loads the
 * game's look to go through its real slots.
 */
using Zelk.Rendering;
using Zelk.UI;

namespace Zelk.Tests.Rendering;

public class NoteColourTests
{
    [Theory]
    [InlineData(30, 12, 180, 180, 180, 0f)]
    [InlineData(30, 12, 355, 330, 0, 25f / 30f)]
    [InlineData(30, 2, 20, 30, 0, 1f / 3f)]
    [InlineData(30, 2, 15, 0, 30, 0.5f)]
    public void A_hue_lies_between_the_nearest_palettes(int apart, int count, int hue, int nearest, int other, float mix)
    {
        using var host = new TestHost();
        var blender = DataAsset.Create<GameplayColorBlender>();
        blender.colorPalettes = new GameplayColorPalette[count];
        for (var i = 0; i < count; i++)
        {
            blender.colorPalettes[i] = new SceneObject("Palette").Add<GameplayColorPalette>();
            blender.colorPalettes[i]!.pretendToBeHue = i * apart;
        }
        // The mix is the distance from the first palette over the gap between both, and hues run
        // in a circle. 355 is 25 past 330 and the next palette is at 0, so the mix is 25 / 30,
        // although 0 is nearer. 20 lies 10 from 30, with 0 as the other, so it is 10 / 30.
        Assert.Equal(mix, blender.GetBlend(hue / 360f, out var a, out var b), 0.0001f);
        Assert.Equal((nearest, other), (a!.pretendToBeHue, b!.pretendToBeHue));
    }

    [Fact]
    public void Every_slot_is_pulled_towards_grey_white_and_black()
    {
        using var host = new TestHost();
        GameLook.Load();
        var blender = ColorSystem.Instance!.ColorBlenderForNoteColorType(NoteColorType.NoteA, 1)!;
        var neutrals = blender.neutralSet;
        foreach (var (saturation, lightness, expected) in (ReadOnlySpan<(float, float, GameplayColorPalette)>)
            [(0f, 0.5f, neutrals.greyPalette!), (0.7f, 1f, neutrals.whitePalette!), (2f, -1f, neutrals.blackPalette!)])
        {
            // Full lightness gives white even with saturation left. The hue of 1.25 and the last
            // pair lie outside 0 to 1 on purpose; they must still give a neutral colour, and
            // saturation and lightness are kept as passed in.
            blender.SetHSL(1.25f, saturation, lightness);
            Assert.All(blender.colorBlend.gameplayColors, (color, slot) => Assert.True(color.IsAbout(expected.modifiedColors[slot])));
            Assert.Equal((saturation, lightness), (blender.colorBlend.saturation, blender.colorBlend.lightness));
        }

        // Nobody's colour is see-through by mistake.
        blender.SetHSL(0.6f, 1f, 0.5f);
        Assert.Equal(111, blender.colorBlend.gameplayColors.Length);
        Assert.All(blender.colorBlend.gameplayColors, static color => Assert.True(color.a > 0.05f && color.r + color.g + color.b > 0.1f));
    }

    [Fact]
    public void Slots_turn_the_hue_and_shine_without_changing_their_opacity()
    {
        using var host = new TestHost();
        var change = DataAsset.Create<ColorModification>();
        (change.hueOffset, change.intensity, change.alphaOffset) = (-30, 1f, -0.25f);
        // Turning red by -30 degrees gives (1, 0, 0.5), an intensity of 1 doubles that to (2, 0,
        // 1), and the opacity becomes 1 - 0.25.
        Assert.True(change.ApplyToColor(new Color(1f, 0f, 0f), Color.White).IsAbout(new Color(2f, 0f, 1f, 0.75f)));
        change.modifyFromColor = ColorModification.ModifyFromColor.Pretend;
        // Now the second colour is the source. White has no hue to turn, so it is only doubled.
        Assert.True(change.ApplyToColor(new Color(1f, 0f, 0f), Color.White).IsAbout(new Color(2f, 2f, 2f, 0.75f)));
    }

    [Theory]
    [InlineData(8, 2.5f, 24 + 2 + 128 * 256)]
    [InlineData(3, 5.7f, 24 + 2)]
    [InlineData(3, float.NaN, 24 + 2)]
    [InlineData(0, 1f, 24)]
    public void Vertices_carry_the_place_of_a_colour(int colors, float index, int place)
    {
        using var host = new TestHost();
        var palette = DataAsset.Create<ColorPalette>();
        (palette.GlobalPaletteIndex, palette.colorArrays) = (3, [new() { colors = new Color[colors] }]);
        // Each palette has eight places, so palette 3 starts at 24. Index 2.5 adds 2, and its half
        // goes into the second byte as 128. An index past the end or NaN gives the last colour
        // without a fraction, and an empty palette gives its start.
        Assert.Equal(place, palette.GetGlobalPaletteCoords(index));
        var vertex = new Color32(0, 0, 7, 9);
        // The low byte goes to red and the next one to green; blue and alpha must stay untouched.
        // 32794 becomes 26 and 128.
        vertex.ApplyColorPaletteIndex(place);
        Assert.Equal(new Color32((byte)(place % 256), (byte)(place / 256), 7, 9), vertex);
    }
}
