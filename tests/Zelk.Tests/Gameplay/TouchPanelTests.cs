/*
 * Plays a short chart on a rendered stage and compares a picture from before two touches with one
 * from after them, to see that the touched area lights up.
 */
using Zelk.Tests.Chart;
using Zelk.Tests.Rendering;

namespace Zelk.Tests.Gameplay;

public class TouchPanelTests
{
    [Fact]
    public void Who_plays_with_fingers_sees_where_they_count()
    {
        var host = new TestHost(graphics: true);
        // The host has already opened a 640 by 360 window, which has to give way to the larger one
        // that the coordinates below are meant for.
        Window.Close();
        Window.OpenOffscreen(new Int2(1280, 720));
        using var stage = new PlayStage();
        using var run = new SongRun(TestSongs.Chart("3000:t 3600:d 4000:tr 4500:d 5000:m", TestSongs.Clip()), host);
        stage.IsSeen = false;
        run.Run(null, until: 3);
        stage.Show(host);
        var before = new Picture();
        host.TouchScreen.Begin(1, new Vector2(800f, 250f));
        host.TouchScreen.Begin(2, new Vector2(150f, 250f));
        stage.IsSeen = false;
        run.Run(null, until: 3.5);
        stage.Show(host);
        var picture = new Picture().Save("touch");
        // The measured part spans x 20 to 219 and y 200 to 299, which takes in the second finger
        // at (150, 250) but not the first at x 800.
        Assert.True(picture.LitIn(20, 200, 200, 100) > before.LitIn(20, 200, 200, 100));
    }
}
