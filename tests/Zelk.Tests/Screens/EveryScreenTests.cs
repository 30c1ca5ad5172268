/*
 * Drives a whole game to its menus, plays, editor and headset view, and saves a picture at each
 * stop. Nothing is asserted: the result is the files, which are there to be compared. The theories
 * are explicit, so an ordinary test run leaves them out. Each one puts its game into _game first,
 * because Play, GiveLevel, SkipWords and Save step whatever game stands there. Save is where the
 * paths meet: it steps some frames, writes the picture, then adds lines to the two lists of words.
 */
using Unlocks;
using Zelk.Editor;
using Zelk.Progression;
using Zelk.Scenes;
using Zelk.Services;
using Zelk.States;
using Zelk.Tests.Editor;
using Zelk.Tests.Menus;
using Zelk.Tests.XR;
using Zelk.UI;
using DifficultyType = Zelk.Chart.TrackData.DifficultyType;
using EditorMode = Zelk.Editor.TrackEditorGUI.EditorMode;

namespace Zelk.Tests.Screens;

/// <summary>
/// Every screen of the game, wide, small and upright, drawn the same on every run: pictures from before and after a change
/// prove what it has changed. They go into the folder that SCREENS names, with lists of the words that have too little room
/// and, for all languages, of the smallest letters.
/// </summary>
public sealed class EveryScreenTests
{
    /// <summary>
    /// Made if it is missing and kept if it is there. Without SCREENS it is "screens" below the
    /// current directory; the full path is taken once, so a later change of that directory does not
    /// matter.
    /// </summary>
    private static readonly string Folder = Directory.CreateDirectory(Environment.GetEnvironmentVariable("SCREENS") ?? "screens").FullName;

    /// <summary>
    /// No two may have the same width: Save tells the files of different windows apart by width
    /// alone, as in "songs 1280", "songs 800" and "songs 720".
    /// </summary>
    public static readonly TheoryData<int, int> Windows = new() { { 1280, 720 }, { 800, 600 }, { 720, 1280 } };

    /// <summary>
    /// Set by Start, or by the tests that build a game of their own, before any helper runs. xUnit
    /// makes a new object for each case, so cases do not share it.
    /// </summary>
    private WholeGame _game = null!;

    /// <summary>
    /// Looked up at each use, not kept, so it is the menu of the game that runs now. It can be used
    /// only once that menu exists.
    /// </summary>
    private static ZuSelectionListMenu Songs => ZuSelectionListMenu.Instance!;

    private static ZuCustomiseMenu Settings => ZuCustomiseMenu.Instance!;

    /// <summary>
    /// Needs a loaded track list. The tests take songs from it by position, so another order of the
    /// list changes which songs are in the pictures.
    /// </summary>
    private static IReadOnlyList<MetadataHandle> AllSongs => TrackListSystem.PrimaryTrackList!.Handles;

