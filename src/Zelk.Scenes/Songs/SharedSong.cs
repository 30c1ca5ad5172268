using ZuMenuPlay.TrackMenus;

namespace Zelk.Scenes;

/// <summary>
/// Over the selected song: a row for each player who shares the screen, with their difficulty and the way to the looks of
/// their wheel. Everybody changes their own row with their own device.
/// </summary>
internal static class SharedSong
{
    private const int MostPlayers = 4;
    private const float RowHeight = 33f, HintHeight = 17f, Gap = 3f, LooksWidth = 56f;

    /// <param name="info">The panel of the song, over which the rows stand. It gives up the row that one player alone has.</param>
    /// <param name="left">What of its width is taken.</param>
    public static void AddTo(RectTransform root, RectTransform info, RectTransform alone, float left, float height)
    {
        var lower = height - alone.Rect.height;
        var rows = root.Box("Players", 0f, 0f, anchor: At.BottomLeft);
        rows.Take(Area.Bottom(MostPlayers * (RowHeight + Gap) + HintHeight, lower + Gap, left));
        var column = rows.Column(Gap);
        (column.ControlWidth, column.ChildAlignment) = (true, Alignment.LowerLeft);
        AddHint(rows);
        var players = root.SceneObject.Add<LocalMultiplayerSelectionHandler>();
        players.playerSelections = new SceneObject[MostPlayers - 1];
        for (var i = 0; i < MostPlayers; i++)
        {
            var row = AddRow(rows, i);
            if (i > 0) players.playerSelections[i - 1] = row;
        }
        var room = root.SceneObject.Add<RoomForPlayers>();
        room.panel = info;
        room.heightAlone = height;
        room.heightShared = lower;
        (room.alone, room.shared) = ([alone.SceneObject], rows.SceneObject);
    }

    /// <summary>Whoever plays something easier is not told by their share of the points that they can't win.</summary>
    private static void AddHint(RectTransform rows)
    {
        const float size = 11.5f;
        var place = rows.Box("Hint", 0f, HintHeight);
        var ground = place.Shape(MenuColor.Deep, 4f, 4f);
        (ground.Color, ground.RaycastTarget) = (ground.Color.WithAlpha(0.8f), false);
        var words = place.Fill("Words", 10f, 0f, 10f);
        words.Label("Players_HarderBringsMore", size, TextAlignment.Center, MenuColor.Soft);
        words.Shrink(size);
    }

    private static SceneObject AddRow(RectTransform rows, int player)
    {
        var row = rows.Box($"Player {player + 1}", 0f, RowHeight);
        var difficulty = row.Fill("Difficulty", 0f, 0f, LooksWidth + Gap);
        var choice = difficulty.SceneObject.Add<DifficultySelectMultiOptionHandler>();
        choice.multiChoice = difficulty.Option("", 76f, 56f);
        choice.multiChoice.stepsBeforeMovingOn = true;
        choice.multiChoice.optionItem!.RectTransform!.Shrink(14f);
        difficulty.SceneObject.Get<ZuNavigable>()!.disableHorizontalNavigabilityFromDifferentGroup = true;

        var looks = row.Box("Looks", LooksWidth, RowHeight, 0f, 0f, At.Right);
        looks.ButtonGround(hasText: false);
        AddWheel(looks.Box("Wheel", 17f, 17f, 12f, 0f, At.Left));
        var navigable = looks.SceneObject.Get<ZuNavigable>()!;
        navigable.disableHorizontalNavigabilityFromDifferentGroup = true;
        if (player > 0)
        {
            // The first player, who steps through the menu, has other uses for that button.
            navigable.navigable = false;
            navigable.triggerWithInput = ZelkCommands.Context;
            navigable.glyph = looks.Hint(ZelkCommands.Context);
            ((RectTransform)navigable.glyph.Transform).AnchoredPosition = new Vector2(-8f, 0f);
        }
        var handler = row.SceneObject.Add<OtherPlayerSelectHandler>();
        handler.playerIndex = player;
        handler.difficultySelect = choice;
        handler.button = looks.SceneObject.Get<ZuNavigableButton>();
        handler.label = difficulty.FindChild("Text")!.SceneObject.Get<TranslatedText>();
        return row.SceneObject;
    }

    private static void AddWheel(RectTransform place)
    {
        place.Edge(MenuColor.White, 8f, 0f).InnerRadius = 3f;
        place.Box("Hub", 5f, 5f).Shape(MenuColor.Alarm, 2.5f, 0f).RaycastTarget = false;
    }
}
