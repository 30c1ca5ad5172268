/*
 * Loads one picture five times and a missing file once, to check that no more than two pictures
 * finish in a frame and that the missing one ends up with the default texture.
 */
using Zelk.Framework;

namespace Zelk.Tests.Framework;

public sealed class UserPictureTests : IDisposable
{
    private readonly TestHost _host = new();

    public void Dispose() => _host.Dispose();

    [Fact]
    public void Pictures_come_two_a_frame_and_bad_ones_are_white()
    {
        var cover = Directory.GetFiles(Paths.Content, "*.png", SearchOption.AllDirectories)[0];
        var pictures = Enumerable.Range(0, 5).Select(_ => new ExternalTexture2DAsset(cover)).ToArray();
        var broken = new ExternalTexture2DAsset(Path.Combine(_host.DataFolder, "gone.png"));
        var perFrame = new List<int>();
        for (var i = 0; i < 10_000 && pictures.Any(static p => !p.IsDone); i++)
        {
            // Counted before the step, so that pictures finished by either the step or Update fall
            // to this frame.
            var before = pictures.Count(static p => p.IsDone);
            _host.Step();
            foreach (var picture in pictures) picture.Update();
            perFrame.Add(pictures.Count(static p => p.IsDone) - before);
            Thread.Sleep(2);
        }
        Assert.Equal(5, perFrame.Sum());
        // A busy machine may have only one ready at a time.
        Assert.InRange(perFrame.Max(), 1, 2);
        // The broken picture is never updated here: it must become done without that, within a
        // minute.
        Assert.True(SpinWait.SpinUntil(() => broken.IsDone, 60_000));
        Assert.Same(ExternalTexture2DAsset.DefaultTexture, broken.Asset);
    }
}
