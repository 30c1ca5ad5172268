/*
 * Drives the file picker by keyboard as a player would: typing the start of a name, stepping
 * through the list and choosing from the dropdown. The constructor fills the AudioClips folder
 * before it switches the picker on, and each test then presses keys and reads the field, the
 * options and the list of picked names. Frames have to pass between input and check, which Type
 * and the waits take care of.
 */
using Zelk.Scenes;
using Zelk.Tests.Editor;
using Zelk.UI;

namespace Zelk.Tests.Songs;

/// <summary>The player picks one of the sound files in their folder.</summary>
public sealed class FilePickerTests : IDisposable
{
    private readonly EditorGame _editor = new();
    private readonly CombinedTextInputDropdown _picker;
    private readonly string _folder;
    private readonly List<string> _picked = [];

    public FilePickerTests()
    {
        _folder = Path.Combine(Game.Host.DataFolder, "AudioClips");
        // What lies deeper is found by no song.
        Directory.CreateDirectory(Path.Combine(_folder, "Deeper"));
        // Fortress is there twice but must be listed once, and forest.xmp must add no entry. The
        // files are empty, as the tests look at names alone.
        foreach (var name in (string[])["Forest.ogg", "Fortress.ogg", "Fortress.mp3", "forest.xmp", "Deeper/Far.ogg", "Valley.mp3"]) Put(name);
        var place = _editor.Editor.Box("Picker", 260f, 32f, 180f, 120f);
        // Switched off until the callback is set, so that nothing the picker does when it is
        // switched on can come before it.
        place.SceneObject.SetActive(false);
        _picker = place.Picker(CombinedTextInputDropdown.LoaderTypes.CustomAudioClip);
        _picker.OnNewFileSelected = file =>
        {
            _picked.Add(file!.AssetName);
            // Hands the choice back to the picker, as an owner that keeps the chosen file would
            // do.
            _picker.AssetReferenceToMatch = file;
        };
        place.SceneObject.SetActive(true);
        Game.Host.Step(3);
    }

    private WholeGame Game => _editor.Game;

    private ZuNavigableInputField Field => _picker.fileTextField!.textField!;

    public void Dispose() => _editor.Dispose();

    [Fact]
    public void The_beginning_of_a_name_is_enough()
    {
        Assert.Equal(["---", "Forest", "Fortress", "Valley"], _picker.fileDropdown!.Options.Select(static option => option.text));
        Field.ReactivateAndSelectAll();
        Game.Host.Step(3);
        // Forest and Fortress share "for", so the fourth letter is the first to tell them apart.
        // The suggestion continues in the case that was typed; Return then puts in the real name.
        Type("fort");
        Assert.Equal("fortress", _picker.fileTextPrefill!.Text);
        Game.Press(KeyCode.Return);
        Assert.Equal(("Fortress", "Fortress"), (Field.Text, _picked[^1]));

        // No name picks nothing, whatever was typed before.
        Field.ReactivateAndSelectAll();
        Type("val");
        Field.SelectAll();
        Game.Press(KeyCode.Delete);
        Game.Press(KeyCode.Return);
        // The count stays at 1: confirming an empty field calls nobody and brings the last picked
        // name back.
        Assert.Equal(("Fortress", "Fortress", 1), (Field.Text, _picked[^1], _picked.Count));
    }

    [Fact]
    public void Steps_past_the_end_of_a_name_lead_through_the_list_and_no_further()
    {
        Field.ReactivateAndSelectAll();
        Type("fore");
        var shown = new List<string>();
        const KeyCode Down = KeyCode.DownArrow, Up = KeyCode.UpArrow;
        // At the end of a name, Right leads on like Down, here from Forest to Fortress. The second
        // Down on Valley and the last Up on the empty entry change nothing, so the list does not
        // wrap around.
        foreach (var key in (KeyCode[])[Down, KeyCode.RightArrow, Down, Down, Up, Up, Up, Up, Up])
        {
            Game.Press(key);
            shown.Add(Field.Text);
        }
        // The first step completes the name, and the first one back leads to its beginning.
        Assert.Equal(["Forest", "Fortress", "Valley", "Valley", "Valley", "Fortress", "Forest", "", ""], shown);
        Assert.True(ZuNavigableInputField.IsAnInputFieldActive);
    }

    [Fact]
    public void The_list_shows_what_lies_in_the_folder_now()
    {
        Put("Anthem.mp3");
        File.Delete(Path.Combine(_folder, "Fortress.ogg"));
        File.Delete(Path.Combine(_folder, "Forest.ogg"));
        // Fortress stays because its mp3 is still there, while Forest goes although forest.xmp
        // remains. With "---" and the new Anthem that makes four.
        Game.StepUntil(() => _picker.fileDropdown!.Options.Count == 4 && _picker.fileDropdown.Options[1].text == "Anthem");
        Assert.Equal("Fortress", _picker.fileDropdown!.Options[2].text);
        _picker.fileDropdown.Show();
        Game.Host.Step(3);
        // Two steps down from "---" at index 0 reach Fortress at index 2.
        Game.Press(KeyCode.DownArrow);
        Game.Press(KeyCode.DownArrow);
        Game.Press(KeyCode.Return);
        Assert.Equal(["Fortress"], _picked);
        // The whole name is selected after a choice, so the next letter typed would replace it.
        Assert.Equal("Fortress", Field.SelectedText);
    }

    private void Type(string text)
    {
        foreach (var character in text)
        {
            // One letter at a time with two frames after it, so that the field and its suggestion
            // answer each letter before the next.
            Game.Host.Keyboard.Type(character.ToString());
            Game.Host.Step(2);
        }
    }

    /// <summary>
    /// The name may contain a folder, which must exist already, as writing a file does not create
    /// it.
    /// </summary>
    private void Put(string name) => File.WriteAllText(Path.Combine(_folder, name), "");
}