    [Theory(Explicit = true)]
    [MemberData(nameof(Windows))]
    public void Menus(int width, int height)
    {
        // A game of its own, stopped soon after frame 20 to show the start. One frame is enough
        // here, as the usual 60 would carry the start further. It is disposed before the next line
        // starts the game for all other pictures.
        using (_game = new WholeGame(new Int2(width, height), prepare: SteadyGame.Begin, until: static () => Clock.Frame > 20)) Save("start", frames: 1);
        using var game = Start(width, height);
        Save("menu first");
        Ask("A question of some length, for which the box has to grow by a line or two?");
        NotificationSystemGUI.AddMessage(Strings.TrackEditor_NotSaved.Translation, 30f, forceExtraMessageIfDuplicate: false);
        Save("menu notice");
        // Comes after the pictures of the first menu, so those show a player without this
        // experience, while achievements and locked songs below show one with it.
        GiveLevel(12);
        GameStates.Find("Achievements")!.BecomeActive();
        SaveAtRest("achievements");
        ScrollDown(GameStateManager.Instance!.CurrentMenu!.SceneObject);
        Save("achievements end");
        GameStates.LevelSelect.BecomeActive();
        SkipWords();
        Songs.ScrollToTrack(UnlockableTracksTier.GetFirstLockedTrackOrLastUnlockable());
        Save("songs locked");
        GameStates.TrackUnlocksMenu.BecomeActive();
        SaveAtRest("locked songs");
        game.Press(KeyCode.Return);
        Save("locked songs open", frames: 148);
        game.Press(KeyCode.Return);
        // The second Return leads back to the song list. The wait ties the picture to the moment
        // the celebration appears, and the 40 frames then count from there.
        game.StepUntil(static () => Songs.trackUnlockSequence!.director!.SceneObject.ActiveInHierarchy);
        Save("songs celebration", frames: 40);
        game.Settle();
        // Two gamepads with different serials, "0" and "1", stand for two players. They are added
        // this late so that the pictures above are of a game without them.
        for (var i = 0; i < 2; i++) InputDevices.Add(new Gamepad { Serial = $"{i}" });
        GameStates.MainMenu.BecomeActive();
        game.Settle();
        LocalMultiplayerSystem.Instance!.EnterLevelSelectWhenPlayerCountReached(2);
        SaveAtRest("menu two players");
    }

    [Theory(Explicit = true)]
    [MemberData(nameof(Windows))]
    public void SongList(int width, int height)
    {
        using var game = Start(width, height);
        GiveLevel(4);
        GameStates.LevelSelect.BecomeActive();
        SkipWords();
        var chart = AllSongs[2].TrackDataMetadata!.GetMetadataForDifficulty(DifficultyType.Easy)!;
        // Half of the highest score, with the version of the chart itself, so the song has a
        // result to show. It is stored before the list scrolls to the song.
        var record = new PlayStateStats
        {
            compatibility = chart.CompatibilityVersion,
            finalScore = chart.MaxScore / 2, maxCombo = 40, healthRemainingPlusOne = 200
        };
        AllSongs[2].Stats!.UpdateStatsFromPlayStateStats(record, chart);
        Songs.ScrollToTrack(AllSongs[2]);
        Save("songs");
        string[] tabs = [ZuTabPanelGroup.TabNames.TrackFilter, "BestPlays", ZuTabPanelGroup.TabNames.TrackInfo, ZuTabPanelGroup.TabNames.LevelUnlocks];
        foreach (var tab in tabs)
        {
            Songs.tabGroup!.ChangeSelectedTab(tab);
            SkipWords();
            Save($"songs {tab}");
            // Whatever does not fit is seen in a second picture, with the lists of the screen at
            // their lower end.
            ScrollDown(Songs.SceneObject);
            Save($"songs {tab} end");
        }
        Songs.CloseSidePanel();
        ScrollToNewChart();
        Save("songs new chart");
        // Stands last because the search changes what is listed, and ScrollToNewChart counts on
        // the last item of the list.
        Songs.SearchString = "nothing like this";
        Save("songs none");
    }

    [Theory(Explicit = true)]
    [MemberData(nameof(Windows))]
    public void NewSong(int width, int height)
    {
        using var game = Start(width, height);
        GameStates.LevelSelect.BecomeActive();
        SkipWords();
        ScrollToNewChart();
        var player = MenuPlayer.With(MenuPlayer.Device.Keyboard, game);
        // The question this brings up is itself the picture, so SkipWords must not come between
        // here and the answer: it would close the dialog.
        player.Use(Songs, "New chart");
        Save("song rights");
        // Saying yes leaves the menus for the editor, hence staysInMenus is false and the wait
        // below is for a state of the editor.
        player.Use(ModalMessageDialog.Instance!, "Affirmative", staysInMenus: false);
        game.StepUntil(static () => TrackEditorGUI.IsClipInfoMode);
        Save("editor new song");
    }

