/*
 * Chooses parts of a song on the practice graph by key presses and checks what the play then
 * repeats. Start makes a practice run, MakeGraph puts a selected graph into the paused state, and
 * Choose presses, moves and lets go as a player would. The first test then plays the chosen parts
 * through at several speeds and over the jump back; the second compares a short press with a long
 * one.
 */
using Zelk.Chart;
using Zelk.Gameplay;
using Zelk.States;
using Zelk.Tests.Chart;
using Zelk.Tests.Gameplay;
using Zelk.UI;

namespace Zelk.Tests.Practice;

/// <summary>Parts of a real song, chosen on the graph and repeated by somebody who plays well.</summary>
public sealed class PartChoiceTests
{
    [Theory]
    [InlineData(0.5)]
    [InlineData(1.0)]
    [InlineData(1.25)]
    public void Parts_3_to_5_come_again_with_all_notes_new_at_every_speed(double speed)
    {
        using var run = Start();
        var play = SongRun.Play;
        var parts = play.PracticeModeScoringSections;
        var graph = MakeGraph();
        Choose(run, graph, from: 2, steps: 2);
        // The end of the range is exclusive: from index 2 two steps further are the parts 2, 3 and
        // 4, the third to the fifth for a player.
        Assert.Equal(new IntRange(2, 5), play.practiceScoreSectionsLoop);
        Assert.Equal(parts[2].TickRange.min.ToSeconds() - 2, play.GetMusicTime(), 1e-5);

        PlayState.ChangePitch(speed, 1f);
        GameStates.PlayingTrack.BecomeActive();
        run.Host.Step(70);
        var player = new ScriptedPlayer.WithMouse(run.Rig);
        run.Start(parts[2].TickRange.min.ToSeconds() - 2);
        var end = parts[4].TickRange.max.ToSeconds() + 2;
        // The loop jumps two seconds after its last part. Stopping 0.05 seconds earlier leaves the
        // states of the notes in place, so they can be checked before the jump clears them.
        run.Run(player, until: end - 0.05);
        Assert.Equal(end - 0.05, run.Time, 0.1);
        foreach (var i in NotesOf(parts, 2, 4))
            Assert.True(!play.NoteData!.GetDerivedData(i).IsScorable || play.ScoreState!.noteStates[i].DidMakeInitialHit, $"{i} {play.NoteData.GetNote(i)}");
        Assert.All(Enumerable.Range(2, 3), part => Assert.True(play.GetCurrentTotalsForPracticeSection(part) is var (now, _, most) && now > most * 0.9));

        run.Run(player, until: end + 1);
        // The time lies again about two seconds before the first chosen part, at most 0.05 seconds
        // into the new round, so the jump has happened.
        Assert.InRange(run.Time - parts[2].TickRange.min.ToSeconds(), -2.01, -1.95);
        foreach (var i in NotesOf(parts, 2, 4)) Assert.Equal(NoteClearType.Pending, play.ScoreState!.noteStates[i].clearType);
        Assert.Equal(PlayStateStatus.Playing, play.playStateStatus);
    }

    [Fact]
    public void A_short_press_plays_on_from_one_part()
    {
        using var run = Start();
        var graph = MakeGraph();
        // Three frames without a move set only the place to go on from. Thirty frames, further
        // down, turn the same part into a loop of one, the range 3 to 4.
        Choose(run, graph, from: 3, steps: 0, frames: 3);
        var play = SongRun.Play;
        Assert.Equal((default, play.PracticeModeScoringSections[3].TickRange.min, null),
            (play.practiceScoreSectionsLoop, play.dontDrawNotesBeforeTick, play.dontDrawNotesBeyondTick));
        Choose(run, graph, from: 3, steps: 0, frames: 30);
        Assert.Equal(new IntRange(3, 4), play.practiceScoreSectionsLoop);
    }

    private static SongRun Start()
    {
        var host = new TestHost();
        GameTuning.Load();
        // Set before the charts are read, so that the lengths of clips come from the files.
        ClipInfo.ClipLengths = new SongTests.FileLengths();
        var chart = ContentSongs.ChartsOf(ContentSongs.In("MainSongs").First(static song => song.title == "Neon Harbour")).ElementAt(1);
        ContentSongs.LoadClip(chart);
        return new SongRun(chart, host, setup: new SetupParameters { playType = PlayType.Practice });
    }

    private static ZuNavigablePracticeGraph MakeGraph()
    {
        // An event system is made only if none is current. It has to exist before the graph can be
        // selected.
        if (EventSystem.Current == null) new SceneObject("Events").Add<EventSystem>();
        var graph = new SceneObject("Graph", typeof(RectTransform)).Add<ZuNavigablePracticeGraph>();
        GameStates.PracticeModePaused.BecomeActive();
        EventSystem.Current!.SetSelectedObject(graph.SceneObject);
        return graph;
    }

    /// <summary>Goes to a part, holds on, and lets go some parts further.</summary>
    private static void Choose(SongRun run, ZuNavigablePracticeGraph graph, int from, int steps, int frames = 2)
    {
        // While choosing, the keys belong to the menus and the rig counts as out of the game. Both
        // are turned back at the end, else the scripted player could not play on.
        Zelk.Services.PlayerServiceManager.CurrentActionSetFunc = static () => InputMapping.ActionSets.Menu;
        run.Rig.IsInGame = false;
        var data = new BaseEventData(EventSystem.Current!);
        // Move goes one part at a time whatever the distance, so the loop repeats it. Its bound of
        // 12 keeps a graph that does not react from hanging the test; the assertion after it
        // reports that.
        for (var i = 0; i < 12 && graph.ActiveSection != from; i++) Move(from - graph.ActiveSection);
        Assert.Equal((from, true), (graph.ActiveSection, graph.IsSelected));
        run.Host.Keyboard.Press(KeyCode.Return);
        Step(frames);
        // Moves made while Return is down stretch the choice instead of shifting it.
        for (var i = 0; i < steps; i++) Move(1);
        Step(2);
        run.Host.Keyboard.Release(KeyCode.Return);
        Step(3);
        Zelk.Services.PlayerServiceManager.CurrentActionSetFunc = static () => InputMapping.ActionSets.Gameplay;
        run.Rig.IsInGame = true;

        void Move(int direction) => graph.OnMove(ZuNavigable.CreateAxisEventData(direction > 0 ? MoveDirection.Right : MoveDirection.Left));

        void Step(int count)
        {
            for (var i = 0; i < count; i++)
            {
                // The graph gets its update by hand after each step, so the count of frames is
                // also the count of updates in which it sees the key held.
                run.Host.Step();
                graph.OnUpdateSelected(data);
            }
        }
    }

    /// <summary>
    /// Both ends belong to it: first note 10 and last note 14 give 14 - 10 + 1 = 5 indices, those
    /// of the parts between included.
    /// </summary>
    private static IEnumerable<int> NotesOf(List<NoteScoringSection> parts, int first, int last) =>
        Enumerable.Range(parts[first].FirstNoteIndex, parts[last].LastNoteIndex - parts[first].FirstNoteIndex + 1);
}
