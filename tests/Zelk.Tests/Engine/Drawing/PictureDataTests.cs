/*
 * Checks the row order of decoded pictures, and that empty, foreign, cut off or absurdly large
 * input ends in a FormatException.
 */
namespace Zelk.Tests.Engine.Drawing;

public class PictureDataTests
{
    // Two pixels above each other: half red above, green below.
    private const string Png =
        "iVBORw0KGgoAAAANSUhEUgAAAAEAAAACCAYAAACZgbYnAAAAEklEQVR4nGP4z8DQwMDwn+E/AA/9A37534oNAAAAAElFTkSuQmCC";

    [Fact]
    public void Rows_run_from_the_bottom()
    {
        var picture = PictureData.Decode(Convert.FromBase64String(Png));
        Assert.Equal((1, 2), (picture.Width, picture.Height));
        // The lower pixel comes first: opaque green, then red with alpha 128.
        Assert.Equal([0, 255, 0, 255, 255, 0, 0, 128], picture.Pixels);
    }

    [Fact]
    public void Whatever_is_no_sound_picture_is_refused_in_one_way()
    {
        var file = Convert.FromBase64String(Png);
        Assert.Throws<FormatException>(() => PictureData.Decode([]));
        Assert.Throws<FormatException>(() => PictureData.Decode("nonsense"u8.ToArray()));
        Assert.Throws<FormatException>(() => PictureData.Decode(file[..45]));
        // A billion pixels wide
        file[16] = 0x3B;
        // Bytes 16 to 19 of a PNG hold the width, highest first, so it now reads 0x3B000001, or
        // 989,855,745.
        Assert.Throws<FormatException>(() => PictureData.Decode(file));
    }
}
