using Zelk.UI;

namespace Zelk.Tests.Menus;

public class NoticeTests
{
    [Fact]
    public void Notices_stack_up_and_the_same_text_only_stays_longer()
    {
        using var stage = new MenuStage(isSeen: true);
        var system = NotificationSystemGUI.Instance!;
        NotificationSystemGUI.AddMessage("Saved", 1f, false);
        stage.Host.Step(30);
        NotificationSystemGUI.AddMessage("Saved", 1f, false);
        NotificationSystemGUI.AddMessage("Copied", 3f, false);
        stage.Host.Step(20);
        Assert.Equal(["Saved", "Copied"], system.ActiveMessages.Select(static notice => notice.notificationText!.Text));
        Assert.True(system.ActiveMessages[0].backingMessageTransform!.Position.Y > system.ActiveMessages[1].backingMessageTransform!.Position.Y);
        GlyphAtlas.FinishNow();
        stage.Host.Step(20);
        Picture.Keep("notices");
        stage.Host.Step(60);
        Assert.Equal("Copied", Assert.Single(system.ActiveMessages).notificationText!.Text);
        NotificationSystemGUI.AddMessage("Copied", 3f, true);
        stage.Host.Step();
        Assert.Equal(2, system.ActiveMessages.Count);
    }
}
