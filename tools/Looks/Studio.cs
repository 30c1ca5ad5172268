using Brenko.Engine;
using Composer.Art;

namespace Looks;

/// <summary>The whole game in a window that no screen shows, on a clock that moves only when it is told to.</summary>
internal sealed class Studio
{
    private const double FrameSeconds = 1.0 / 60.0;

    private readonly float[] _block = new float[AudioOutput.BlockFrames * AudioOutput.Channels];
    private double _now = 100.0, _framesDue;

    public Studio(Int2 size)
    {
        MainThread.Claim();
        Clock.Use(() => _now);
        Paths.Data = Directory.CreateTempSubdirectory("zelk-looks-").FullName;
        Window.OpenOffscreen(size);
    }

    public void Step(int frames)
    {
        for (var i = 0; i < frames; i++)
        {
            // Music goes on only while somebody asks for its sound.
            for (_framesDue += FrameSeconds * AudioOutput.SampleRate; _framesDue >= AudioOutput.BlockFrames; _framesDue -= AudioOutput.BlockFrames)
                AudioOutput.Render(_block);
            _now += FrameSeconds;
            FrameLoop.RunFrame();
        }
    }

    /// <summary>Files are read by other threads, which frames alone do not wait for.</summary>
    public void StepUntil(Func<bool> condition)
    {
        for (; !condition(); Thread.Sleep(1)) Step(1);
    }

    /// <summary>Keeps a square of the picture, made smaller, and so many times as bright.</summary>
    public static void Take(string path, int size, Square part, float light)
    {
        var (picture, width, height) = (Window.ReadPicture(), Window.Width, Window.Height);
        var pixels = new byte[size * size * 3];
        var (left, bottom, step) = (width / 2 + part.X * height, part.Y * height, part.Side * height / size);
        for (var row = 0; row < size; row++)
            for (var column = 0; column < size; column++)
            {
                var (from, to) = (new Int2((int)(left + column * step), (int)(bottom + (size - 1 - row) * step)),
                    new Int2((int)(left + (column + 1) * step), (int)(bottom + (size - row) * step)));
                var (red, green, blue, count) = (0, 0, 0, 0);
                for (var py = Math.Max(from.y, 0); py < Math.Min(Math.Max(to.y, from.y + 1), height); py++)
                    for (var px = Math.Max(from.x, 0); px < Math.Min(Math.Max(to.x, from.x + 1), width); px++, count++)
                    {
                        var pixel = picture[py * width + px];
                        (red, green, blue) = (red + pixel.r, green + pixel.g, blue + pixel.b);
                    }
                var at = (row * size + column) * 3;
                if (count > 0) (pixels[at], pixels[at + 1], pixels[at + 2]) = (Lit(red / count), Lit(green / count), Lit(blue / count));
            }
        PngFile.Write(path, size, size, pixels);

        byte Lit(int channel) => (byte)MathF.Min(channel * light, 255f);
    }
}
