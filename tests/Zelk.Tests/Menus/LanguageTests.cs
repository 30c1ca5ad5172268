/*
 * Walks through the screens of the game and looks, in each language, for texts that outgrow their
 * boxes or touch each other. The two tests bring up one screen after another, Agree answers the
 * dialogs on the way, and Check switches through the languages, collects the visible texts with
 * FindShown and compares their places. Faults gather in a shared list that is asserted on at the
 * end, so one run reports them together. A screen has to have settled before Check is called.
 */
using Zelk.Chart;
using Zelk.Framework;
using Zelk.Gameplay;
using Zelk.States;
using Zelk.UI;

namespace Zelk.Tests.Menus;

/// <summary>The screens of the game in each of its languages.</summary>
public sealed class LanguageTests
{
    /// <summary>
    /// Filled by Check and read at the end of a test. Each test case has its own instance, so the
    /// list starts empty.
    /// </summary>
    private readonly List<string> _faults = [];

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void No_text_leaves_its_place_or_touches_another_one(bool isLarge)
    {
        using var game = new WholeGame();
        PlayerSettingsProfileStore.Instance!.ScaleUI!.Value = isLarge ? 1 : 0;
        game.Settle();
        Check(game, "first menu");
        foreach (var page in GameStates.FindRelativeToDeepestState("CustomiseMenu")!.childStates)
        {
            page.BecomeActive();
            game.Settle();
            Check(game, page.StateName);
            var view = ZuCustomiseMenu.Instance!.SceneObject.FindInDescendants<CustomScrollRect>()!;
            // The height that does not fit into the view. It is zero or less on a short page, and
            // the loop below is skipped.
            var hidden = view.content!.Rect.height - view.RectTransform.Rect.height;
            for (var down = 0f; down < hidden;)
            {
                // Steps of 80 percent let neighbouring views overlap. With a view of 500 and 900
                // hidden, the stops are 400, 800 and 900; the limit makes the last one exact and
                // ends the loop.
                down = MathF.Min(down + view.RectTransform.Rect.height * 0.8f, hidden);
                view.content.AnchoredPosition = view.content.AnchoredPosition with { Y = down };
                Check(game, $"{page.StateName} at {down}");
            }
        }
        GameStates.LevelSelect.BecomeActive();
        game.StepUntil(static () => ZuSelectionListMenu.Instance is { InAmount: 1f });
        Agree(game);
        Check(game, "songs");
        game.Press(KeyCode.Tab);
        Agree(game);
        Check(game, "sorting");

        var song = TrackListSystem.PrimaryTrackList!.Handles[1];
        LoadIntoPlayingGameState.LoadTrack(song.GetSetupForDifficulty(TrackData.DifficultyType.Normal)!, fromUserRequest: false);
        game.StepUntil(static () => GameStates.PlayingTrack.IsActive());
        game.Host.Step(60);
        Track.PauseGame();
        // The pause menu is checked once it takes input, which the Escape below needs too.
        game.StepUntil(static () => ZuSelectionListMenu.Instance!.InputIsActive);
        Check(game, "pause");
        game.Press(KeyCode.Escape);
        game.StepUntil(static () => GameStates.PlayingTrack.IsActive());
        Track.CompleteSong();
        game.StepToResults();
        Agree(game);
        Check(game, "results");
        // Where experience waits by now.
        GameStates.Find("Achievements")!.BecomeActive();
        game.Settle();
        Check(game, "achievements");
        Assert.True(_faults.Count == 0, string.Join("\n", _faults));
    }

    [Theory]
    [InlineData(800, 600)]
    [InlineData(720, 1280)]
    public void Nor_does_one_where_friends_meet(int width, int height)
    {
        using var game = new WholeGame(new Int2(width, height));
        game.Settle();
        var pads = new[] { new Gamepad(), new Gamepad() };
        foreach (var pad in pads) InputDevices.Add(pad);
        ((ZuMainMenu)GameStateManager.Instance!.CurrentMenu!).StartWithPlayerCount(4);
        game.Settle();
        Check(game, "players without a device");
        InputDevices.Add(new Gamepad());
        game.Settle();
        Check(game, "devices");
        game.Press(KeyCode.Return);
        game.Press(KeyCode.Return);
        game.StepUntil(static () => ZuSelectionListMenu.Instance is { InAmount: 1f });
        Agree(game);
        Check(game, "songs for four");
        GameStates.FindRelativeToDeepestState(ZuCustomiseMenu.StateNames.CustomiseWheelSkin)!.BecomeActive();
        game.Settle();
        Check(game, "looks of one of them");
        InputDevices.Remove(pads[0]);
        game.Host.Step(30);
        game.Settle();
        Check(game, "lost device");
        Assert.True(_faults.Count == 0, string.Join("\n", _faults));
    }

