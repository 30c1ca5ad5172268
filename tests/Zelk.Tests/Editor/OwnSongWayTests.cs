/*
 * Takes a sound file through the whole life of a song, once by keyboard and once by mouse.
 * MenuPlayer works the menus and dialogs, while EditorHand works the editor, where the local
 * helpers Use and Write choose between clicks and keys. Each stage needs the one before: the sound
 * gives the song its first name, the saved notes are played to the results, and the same notes
 * must be found on a second visit to the editor before the song is deleted.
 */
using Zelk.States;
using Zelk.Tests.Menus;
using Zelk.UI;
using Device = Zelk.Tests.Menus.MenuPlayer.Device;

namespace Zelk.Tests.Editor;

/// <summary>From a sound file to a song in the list: made, tried, played to its results, made better, and thrown away.</summary>
public sealed class OwnSongWayTests
{
    /// <summary>
    /// Eleven note keys with a step forward between them, so that each note gets a place of its
    /// own. They make nine types, so some keys share one.
    /// </summary>
    private const string Chart = "Alpha1 UpArrow Alpha2 UpArrow Shift-Alpha1 UpArrow Shift-Alpha2 UpArrow Alpha3 UpArrow Shift-Alpha3 UpArrow " +
        "Alpha4 UpArrow Shift-Alpha4 UpArrow Alpha5 UpArrow Alpha6 UpArrow Alpha7";

