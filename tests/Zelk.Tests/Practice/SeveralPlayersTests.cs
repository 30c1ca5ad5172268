using Zelk.Gameplay;
using Zelk.Scenes;
using Zelk.Tests.Chart;
using Zelk.Tests.Gameplay;
using Zelk.UI;
using ZuMenuPlay.LevelComplete;
using ZuMenuPlay.TrackMenus;

namespace Zelk.Tests.Practice;

/// <summary>Results of players who share the screen. The game itself is for one.</summary>
public sealed class SeveralPlayersTests
{
    [Fact]
    public void Who_shares_the_highest_score_shares_the_crown()
    {
        var host = new TestHost();
        GameTuning.Load();
        var notes = string.Join(' ', Enumerable.Range(4, 12).Select(static i => $"{i * 500}:t"));
        using var run = new SongRun(TestSongs.Chart(notes, TestSongs.Clip()), host, players: 3);
        run.Run(new ScriptedPlayer.WithMouse(run.Rig), until: 12);
        foreach (var play in Track.PlayStates) play.Complete(true);

        var view = new SceneObject("Results", typeof(RectTransform)).Add<ZuSelectionListItemDisplay_MultiplayerComplete>();
        for (var i = 0; i < 4; i++)
        {
            var panel = view.Box($"Player {i}", 100f, 100f).SceneObject.Add<MultiplayerPlayerDisplay>();
            panel.crown = panel.Box("Crown", 10f, 10f).SceneObject;
            view.playerDisplays.Add(panel);
        }
        Assert.True(view.TemplateValidForItem(new ItemWithContext(new SelectionListItem_LevelComplete(Track.PlayStates[0]))));
        view.Setup();
        var best = Track.PlayStates.Max(static play => play.TotalScore);
        for (var i = 0; i < 3; i++) Assert.Equal(Track.PlayStates[i].TotalScore == best, view.playerDisplays[i].crown!.ActiveSelf);
        Assert.Equal([true, true, true, false], view.playerDisplays.Select(static panel => panel.SceneObject.ActiveSelf));
    }
}