    [Theory(Explicit = true)]
    [MemberData(nameof(Windows))]
    public void SettingsPages(int width, int height)
    {
        using var game = Start(width, height);
        GiveLevel(8);
        GameStates.FindRelativeToDeepestState("CustomiseMenu").BecomeActive();
        // The pattern is false for a missing menu as well, so this also waits for the menu to
        // exist. It then needs the menu fully in and the wheel beside it loaded, or the first page
        // would be drawn without it.
        game.StepUntil(static () => Settings is { InAmount: 1f, ActivePlayState.Container.WheelVisuals: not null });
        foreach (var page in GameStates.FindRelativeToDeepestState("CustomiseMenu")!.childStates)
        {
            page.BecomeActive();
            SkipWords();
            Save($"settings {page.StateName}");
            ScrollDown(Settings.SceneObject);
            Save($"settings {page.StateName} end");
        }
        GameStates.FindRelativeToDeepestState("CustomiseWheelSkin").BecomeActive();
        SkipWords();
        // FindAll gives a list of its own, so what opens during the loop cannot disturb it.
        foreach (var opener in FindAll<ZuDropdownPopoutOpener>())
        {
            opener.OpenPopout();
            Save($"looks {opener.Name}", frames: 20);
        }
        var colour = FindAll<ZuColorPopoutButtonHandler>()[0];
        colour.SceneObject.Get<ZuNavigable>()!.BecomeSelected();
        game.Host.Step(20);
        colour.OpenPicker();
        Save("looks colour");
        // Closes the colours again, as they would otherwise still be open in the next pictures.
        colour.SceneObject.FindInAncestors<ZuPopoutControlHandler>()!.DisableActivePopout();
        FindAll<NoteSkinChangeHandler>()[0].ToggleSeperateNoteSkins();
        Save("looks apart");
        GameStates.FindRelativeToDeepestState("CustomisePicture").BecomeActive();
        game.Settle();
        // Selecting the option is enough for the tip. Return then opens its values, so the order
        // of these two pictures matters.
        FindAll<ZuNavigableOptionMultiChoice>()[0].SceneObject.Get<ZuNavigable>()!.BecomeSelected();
        Save("settings tip");
        game.Press(KeyCode.Return);
        Save("settings values");

        static List<T> FindAll<T>() where T : Component
        {
            var all = new List<T>();
            Settings.SceneObject.GetAllInDescendants(all);
            return all;
        }
    }

    [Theory(Explicit = true)]
    [MemberData(nameof(Windows))]
    public void Plays(int width, int height)
    {
        using var game = Start(width, height);
        Play(TutorialSystem.Instance!.TutorialMetadata!.GetSetupForDifficulty(DifficultyType.Easy));
        // Both are taken from one play, so the times must rise: SavePlay can wait for a later
        // moment but never go back to an earlier one.
        foreach (var seconds in new[] { 3, 10 }) SavePlay("lesson", seconds);
        // Else it is offered before each play.
        TutorialSystem.Instance.TutorialMetadata!.Stats!.AttemptDifficulty(DifficultyType.Easy);
        foreach (var song in AllSongs.Where(static song => song.IsUnlocked))
        {
            Play(song.GetSetupForDifficulty(DifficultyType.Easy));
            SavePlay($"play {song.Title}", 20);
        }
        // Set after the loop, so the songs above are still drawn with their own backgrounds.
        PlayerSettingsData.Instance!.BackgroundOverride!.SetValue(1);
        Play(AllSongs[1].GetSetupForDifficulty(DifficultyType.Easy));
        SavePlay("play without world", 12);
        // The last number is fixed, so each run asks for the same endless play.
        Play(EndlessPlayableTrackDataSetup.CreateSetup(TrackListSystem.PrimaryTrackList, DifficultyType.Easy, 1_800_000_000));
        SavePlay("play endless", 12);
    }

