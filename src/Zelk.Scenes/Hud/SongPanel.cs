using ActionSets = Zelk.Input.InputMapping.ActionSets;
using Zelk.Rendering;
using Zelk.UI;

namespace Zelk.Scenes;

/// <summary>What is played, in the upper left corner.</summary>
internal static class SongPanel
{
    private const float Cover = 38f;

    public static void AddTo(Transform parent)
    {
        var canvas = Compose.Canvas("Song panel", parent: parent);
        var controller = canvas.SceneObject.Add<TrackInfoCanvasController>();
        var panel = canvas.Box("Panel", 240f, Cover, 22f, -18f, new Vector2(0f, 1f));
        controller.canvasGroup = panel.SceneObject.Add<CanvasGroup>();

        var song = panel.SceneObject.Add<TrackInfoContainer>();
        var left = new Vector2(0f, 0.5f);
        var cover = panel.Box("Cover", Cover, Cover, anchor: left);
        song.albumArtImage = cover.Shape(MenuColor.White, radius: 4f, slant: 0f);
        song.trackTitleText = panel.Box("Title", 190f, 18f, Cover + 9f, 8f, left).Text("", 14f);
        song.artistText = panel.Box("Artist", 190f, 14f, Cover + 9f, -8f, left).Text("", 10.5f, color: MenuColor.Soft);
        song.trackTitleText.RichText = song.artistText.RichText = false;
        song.trackTitleText.Wraps = song.artistText.Wraps = false;
        AddPause(panel);
    }

    /// <summary>How to stop, on the device that plays: not every one has an obvious key for it.</summary>
    private static void AddPause(RectTransform panel)
    {
        var row = panel.Box("Pause", 240f, 18f, 0f, -24f, Vector2.Zero);
        row.Box("Text", 80f, 18f, 0f, 0f, new Vector2(0f, 0.5f)).Label("Hud_Pause", 10.5f, color: MenuColor.Soft);
        var hint = row.Hint(ZelkCommands.Pause);
        (hint.actionSet, hint.onKeyboard) = (ActionSets.Gameplay, ZelkCommands.Cancel);
        var key = (RectTransform)hint.Transform;
        (key.AnchorMin, key.AnchorMax, key.Pivot) = (new Vector2(0f, 0.5f), new Vector2(0f, 0.5f), new Vector2(0f, 0.5f));
        key.AnchoredPosition = new Vector2(Cover + 9f, 0f);
    }
}
