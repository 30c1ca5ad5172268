using Zelk.UI;

namespace Zelk.Tests.Menus;

public class MenuWalkTests
{
    [Fact]
    public void Pictures()
    {
        using var stage = new MenuStage();
        GlyphAtlas.FinishNow();
        stage.Host.Step(2);
        new Picture().Save("menu-main");
        GameStates.Options.BecomeActive();
        stage.Settle();
        GlyphAtlas.FinishNow();
        stage.Host.Step(2);
        new Picture().Save("menu-options");
        GameStates.LevelSelect.BecomeActive();
        stage.Settle();
        GlyphAtlas.FinishNow();
        stage.Host.Step(2);
        new Picture().Save("menu-songs");
        MenuStage.Ask(static () => { });
        stage.Settle();
        GlyphAtlas.FinishNow();
        stage.Host.Step(2);
        new Picture().Save("menu-dialog");
    }
}
