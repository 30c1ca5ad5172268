/*
 * Runs the editor in windows of two sizes, saves pictures of it, and compares the waveform it
 * keeps with one drawn from nothing. The clip data is loaded and the track paused before the
 * cursor is set, so the pictures show a known moment. The theory is explicit, so it runs when
 * asked for and not with the rest.
 */
using Zelk.States;
using Mode = Zelk.Editor.TrackEditorGUI.EditorMode;

namespace Zelk.Tests.Editor;

/// <summary>The timelines as a player sees them.</summary>
public sealed class TimelinePictureTests
{
    [Theory(Explicit = true)]
    [InlineData(1280, 720)]
    [InlineData(800, 600)]
    public void Both_show_where_the_song_stands(int width, int height)
    {
        using var own = new EditorGame(new Int2(width, height), "HoldTheLight");
        own.Game.StepUntil(() => own.Track.LoadAllRawClipInfo());
        Track.SetDebugPaused(true);
        Show(own, 30.0);
        new Picture().Save($"Editor {width}x{height}");
        LookAtWaveform(own, width);
        // The pictures of the other modes are taken at one size, after the waveform check has left
        // the cursor at 30 s again.
        if (width != 1280) return;
        foreach (var mode in new[] { Mode.TrackTurnEditor, Mode.ClipSectionEditor, Mode.LyricEditor, Mode.ClipInfoEditor, Mode.NoteEditor })
        {
            TrackEditorGUI.editorMode = mode;
            own.Game.Host.Step(40);
            new Picture().Save($"Editor {mode}");
        }
    }

    /// <summary>It keeps what it has drawn while the cursor moves, and looks as if it were drawn anew.</summary>
    private static void LookAtWaveform(EditorGame own, int width)
    {
        own.Game.Host.DrawsAll = true;
        // The cursor goes forward, back and back again, so the kept texture is shifted both ways.
        // It must end at 30.0, because the new drawing is centred there.
        foreach (var time in new[] { 30.0, 31.3, 30.9, 30.0 })
        {
            own.Editor.SetCurrentTrackTime(time, true, false);
            own.Game.Host.Step(2);
        }
        using var anew = new AudioSpectrumTextureGenerator();
        var reach = TrackTick.FromSeconds(own.Editor.GUIEditorZoom);
        anew.SetTrackData(own.Track);
        anew.StartDrawingTrackData(new TrackTickRange(30.0.ToTrackTick() - reach, 30.0.ToTrackTick() + reach), width);
        anew.StopDrawingTrackData();
        own.Game.Host.Step();
        var pixels = anew.renderTexture!.ReadPixels();
        Assert.Equal(pixels, own.Editor.DetailedTimelineUI!.audioSpectrumTextureGenerator.renderTexture!.ReadPixels());
        own.Game.Host.DrawsAll = false;
        // Two empty or two full textures would also be equal, so between 5% and 80% of the pixels
        // must be drawn.
        Assert.InRange((float)pixels.Count(static pixel => pixel.a > 0) / pixels.Length, 0.05f, 0.8f);
    }

    private static void Show(EditorGame own, double time)
    {
        own.Editor.SetCurrentTrackTime(time, true, false);
        own.Game.Host.Step(5);
        // With time 30 this selects the notes from 28 s to 31 s.
        own.Track.NoteIsSelected.SetIndexRangeSelected(
            own.Track.NoteData.GetNoteRangeForTickRangeInclusive(new TrackTickRange((time - 2.0).ToTrackTick(), (time + 1.0).ToTrackTick())), true);
        own.Game.Host.Step(5);
    }
}
