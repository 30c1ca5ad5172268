/*
 * Runs the whole game without a visible window, opens a generated song in the chart editor and
 * measures frames there. Setup goes through the real states: main menu, song list with the new
 * song, then the editor. Time is simulated: RunFrame moves the clock by a sixtieth of a second,
 * mixes the sound that is due and runs one frame. All benchmarks go through Playing, which keeps
 * the music inside a fixed stretch of the song.
 */
using Zelk.Benchmarks.Engine;
using Zelk.Chart;
using Zelk.Editor;
using Zelk.Gameplay;
using Zelk.Scenes;
using Zelk.States;

namespace Zelk.Benchmarks.Editor;

/// <summary>
/// The chart editor on a song with 3,000 notes. A frame may cost 4 ms, also while the player zooms; an edit 3 ms more, and
/// undo 8 ms.
/// </summary>
[MemoryDiagnoser]
public class OpenEditor
{
    private const int Notes = 3000;
    private const double Begin = 5, End = 120;

    private readonly float[] _sound = new float[AudioOutput.BlockFrames * AudioOutput.Channels];
    private double _now, _soundDue;
    private int _frame;

    private static TrackEditorGUI Gui => TrackEditorGUI.Instance!;

    [GlobalSetup]
    public void Open()
    {
        StaticState.ResetAll();
        Clock.Use(() => _now);
        MainThread.Claim();
        Paths.Data = Directory.CreateTempSubdirectory("zelk-benchmark-").FullName;
        Window.OpenHeadless(CountingGraphics.Find);
        InputDevices.Add(new Keyboard());
        InputDevices.Add(new Mouse());
        SceneContent.Register();
        Game.Create();
        SceneContent.ShowStart();
        RunUntil(static () => GameStateManager.AllScenesLoadedAndActivated && GameStates.MainMenu.IsActive());
        MakeSong();
        MetadataHandle? song = null;
        // The list may still be empty or its entry unread, so both count as not ready and frames
        // go on running.
        RunUntil(() => (song = TrackListSystem.Instance!.CustomTrackList!.Handles.FirstOrDefault())?.IsMetadataReady(MetadataHandle.AlwaysRequired) == true);
        LoadIntoPlayingGameState.LoadTrack(
            new PlayableTrackDataSetup(song, TrackData.DifficultyType.Normal, new SetupParameters { editMode = true }), fromUserRequest: false);
        RunUntil(static () => GameStates.EditingTrack.IsActive() && Gui.trackDataToEdit?.LoadAllRawClipInfo() == true);
        // Ten seconds of game time pass here instead of in the first measured frames.
        for (var i = 0; i < 600; i++) Playing();
    }

    [GlobalCleanup]
    public void Close()
    {
        // The game goes down first, so that it no longer uses the folder when that is deleted.
        Game.Instance?.Shutdown();
        Directory.Delete(Paths.Data, recursive: true);
    }

    [Benchmark]
    public void Playing()
    {
        // The notes reach from second 2 to about 137, so between 5 and 120 there are notes on both
        // sides of the current time.
        if (PlayState.Active.GetMusicTime() > End) Track.RestartGameMusic(Begin, forcePlay: true, allowClearNoteStates: true);
        RunFrame();
    }

    [Benchmark]
    public void Zooming()
    {
        // The direction changes every ten calls: 0 to 9 go one way, 10 to 19 back. Zoom thus
        // swings round one value instead of running to a limit.
        Gui.ChangeZoomByAmount(_frame++ / 10 % 2 == 0 ? 1 : -1, 0.25f);
        Playing();
    }

    /// <summary>Each one is a step of the history, since a second has passed.</summary>
    [Benchmark]
    public void EditWithFrame()
    {
        _now += 1;
        Playing();
        Gui.NoteFunctions.AddNotePressed(_frame++ % 2 == 0 ? NoteType.Match : NoteType.Tap, 0, 0);
    }

    /// <summary>Undone, and done again: each with the frame in which the track is built anew.</summary>
    [Benchmark(OperationsPerInvoke = 2)]
    public void UndoWithFrame()
    {
        // The first two calls add an edit, so that there is something to undo. After that, each
        // undo is followed by its redo, which leaves the history as long as before.
        if (_frame < 2) EditWithFrame();
        UndoRedoStack.PerformUndo();
        Playing();
        UndoRedoStack.PerformRedo();
        Playing();
    }

    private static void MakeSong()
    {
        var file = (MultiAssetSaveFile)CustomSongs.Create()!.customFile!;
        // Sound and tempo are borrowed from a song in the game's content, since the editor's music
        // needs something to play.
        var ours = ContentStore.Load<ClipInfo>("t_songs", "NeonHarbour/NeonHarbour_Clip")!;
        var clip = file.GetAsset<ClipInfo>("Clip")!;
        (clip.clipAssetReference, clip.bpmMarkers) = (ours.clipAssetReference, ours.bpmMarkers);
        clip.SetDirty();
        // Every seventh note is a drum, and of the others every third is a coloured one: 21 is a
        // drum, 3 and 6 are not. Columns run from -3 to 3 and change every five notes.
        file.GetAsset<TrackData>("Normal")!.SetNotes([.. Enumerable.Range(0, Notes).Select(static i => new Note
        {
            tick = TrackTick.FromSeconds(2 + i * 0.045),
            type = i % 7 == 0 ? (byte)Note.DrumStartCode : i % 3 == 0 ? (byte)Note.ColoredNoteToHit : (byte)Note.NormalNoteCode,
            column = (sbyte)(i / 5 % 7 - 3),
            colorIndex = (byte)(i / 4 % 2),
        })]);
        file.WriteToDiskIfDirty(force: true);
    }

    /// <summary>The song's clock is that of its sound, which is mixed here too.</summary>
    private void RunFrame()
    {
        _now += 1 / 60.0;
        // Only whole blocks are mixed and the rest is carried over. If 800 samples were due and a
        // block held 512, one block would be mixed and 288 kept for the next frame.
        for (_soundDue += AudioOutput.SampleRate / 60.0; _soundDue >= AudioOutput.BlockFrames; _soundDue -= AudioOutput.BlockFrames)
            AudioOutput.Render(_sound);
        FrameLoop.RunFrame();
    }

    private void RunUntil(Func<bool> condition)
    {
        for (var i = 0; !condition(); i++)
        {
            // Frames alone move the game's clock, while the sleep gives background work real time.
            // The limit turns an endless wait into an error that names the state.
            if (i > 20_000) throw new InvalidOperationException($"Stuck in {GameStates.Root?.GetDeepestActiveState()}.");
            RunFrame();
            Thread.Sleep(1);
        }
    }
}