    [Theory(Explicit = true)]
    [MemberData(nameof(Windows))]
    public void EndsOfPlays(int width, int height)
    {
        using var game = Start(width, height);
        TutorialSystem.Instance!.TutorialMetadata!.Stats!.AttemptDifficulty(DifficultyType.Easy);
        var ladder = UnlockProgressionConfig.Instance!;
        // One point short of the level after firstTrackKeyAfterLevel. If that level required 5000,
        // the player would have 4999, and the experience from this play carries them over it, so
        // the results have a new level to show.
        PlayerSettingsData.Instance!.Exp.Value = ladder.GetLevel(ladder.firstTrackKeyAfterLevel + 1).Required - 1;
        Play(AllSongs[1].GetSetupForDifficulty(DifficultyType.Easy));
        SavePlay("play", 10);
        Track.PauseGame();
        game.StepUntil(static () => Track.IsPaused);
        SkipWords();
        Save("pause");
        Track.UnPauseGame();
        // Taken at once after the pause is lifted. Only the next line waits until the song plays
        // again, which has to happen before it is completed.
        Save("pause counts down");
        game.StepUntil(static () => Track.IsPlaying);
        Track.CompleteSong();
        // The results come bit by bit: each round goes 120 frames of a sixtieth of a second, or
        // two seconds, unseen, then the 60 frames of Save. A dialog is closed only after its
        // picture, so it is seen once and then makes way for what follows.
        for (var i = 1; i <= 5; i++)
        {
            game.StepUnseen(120, 1.0 / 60.0);
            Save($"results come {i}");
            if (ModalMessageDialog.Instance!.IsActive) ModalMessageDialog.Instance.CloseMenu(immediate: true);
        }
        game.StepToResults();
        SkipWords();
        Save("results");
        Play(AllSongs[2].GetSetupForDifficulty(DifficultyType.Easy));
        game.StepUnseen(300);
        Track.FailSong();
        // Failing takes a while to show, and questions may come up before it. This passes them and
        // waits for the state, so that the picture is not of the play.
        game.StepPastQuestionsUntil(static () => GameStates.Failed.IsActive());
        SkipWords();
        Save("results failed");
        Play(AllSongs[1].GetSetupForDifficulty(DifficultyType.Easy)!.GetCloneForPractice(0f));
        SavePlay("practice", 10);
        Track.PauseGame();
        SkipWords();
        Save("practice pause");
    }

    [Theory(Explicit = true)]
    [MemberData(nameof(Windows))]
    public void Editor(int width, int height)
    {
        using var own = new EditorGame(new Int2(width, height), "HoldTheLight", prepare: SteadyGame.Begin);
        // The helpers know only _game, so the game inside the editor's is put there too. It
        // belongs to own, which disposes it.
        _game = own.Game;
        // Called again on each step until it reports that the clips are loaded.
        _game.StepUntil(() => own.Track.LoadAllRawClipInfo());
        Track.SetDebugPaused(true);
        foreach (var mode in Enum.GetValues<EditorMode>())
        {
            TrackEditorGUI.editorMode = mode;
            // Each mode starts from the same time, whatever the keys of the mode before have
            // moved. The keys below then differ by mode, and a mode without any is drawn as it is.
            own.Editor.SetCurrentTrackTime(30.0, canChangeSelection: true, canChangeCue: false);
            _game.Host.Step(10);
            own.Press(mode switch
            {
                EditorMode.NoteEditor => "Alpha4 Shift-UpArrow Shift-UpArrow Shift-UpArrow",
                EditorMode.TrackTurnEditor => "W Shift-UpArrow Shift-UpArrow",
                EditorMode.LyricEditor => "Shift-DownArrow Shift-DownArrow",
                _ => "",
            });
            Save($"editor {mode}");
        }
        // The loop leaves the last mode of the enum behind, so the picture of the list of worlds
        // goes back to a known one.
        TrackEditorGUI.editorMode = EditorMode.NoteEditor;
        _game.Host.Step(10);
        own.Editor.InfoPanel!.backgroundCombinedInput!.fileDropdown!.Show();
        Save("editor worlds");
    }