    /// <summary>What is new is explained first.</summary>
    private static void Agree(WholeGame game)
    {
        // Counts frames without a dialog. Each answer starts the count again, so a dialog that
        // follows another one is met too, and the method returns only after a quiet stretch of
        // about 120 frames.
        for (var calm = 0; calm < 120; calm++)
        {
            game.Host.Step();
            if (!ModalMessageDialog.Instance!.IsActive) continue;
            game.Settle();
            game.Press(KeyCode.Return);
            calm = 0;
        }
    }

    private void Check(WholeGame game, string screen)
    {
        // Count closes the enumeration and is no language itself.
        for (var language = SupportedLanguage.English; language < SupportedLanguage.Count; language++)
        {
            TranslationSystem.ChosenLanguageIndex = (int)language;
            // Gives the texts three frames to take on the new language before they are measured.
            game.Host.Step(3);
            var shown = FindShown();
            // Without this, a screen that shows nothing would pass as faultless.
            Assert.True(shown.Count > 1, $"There is nothing to read on {screen}.");
            for (var i = 0; i < shown.Count; i++)
            {
                var (text, place) = shown[i];
                // One unit of tolerance in width and two in height absorb rounding. Height is
                // judged only for texts of several lines.
                if (text.RenderedWidth > text.RectTransform.Rect.width + 1f) _faults.Add($"{screen}, {language}: '{text.Text}' is too wide.");
                if (text.TextInfo.LineCount > 1 && text.RenderedHeight > text.RectTransform.Rect.height + 2f)
                    _faults.Add($"{screen}, {language}: '{text.Text}' is too high.");
                // Comparing with earlier entries only meets each pair once: three texts give 0, 1
                // and 2 comparisons. Places are relative to a canvas, so texts on different ones
                // are not compared.
                foreach (var (other, otherPlace) in shown[..i])
                    if (text.Canvas == other.Canvas && Touch(place, otherPlace)) _faults.Add($"{screen}, {language}: '{text.Text}' and '{other.Text}' touch.");
            }
        }
        TranslationSystem.ChosenLanguageIndex = (int)SupportedLanguage.English;
        game.Host.Step(3);
    }

    private static List<(SdfUiText Text, Rect Place)> FindShown()
    {
        var (shown, texts) = (new List<(SdfUiText, Rect)>(), new List<SdfUiText>());
        foreach (var root in Scene.Roots)
        {
            // The list is reused for each root and has to hold only that root's texts afterwards;
            // a text listed twice would seem to touch itself.
            root.SceneObject.GetAllInDescendants(texts);
            foreach (var text in texts)
                if (text.IsActiveAndEnabled && text.TextInfo.RenderedSize.X > 0f &&
                    text.CanvasRenderer is { Cull: false } renderer && renderer.GetInheritedAlpha() > 0f)
                    shown.Add((text, PlaceOf(text)));
        }
        return shown;
    }

    /// <summary>From the baseline to the capitals, on the canvas. The name of a key stands on a cap.</summary>
    private static Rect PlaceOf(SdfUiText text)
    {
        var info = text.TextInfo;
        // Needs at least one character, which the width test in FindShown provides. Only the first
        // CharacterCount entries are read.
        var (first, last) = (info.characterInfo[0], info.characterInfo[info.CharacterCount - 1]);
        var toCanvas = text.Canvas!.Transform.WorldToLocal * text.Transform.LocalToWorld;
        // The lower edge is the baseline of the last line, the upper one 0.7 of the point size
        // above the first baseline: 14 units for size 20. Strokes below the baseline are left out.
        var from = toCanvas.MultiplyPoint(new Vector3(info.characterInfo.Take(info.CharacterCount).Min(static c => c.origin), last.baseline, 0f));
        var to = toCanvas.MultiplyPoint(
            new Vector3(info.characterInfo.Take(info.CharacterCount).Max(static c => c.xAdvance), first.baseline + first.pointSize * 0.7f, 0f));
        var cap = text.Transform.Parent!.SceneObject.Get<CommandHint>() is null ? 0f : 5f;
        // What has been scrolled out of sight touches nothing.
        var view = (RectTransform)text.SceneObject.FindInAncestors<RectMask>()?.Transform! ?? text.Canvas.RectTransform;
        // The upper edge of the nearest mask, or else of the canvas, cuts the place off. A text
        // wholly above it ends below its own start and shares no height with another.
        var top = (text.Canvas.Transform.WorldToLocal * view.LocalToWorld).MultiplyPoint(new Vector3(0f, view.Rect.yMax, 0f)).Y;
        return Rect.MinMax(from.X - cap, from.Y, to.X + cap, MathF.Min(to.Y, top));
    }

    /// <summary>
    /// Any shared width counts, but the shared height must exceed one unit: 10 to 20 and 19 to 30
    /// do not touch, 10 to 20 and 18 to 30 do.
    /// </summary>
    private static bool Touch(Rect a, Rect b) =>
        MathF.Min(a.xMax, b.xMax) > MathF.Max(a.xMin, b.xMin) && MathF.Min(a.yMax, b.yMax) > MathF.Max(a.yMin, b.yMin) + 1f;
}
