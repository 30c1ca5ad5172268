/*
 * Plays one generated chart with three players, completes every play state and builds the shared
 * results panel from them. The test then checks that each player whose total equals the best one
 * has a crown and nobody else does, and that only the first three of the four player panels are
 * active. When the PICTURES variable is set, it also opens an offscreen window and keeps a picture
 * of the panel.
 */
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
    private static readonly bool IsSeen = Environment.GetEnvironmentVariable("PICTURES") != null;

    [Fact]
    public void Who_shares_the_highest_score_shares_the_crown()
    {
        var host = new TestHost();
        if (IsSeen) Window.OpenOffscreen(new Int2(960, 540));
        GameLook.Load();
        GameTuning.Load();
        // Range(4, 12) counts twelve numbers up from 4, so the chart text runs from "2000:t" to
        // "7500:t".
        var notes = string.Join(' ', Enumerable.Range(4, 12).Select(static i => $"{i * 500}:t"));
        using var run = new SongRun(TestSongs.Chart(notes, TestSongs.Clip()), host, players: 3);
        run.Run(new ScriptedPlayer.WithMouse(run.Rig), until: 12);
        foreach (var play in Track.PlayStates) play.Complete(true);

        var place = Compose.Canvas("Canvas").Box("Results", 912f, 420f);
        var view = (ZuSelectionListItemDisplay_MultiplayerComplete)SeveralResults.Build(place);
        Assert.True(view.TemplateValidForItem(new ItemWithContext(new SelectionListItem_LevelComplete(Track.PlayStates[0]))));
        view.Setup();
        // The best total is read back from the plays, so a tie gives several crowns.
        var best = Track.PlayStates.Max(static play => play.TotalScore);
        for (var i = 0; i < 3; i++) Assert.Equal(Track.PlayStates[i].TotalScore == best, view.playerDisplays[i].crown!.ActiveSelf);
        if (IsSeen)
        {
            host.Step(20);
            GlyphAtlas.FinishNow();
            host.Step(2);
            Picture.Keep("several-players");
        }
        Assert.Equal([true, true, true, false], view.playerDisplays.Select(static panel => panel.SceneObject.ActiveSelf));
    }
}
