using Zelk.Scenes;
using Zelk.UI;

namespace Zelk.Tests.UI;

public sealed class CommandHintTests
{
    /// <summary>Before any device is there, and in the hands of whoever only touches the screen.</summary>
    [Fact]
    public void A_key_that_nobody_has_takes_no_room_from_the_words_beside_it()
    {
        using var host = new TestHost();
        var button = UiBuilder.Canvas().Add<CustomUIText>("button", 0f, 0f, 200f, 30f).RectTransform;
        var words = button.Fill("Words", 18f);
        var hint = button.Hint(ZelkCommands.None);
        (hint.beside, hint.Controllers) = (words, []);
        host.Step(2);
        Assert.Equal(-((RectTransform)hint.Transform).AnchoredPosition.X, -words.OffsetMax.X);
    }
}