    [Theory(Explicit = true)]
    [InlineData(1280, 720)]
    public void Headset(int width, int height)
    {
        var headset = new ScriptedXrRuntime { PictureSize = new Int2(720, 720) };
        // The runtime is put in place while the game is being prepared, ahead of SteadyGame.Begin,
        // and not after the game has been built.
        using var game = _game = new WholeGame(new Int2(width, height), prepare: () =>
        {
            Xr.Runtime = headset;
            SteadyGame.Begin();
        });
        var player = new HeadsetPlayer(game, headset);
        player.PutOn();
        SaveSeen("menu");
        GameStates.LevelSelect.BecomeActive();
        SkipWords();
        SaveSeen("songs");
        player.Click(Songs.searchInputField!.RectTransform);
        SaveSeen("keyboard");
        GameStates.FindRelativeToDeepestState("CustomiseHeadset").BecomeActive();
        SkipWords();
        SaveSeen("settings");
        Play(AllSongs[0].GetSetupForDifficulty(DifficultyType.Easy));
        game.Host.Step(80);
        SaveSeen("play");

        void SaveSeen(string name)
        {
            // The window goes first because Save steps the frames; the picture of the left eye is
            // then taken without further steps. Its name has no width, which is enough as long as
            // this test has one window size.
            Save($"headset {name} window");
            new Picture(headset.LeftPicture!).Save(Path.Combine(Folder, $"headset {name}"));
        }
    }

    private void Play(PlayableTrackDataSetup? setup)
    {
        // One play leads to the next only through a menu.
        if (GameStates.PlayingGameRoot.IsActive())
        {
            GameStates.LevelSelect.BecomeActive();
            SkipWords();
        }
        // Kept to tell the new play from the old: right after loading, the former one may still be
        // active with its music playing, and the wait would end on it.
        var before = PlayState.Active;
        LoadIntoPlayingGameState.LoadTrack(setup, fromUserRequest: false);
        _game.StepPastQuestionsUntil(() => GameStates.PlayingTrack.IsActive() && PlayState.Active != before && PlayState.Active!.IsMusicPlaying());
        // With the highest frame number as the end, the wheel stays under the control of the
        // computer for the whole play, so no input is needed to get to the picture.
        foreach (var play in Track.PlayStates) play.wheelState.cpuControlledUntilFrame = int.MaxValue;
    }

    private void SavePlay(string name, int seconds)
    {
        while (PlayState.Active!.GetMusicTime() < seconds - 1) _game.StepUnseen(1);
        Save($"{name} {seconds}");
    }

    private WholeGame Start(int width, int height)
    {
        _game = new WholeGame(new Int2(width, height), prepare: SteadyGame.Begin);
        _game.Settle();
        return _game;
    }

    private void GiveLevel(int level)
    {
        // Exactly what the level requires, so the player has just reached it. The frames after it
        // let the game take notice.
        PlayerSettingsData.Instance!.Exp.Value = UnlockProgressionConfig.Instance!.GetLevel(level).Required;
        _game.Host.Step(10);
    }

    private void Ask(string question)
    {
        ModalMessageDialog.Instance!.AddMessage(question, Strings.ExitGame, static () => { }, Strings.UI_Yes, ModalMessageDialog.EmptyCallback, Strings.UI_No);
        SaveAtRest("menu question");
        ModalMessageDialog.Instance.CloseMenu(immediate: true);
        _game.Settle();
    }

    /// <summary>It ends the list.</summary>
    private void ScrollToNewChart()
    {
        // Items count from zero: with 12 of them the target is 11. The 60 frames give the list
        // time to move there.
        Songs.TrackSelectionList.targetPosition = Songs.TrackSelectionList.items.Count - 1;
        _game.Host.Step(60);
    }

