namespace Zelk.Scenes;

/// <summary>
/// What a play has brought: large above the ranks as soon as its level comes, then beside the level, from where it leads
/// to where it is worn.
/// </summary>
internal static class WonThings
{
    /// <summary>Of those that are shown, the newest ones.</summary>
    public const int Most = 2;

    /// <summary>Of the buttons, with the gap before each.</summary>
    public const float ButtonRoom = 142f;

    private const float CardWidth = 124f, CardHeight = 134f, CardModel = 86f, Gap = 8f, UprightCards = 530f;

    public static void AddCards(RectTransform step)
    {
        var row = ResultNumbers.AddBeside(step, "Won", 0f, CardHeight);
        row.SceneObject.Get<UprightPlace>()!.area = Area.Top(CardHeight, UprightCards);
        for (var i = 0; i < Most; i++)
        {
            var card = row.Box($"Card {i + 1}", CardWidth, CardHeight, i * (CardWidth + Gap), 0f, At.TopLeft);
            var content = card.Fill("Content").Panel(MenuColor.Fresh, 1.8f, slant: 4f);
            var won = AddWon(card, content, i, content.Box("Thing", CardModel, CardModel, 0f, -6f, At.Top));
            won.about!.unlockType = Line("Kind", 26f, 15f, 11.5f, MenuColor.Soft);
            won.about.title = Line("Title", 7f, 20f, 16f, MenuColor.White);

            TranslatedText Line(string name, float bottom, float height, float size, float color)
            {
                var line = content.Fill(name, Area.Bottom(height, bottom, 10f, 10f));
                var text = line.Label("", size, TextAlignment.Center, color);
                line.Shrink(size);
                return text;
            }
        }
    }

    /// <param name="level">The bar beside which they stand in wide windows. It makes room for them.</param>
    public static void AddButtons(RectTransform results, RectTransform level, float bottom, float height, float uprightBottom)
    {
        for (var i = 0; i < Most; i++)
        {
            var right = ResultsScreen.Margin + i * ButtonRoom;
            var place = results.Fill($"Won {i + 1}", Area.Box(ButtonRoom - Gap, height + 6f, -right, bottom - 3f, At.BottomRight));
            // In upright windows above the keys, where steps come by.
            var (from, to) = ((Most - 1f - i) / Most, (Most - i) / (float)Most);
            place.Upright(Area.Bottom(height + 10f, uprightBottom, ResultsScreen.Margin * (1f - from), ResultsScreen.Margin * to).Across(from, to));
            place.Navigation(10 + i);
            var button = place.Fill("Won thing").ButtonGround();
            button.SceneObject.RectTransform!.NeverFirst();
            var won = AddWon(place, button, i, button.Box("Thing", height, height, 8f, 0f, At.Left));
            var title = button.Fill("Text", height + 12f, 0f, 12f);
            won.about!.title = title.Label("", 14f, color: MenuColor.Soft);
            title.Shrink(14f);
            button.SceneObject.Get<ZuNavigableButton>()!.Does(won.about.NavigateToItem);
        }
        results.SceneObject.Add<WonRewards>().bar = level;
    }

    private static WonReward AddWon(RectTransform place, RectTransform content, int index, RectTransform picture)
    {
        var won = place.SceneObject.Add<WonReward>();
        won.index = index;
        won.content = content.SceneObject;
        won.about = content.SceneObject.Add<UnlockableItemHandler>();
        picture.SceneObject.Add<RawImage>().RaycastTarget = false;
        won.model = picture.SceneObject.Add<SetRawImageFromRenderTexture>();
        return won;
    }
}
