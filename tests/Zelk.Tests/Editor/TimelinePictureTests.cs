using Zelk.States;

namespace Zelk.Tests.Editor;

/// <summary>The timelines as a player sees them.</summary>
public sealed class TimelinePictureTests
{
    [Theory]
    [InlineData(1280, 720)]
    [InlineData(800, 600)]
    public void Both_show_where_the_song_stands(int width, int height)
    {
        using var own = new EditorGame(new Int2(width, height));
        own.Game.StepUntil(() => own.Track.LoadAllRawClipInfo());
        own.Editor.SetCurrentTrackTime(30.0, true, false);
        own.Game.Host.Step(5);
        own.Track.NoteIsSelected.SetIndexRangeSelected(own.Track.NoteData.GetNoteRangeForTickRangeInclusive(new TrackTickRange(28.0.ToTrackTick(), 31.0.ToTrackTick())), true);
        own.Game.Host.Step(5);
        var picture = new Picture().Save($"Editor {width}x{height}");
        Assert.True(picture.LitIn(0, height * 3 / 4, width, height / 5) > 0.05f);
    }
}