    /// <summary>What is new is explained, soon after its screen has come.</summary>
    private void SkipWords()
    {
        // Ends after 90 frames in a row without a dialog. Each one that shows up is closed and the
        // count starts over, so explanations that follow one another are all caught, even when
        // some frames lie between them.
        for (var calm = 0; calm < 90; calm++)
        {
            _game.Host.Step();
            if (ModalMessageDialog.Instance is not { IsActive: true } words) continue;
            words.CloseMenu(immediate: true);
            calm = 0;
        }
        _game.Settle();
    }

    private static void ScrollDown(SceneObject screen)
    {
        // Zero is the lower end and one the top. A screen without lists stays as it is.
        var lists = new List<CustomScrollRect>();
        screen.GetAllInDescendants(lists);
        foreach (var list in lists) list.VerticalNormalizedPosition = 0f;
    }

    private void SaveAtRest(string name)
    {
        _game.Settle();
        Save(name);
    }

    private void Save(string name, int frames = 60)
    {
        // Renewed before the frames are stepped, so particles are equally old in a picture on each
        // run, however long the way to it was.
        SteadyGame.RenewParticles();
        _game.Host.Step(frames);
        new Picture().Save(Path.Combine(Folder, $"{name} {Window.Width}"));
        // Lines are added to the end, so a folder used for two runs holds the words of both. This
        // list is made before the next one, which switches through the languages.
        File.AppendAllLines(Path.Combine(Folder, "cramped.txt"), FindCrampedWords().Select(words => $"{name} {Window.Width}: {words}"));
        File.AppendAllLines(Path.Combine(Folder, "letters.txt"), FindHardToRead().Select(words => $"{name} {Window.Width}: {words}"));
    }

    /// <summary>The smallest letters of the screen, all others that are too small, texts that leave the window, and those that shrink where all should grow.</summary>
    private IEnumerable<string> FindHardToRead()
    {
        // As the game starts, there is no language to choose yet.
        if (!GameStateManager.AllScenesLoadedAndActivated) return [];
        var texts = ReadText.FindInAllLanguages(_game.Host);
        // Sorted by size, so DistinctBy keeps each text where it is smallest. The first is taken
        // in any case, the rest while below 10 pixels: of 8, 9.5 and 12 the first two are listed,
        // of 12 and 14 only the 12.
        var smallest = texts.OrderBy(static text => text.Pixels).DistinctBy(static text => text.Text).TakeWhile(static (text, i) => i == 0 || text.IsTooSmall);
        var outside = texts.Where(static text => text.LeavesWindow).DistinctBy(static text => text.Text);
        return
        [
            .. smallest.Select(static text => $"{text}"),
            .. outside.Select(static text => $"leaves the window: {text}"),
            .. ReadText.FindThoseThatShrink(texts).Select(static text => $"smaller with larger letters: {text}"),
        ];
    }

    /// <summary>Those drawn much smaller than meant, and those that stick out.</summary>
    private static IEnumerable<string> FindCrampedWords()
    {
        foreach (var text in Scene.Roots.SelectMany(TextsIn).Where(static text => text is { IsActiveAndEnabled: true, Text: not "" }))
        {
            // Only a text that fits itself to its room can shrink: drawn at 18 with a maximum of
            // 24 it has 0.75 and is listed. Others count as 1 and can only stick out.
            var (size, room) = (text.AutoSize ? text.RenderedFontSize / text.MaxFontSize : 1f, text.RectTransform.Rect.Size);
            if (size < 0.8f) yield return $"{size:P0} of its size: {text.Text}";
            else if (text.RenderedWidth > room.X + 1f || (text.TextInfo.LineCount > 1 && text.RenderedHeight > room.Y + 2f)) yield return $"sticks out: {text.Text}";
        }

        static List<SdfUiText> TextsIn(Transform root)
        {
            var texts = new List<SdfUiText>();
            root.SceneObject.GetAllInDescendants(texts);
            return texts;
        }
    }
}
