/*
 * Checks which button a tutorial prompt names, how soon it follows a changed key, which note it
 * belongs to, where it waits and how long it stays. The first and last tests ask static methods of
 * TutorialNoteVisual directly. The others set isTutorial on a chart before a SongRun takes it, run
 * the song, and read the prompts from the container's TutorialNoteVisuals.
 */
using Zelk.Chart;
using Zelk.Input;
using Zelk.Rendering;
using Zelk.Tests.Chart;
using Zelk.Tests.Gameplay;
using Zelk.Tests.Input;
using Zelk.UI;

namespace Zelk.Tests.Rendering;

public class TutorialPromptTests
{
    [Fact]
    public void Players_see_the_buttons_of_their_own_device()
    {
        using var rig = new InputRig { IsInGame = true };
        rig.PlugInGamepad();
        // The gamepad must be plugged in before this, as Find only searches the controllers that
        // exist and gives null for a missing type.
        var (pad, keyboard) = (Find(GameControllerType.Controller), Find(GameControllerType.Keyboard));

        var (wheel, drum) = (Show(pad, ZelkCommands.TapWheelButton), Show(pad, ZelkCommands.TapDrumButton));
        Assert.StartsWith("<sprite=\"Glyphpad_", wheel);
        Assert.StartsWith("<sprite=\"Glyphpad_", drum);
        Assert.NotEqual(wheel, drum);
        Assert.Contains("lstick_left", TutorialNoteVisual.GetGlyphForDirection(pad, -1));
        Assert.Equal(("Space ", "F"), (Show(keyboard, ZelkCommands.TapWheelButton), Show(keyboard, ZelkCommands.TapDrumButton)));
        Assert.Equal("← →", TutorialNoteVisual.GetInputForTurning(keyboard));
        // Without a device the mouse is shown. A pad that was not found would therefore fail the
        // checks above by its glyph and not by an exception.
        Assert.StartsWith("<sprite=\"Glyphmouse_", Show(null, ZelkCommands.TapWheelButton));

        static IGameController? Find(GameControllerType type) =>
            InputMapping.AllControllers.Find(c => c.GetControllerType() == type);

        static string? Show(IGameController? device, ZelkCommands command) =>
            TutorialNoteVisual.GetGlyphOrInputStringForCommand(device, command);
    }

    [Fact]
    public void A_prompt_names_a_new_key_in_the_frame_of_the_change()
    {
        var host = new TestHost(graphics: true);
        using var stage = new PlayStage { IsSeen = false };
        var chart = TestSongs.Chart("2500:d 4000:d", TestSongs.Clip());
        chart.isTutorial = true;
        using var run = new SongRun(chart, host);
        run.Run(new ScriptedPlayer.WithKeyboard(run.Rig), until: 3.5);
        // Held on to across the change of key, so that the last assertion proves that this very
        // text was renewed.
        var words = SongRun.Play.Container!.TutorialNoteVisuals[^1].translatedText!.SceneObject.Get<CustomUIText>()!;
        Assert.Contains("F", words.Text);
        var keyboard = run.Rig.Service<KeyboardInputService>().DefaultController!;
        keyboard.BeginModifyingMapping();
        // The handles are copied first, so the loop does not depend on whether RemoveMapping
        // alters the collection it walks through.
        foreach (var key in keyboard.GetKeyHandles(InputMapping.ActionSets.None, ZelkCommands.TapDrumButton)!.ToArray())
            keyboard.RemoveMapping(ZelkCommands.TapDrumButton, key);
        keyboard.AddMapping(new KeyboardSerializableControl { command = ZelkCommands.TapDrumButton, keyCode = KeyCode.Alpha7 });
        keyboard.EndModifyingMapping();
        // The song moves on by only 0.01 s, which leaves no time for a prompt that would catch up
        // later.
        run.Run(null, until: run.Time + 0.01);
        // As at the end of every frame of the game.
        TranslatedText.UpdateChangedTexts();
        Assert.Contains("7", words.Text);
    }

