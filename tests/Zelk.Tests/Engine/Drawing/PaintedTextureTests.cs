/*
 * Checks that pixels supplied by a function are made on another thread, and that GetPixels returns
 * them complete.
 */
namespace Zelk.Tests.Engine.Drawing;

public class PaintedTextureTests
{
    [Fact]
    public void A_picture_is_painted_on_another_thread_and_whole_when_somebody_looks()
    {
        using var host = new TestHost();
        var painter = 0;
        var texture = new Texture(2, 1);
        texture.SetPixels(() =>
        {
            painter = Environment.CurrentManagedThreadId;
            return new[] { Color32.White, new Color32(1, 2, 3, 4) };
        });
        // Waiting before GetPixels shows that painting starts unasked. No thread has the id 0, so
        // 0 means not yet.
        Assert.True(SpinWait.SpinUntil(() => Volatile.Read(ref painter) != 0, 10_000));
        Assert.Equal([Color32.White, new Color32(1, 2, 3, 4)], texture.GetPixels());
        Assert.NotEqual(Environment.CurrentManagedThreadId, painter);
    }
}