    [Theory]
    [InlineData(Device.Keyboard, "5b1f0c3a9d7e4c62a8f4e0d1c2b3a401.ogg")]
    [InlineData(Device.Mouse, "chirp.mp3")]
    public void Players_make_their_favourite_music_a_song(MenuPlayer.Device device, string music)
    {
        using var game = new WholeGame();
        var (player, menu, dialog) = (MenuPlayer.With(device, game), ZuSelectionListMenu.Instance!, ModalMessageDialog.Instance!);
        var hand = new EditorHand(game.Host);
        var audio = Path.Combine(game.Host.DataFolder, "AudioClips");
        Directory.CreateDirectory(audio);
        // The sound comes from the test assembly if it is embedded there, otherwise from the
        // content folder. It is stored as Favourite with its own ending, the name that is looked
        // for below.
        using (var file = File.Create(Path.Combine(audio, "Favourite" + Path.GetExtension(music))))
        using (var source = typeof(OwnSongWayTests).Assembly.GetManifestResourceStream(music) ?? File.OpenRead(Path.Combine(Paths.Content, music)))
            source.CopyTo(file);

        OpenList();
        menu.TrackSelectionList.targetPosition = menu.TrackSelectionList.items.Count - 1;
        game.Host.Step(60);
        player.Use(menu, "New chart");
        player.Use(dialog, "Affirmative", staysInMenus: false);
        game.StepUntil(static () => TrackEditorGUI.IsClipInfoMode);
        game.Host.Step(30);

        // The music, its tempo, its name.
        var panel = TrackEditorGUI.Instance!.ClipInfoEditorPanel!;
        if (device == Device.Mouse) hand.Pick(panel.audioClipCombinedInput!, "Favourite");
        else Write(panel.audioClipCombinedInput!.fileTextField, "fav");
        game.StepUntil(() => TrackEditorGUI.Instance.frameInfo.clipInfo is { IsClipAssetReady: true, clipAssetReference.AssetName: "Favourite" });
        // The name field fills itself from the sound. Waiting for that keeps it from replacing the
        // name that is written next.
        game.StepUntil(() => panel.trackNameField!.textField!.Text == "Favourite");
        Write(panel.trackNameField, "My favourite");
        for (var i = 0; i < 5; i++)
        {
            Use(panel.tapBPM);
            game.Host.Step(20);
        }
        // The tempo depends on how many frames each press takes, which may differ between the
        // devices, so only a range is checked.
        Assert.InRange(float.Parse(panel.roundedBPMField!.Text), 60f, 150f);
        Use(panel.useTappedBPM);
        Assert.Equal(panel.roundedBPMField.Text, panel.bpmMarkerField!.textField!.Text);
        // The marker waits to be put onto the first beat.
        Assert.Equal((0.0, false), (TrackEditorGUI.Instance.clipInfoEditorData.GetCurrentTrackTime(), TrackEditorGUI.Instance.IsMusicPlaying()));

        // Notes of every kind.
        Use(panel.noteEditorButton);
        game.Host.Step(10);
        // Keys have to reach the notes instead of the panels, and the music must stand still, so
        // that notes land where the cursor was stepped to.
        if (TrackEditorGUI.PanelsHaveKeys) hand.Tap(KeyCode.Escape);
        if (PlayState.Active.IsMusicPlaying()) hand.Tap(KeyCode.Space);
        hand.Tap(KeyCode.UpArrow, KeyCode.LeftAlt);
        Press(Chart);
        var notes = TrackEditorGUI.Instance.frameInfo.noteData!.notes;
        // A snapshot is needed because notes is the live list, which undo empties and redo fills.
        // One undo per note has to be enough, so cursor steps must not count as edits.
        var made = notes.ToArray();
        Assert.Equal(9, made.Select(static note => note.type).Distinct().Count());
        for (var i = 0; i < made.Length; i++) hand.Tap(KeyCode.Z, KeyCode.LeftControl);
        Assert.Empty(notes);
        for (var i = 0; i < made.Length; i++) hand.Tap(KeyCode.Y, KeyCode.LeftControl);
        Assert.Equal(made, notes);
        hand.Tap(KeyCode.S, KeyCode.LeftControl);
        Assert.False(PlayState.Active!.TrackData!.HasUnsavedChanges());

        // From the list to the results.
        OpenList();
        var song = Assert.IsType<MetadataHandle>(menu.TrackSelectionList.TargetItem);
        Assert.Equal("My favourite", song.Title);
        player.Use(menu, "Play", staysInMenus: false);
        game.Settle();
        // Nobody has taken the lessons yet.
        player.Use(dialog, "Alternative", staysInMenus: false);
        game.StepUntil(static () => GameStates.PlayingTrack.IsActive());
        while (GameStates.PlayingTrack.IsActive())
        {
            PlayState.Active!.wheelState.MakeCpuControlledThisFrame();
            game.Host.Step();
        }
        game.StepToResults();
        Assert.Equal(PlayStateStatus.Success, PlayState.Active!.playStateStatus);
        game.Settle();

        OpenList();
        player.Use(menu, "Edit", staysInMenus: false);
        game.StepUntil(static () => GameStates.EditingTrack.IsActive());
        game.Host.Step(10);
        // The editor was left and opened again in between, so this checks what was saved.
        Assert.Equal(made, TrackEditorGUI.Instance.frameInfo.noteData!.notes);
        OpenList();
        player.Use(menu, "Delete");
        player.Use(dialog, "Affirmative");
        game.Host.Step(5);
        Assert.Empty(TrackListSystem.Instance!.CustomTrackList!.Handles);

        void OpenList()
        {
            game.Settle();
            GameStates.LevelSelect.BecomeActive();
            game.StepUntil(static () => GameStates.LevelSelect.IsActive());
            game.Settle();
            player.Agree(game);
        }

        // Only Shift is understood as a modifier: Shift-Alpha1 becomes Alpha1 with the left Shift
        // key held. Keys with Control are tapped through hand directly.
        void Press(string keys)
        {
            foreach (var key in keys.Split(' '))
                hand.Tap(Enum.Parse<KeyCode>(key.Split('-')[^1]), key.StartsWith("Shift", StringComparison.Ordinal) ? KeyCode.LeftShift : KeyCode.None);
        }

        void Use(Component? control)
        {
            if (device == Device.Mouse) hand.Click(control);
            else
            {
                GoTo(control!);
                hand.Tap(KeyCode.Return);
            }
        }

        // By keyboard, Return enters the field, the old text is selected so that typing replaces
        // it, and another Return ends the input.
        void Write(ZuInputField? field, string text)
        {
            if (device == Device.Mouse)
            {
                hand.Write(field, text);
                return;
            }
            Use(field);
            field!.textField!.SelectAll();
            game.Host.Keyboard.Type(text);
            game.Host.Step(2);
            hand.Tap(KeyCode.Return);
        }

        // Walks with the arrow keys, up or down first, and sideways once the heights differ by no
        // more than 12. For a target 200 to the right and 40 lower the first key is DownArrow; if
        // it is only 5 lower, RightArrow. After 30 keys the walk stops, and the assertion fails if
        // the target isn't reached.
        void GoTo(Component target)
        {
            if (!TrackEditorGUI.PanelsHaveKeys) hand.Tap(KeyCode.Return);
            for (var i = 0; i < 30 && UIUtils.SelectedObject != target.SceneObject; i++)
            {
                var way = PlaceOf(target.SceneObject) - PlaceOf(UIUtils.SelectedObject!);
                hand.Tap(MathF.Abs(way.Y) > 12f ? way.Y > 0f ? KeyCode.UpArrow : KeyCode.DownArrow : way.X > 0f ? KeyCode.RightArrow : KeyCode.LeftArrow);
            }
            Assert.Equal(target.SceneObject, UIUtils.SelectedObject);
        }
    }

    private static Vector2 PlaceOf(SceneObject o) => o.RectTransform!.RectTransformToScreenSpace().Center;
}