    [Fact]
    public void A_prompt_goes_on_to_the_next_note_of_its_kind()
    {
        var host = new TestHost(graphics: true);
        using var stage = new PlayStage { IsSeen = false };
        var chart = TestSongs.Chart("2500:d 2900:d 3000:t", TestSongs.Clip());
        chart.isTutorial = true;
        using var run = new SongRun(chart, host);
        // Both drum notes are ahead, only 0.4 s apart, yet they share one prompt, which belongs to
        // the first.
        run.Run(null, until: 1.6);
        var container = SongRun.Play.Container!;
        var prompt = Assert.Single(container.TutorialNoteVisuals);
        Assert.Equal(0, prompt.NoteIndex);
        run.Run(null, until: 2.6);
        Assert.Equal(0, prompt.NoteIndex);

        // Moving to note 1 reuses the same object and leaves the list at one entry. Going back to
        // note 0 is then refused with false. At 2.6 s note 0 was already past, but the prompt had
        // not moved by itself.
        Assert.True(container.ShowTutorialPrompt(1));
        Assert.Equal((prompt, 1), (Assert.Single(container.TutorialNoteVisuals), prompt.NoteIndex));
        Assert.False(container.ShowTutorialPrompt(0));
    }

    [Fact]
    public void Later_prompts_wait_above_that_of_the_next_note()
    {
        var host = new TestHost(graphics: true);
        using var stage = new PlayStage { IsSeen = false };
        var chart = TestSongs.Chart("3000:t 3600:> 5000:m 5300:m 5600:m", TestSongs.Clip());
        (chart.isTutorial, chart.difficultyType) = (true, TrackData.DifficultyType.Easy);
        using var run = new SongRun(chart, host);
        run.Run(new ScriptedPlayer.WithKeyboard(run.Rig), until: 2.8);
        // The prompt of the next note is last in the list and the later one stands before it: tap
        // is note 0 at 3.0 s, spin is note 1 at 3.6 s.
        var (spin, tap) = (SongRun.Play.Container!.TutorialNoteVisuals[^2], SongRun.Play.Container.TutorialNoteVisuals[^1]);
        Assert.Equal((1, 0), (spin.NoteIndex, tap.NoteIndex));
        Assert.Equal(1f, tap.canvasGroup!.Alpha);
        Assert.InRange(spin.canvasGroup!.Alpha, 0.1f, 0.5f);
        // The distance is more than the height of the lower prompt, so the two do not cover each
        // other.
        Assert.True(spin.container!.AnchoredPosition.Y > tap.container!.AnchoredPosition.Y + tap.container.Rect.height);
        Assert.False(spin.spinArrow!.Enabled);

        // At 3.5 s the tap is over and the spin is next. The same spin object must now be opaque
        // and show its arrow.
        run.Run(new ScriptedPlayer.WithKeyboard(run.Rig), until: 3.5);
        Assert.Equal(1f, spin.canvasGroup.Alpha);
        Assert.True(spin.spinArrow.Enabled);
        Assert.Equal(("Tutorial_SpinLeft", "←"), (spin.translatedText!.Translation, spin.translatedText.StringParam1));
    }

    [Fact]
    public void What_is_held_is_explained_until_shortly_before_its_release()
    {
        // No stage or graphics are needed, since DisplayInRange works from the notes alone.
        var host = new TestHost();
        GameTuning.Load();
        using var run = new SongRun(TestSongs.Chart("2000:d 3000:h 5000:.~2", TestSongs.Clip()), host);
        var notes = SongRun.Play.NoteData!;
        var (beat, hold) = (TutorialNoteVisual.DisplayInRange(notes, 0), TutorialNoteVisual.DisplayInRange(notes, 1));
        // A drum beat has no length to explain, so its range spans a single tick.
        Assert.Equal(beat.min + 1, beat.max);
        // The hold runs from 3.0 to 5.0 s and its prompt ends 0.3 s before the release. The end is
        // rounded because ticks do not fall on exact decimals.
        Assert.Equal((3.0, 4.7), (hold.min.ToSeconds(), Math.Round(hold.max.ToSeconds(), 3)));
    }
}
