/*
 * Fills a row with a word and with buttons for two to four players, and gives the menu the groups
 * and the container it needs to handle them. Each button carries its own words, hidden at first,
 * which stand where those of the other buttons do. The controller from MakeButtonLook shows them
 * while the button is selected.
 */
namespace Zelk.Scenes;

/// <summary>
/// A row of the first menu for those who share the screen: a word, and a button for each number of players. Whoever comes
/// to a button reads in the place of the word what it starts.
/// </summary>
internal static class PlayTogether
{
    public const float Height = 40f;

    private const int Fewest = 2, Most = 4;
    private const float ButtonWidth = 42f, Gap = 6f, WordWidth = 106f;

    /// <summary>
    /// One controller serves all the buttons; it finds the words by the name of the child, not by
    /// reference.
    /// </summary>
    private static readonly AnimatorController ButtonLook = MakeButtonLook();

    public static void Add(RectTransform row, ZuMainMenu menu)
    {
        var word = row.Box("Word", WordWidth, Height, 0f, 0f, At.Left);
        word.Pivot = At.Left;
        Write(word, "Menu_PlayTogether");
        menu.multiplayerLabelGroup = word.SceneObject.Add<CanvasGroup>();
        // Starts half a gap after the word, and the words of the buttons end half a gap before
        // this edge.
        var buttons = row.Fill("Buttons", WordWidth + Gap / 2f);
        menu.multiplayerButtonsContainer = buttons;
        menu.multiplayerButtonsGroup = buttons.SceneObject.Add<CanvasGroup>();
        for (var count = Fewest; count <= Most; count++) AddButton(buttons, count);
    }

    private static void AddButton(RectTransform buttons, int count)
    {
        // Counted from the fewest, so the buttons for 2, 3 and 4 players stand at 0, 48 and 96.
        var x = (count - Fewest) * (ButtonWidth + Gap);
        var button = buttons.Box($"{count} players", ButtonWidth, Height, x, 0f, At.Left);
        var number = button.ButtonGround().Fill("Text");
        number.Text($"{count}", 20f, TextAlignment.Center, MenuColor.Soft);
        button.SceneObject.Get<Animator>()!.Controller = ButtonLook;
        button.SceneObject.Add<PlayerCountButton>().playerCount = count;
        // Taking x away again undoes the button's own offset. For four players the words end 99
        // left of their button's edge, for two players 3, which is the same spot in the row.
        var words = button.Box("Words", WordWidth, Height, -x - Gap / 2f, 0f, At.Left);
        words.Pivot = At.Right;
        var text = Write(words, "Menu_PlayerCount");
        (text.ParameterType, text.IntParam1) = (TranslatedText.ParamType.Int, count);
        // The clips in MakeButtonLook drive this alpha, so the group has to be on the object
        // called "Words".
        words.SceneObject.Add<CanvasGroup>().Alpha = 0f;
    }

    private static TranslatedText Write(RectTransform place, string key)
    {
        const float size = 17f;
        var text = place.Fill("Text", 18f, 0f, 4f).Label(key, size, color: MenuColor.Soft);
        ((RectTransform)text.Transform).Shrink(size);
        return text;
    }

    private static AnimatorController MakeButtonLook()
    {
        const float fade = 0.15f;
        // The layer is added to the usual look of buttons, whose "Selected" parameter the
        // transitions below rely on.
        var look = MenuParts.MakeButtonController(hasText: true);
        var layer = look.Layer("Words");
        var (hidden, shown) = (layer.State("Hidden", Words("Hidden", 0f)), layer.State("Shown", Words("Shown", 1f)));
        hidden.To(shown, fade).When("Selected");
        shown.To(hidden, fade).WhenNot("Selected");
        return look;

        static Clip Words(string name, float alpha) => new Clip(name).Curve("Words", Channels.Alpha, Curve.Constant(alpha));
    }
}
