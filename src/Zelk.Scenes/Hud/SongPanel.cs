using ActionSets = Zelk.Input.InputMapping.ActionSets;
using Zelk.Rendering;
using Zelk.UI;

namespace Zelk.Scenes;

/// <summary>What is played, in the upper left corner, and how to stop in the other one.</summary>
internal static class SongPanel
{
    private const float Cover = 36f, Margin = 16f, BelowTime = 27f, BelowTimeUpright = 57f;

    /// <summary>Readable before every sky.</summary>
    private const string OutlinedFont = "Main_Outline";

    public static void AddTo(Transform parent)
    {
        var canvas = Compose.Canvas("Song panel", parent: parent);
        var controller = canvas.SceneObject.Add<TrackInfoCanvasController>();
        var group = canvas.Fill("Panel");
        controller.canvasGroup = group.SceneObject.Add<CanvasGroup>();
        var line = group.SceneObject.Add<LineAboveTracks>();
        (line.top, line.topUpright) = (BelowTime, BelowTimeUpright);

        // The middle belongs to the player's display.
        var panel = group.Fill("Song", Area.Top(Cover, BelowTime, Margin, 92f).Across(0f, 0.5f));
        panel.Upright(Area.Top(Cover, BelowTimeUpright, 10f).Across(0f, 0.68f));
        var song = panel.SceneObject.Add<TrackInfoContainer>();
        song.albumArtImage = panel.Box("Cover", Cover, Cover, anchor: At.Left).Shape(MenuColor.White, radius: 4f, slant: 0f);
        song.trackTitleText = Line("Title", 14f, MenuColor.White, bottom: 17f);
        song.artistText = Line("Artist", 10.5f, MenuColor.Soft, top: 20f);
        AddPause(group);

        CustomUIText Line(string name, float size, float color, float bottom = 2f, float top = 2f)
        {
            var place = panel.Fill(name, Cover + 8f, bottom, 0f, top);
            var text = place.Text("", size, color: color);
            text.FontName = OutlinedFont;
            text.RichText = false;
            place.Shrink(size);
            return text;
        }
    }

    /// <summary>How to stop, on the device that plays: not every one has an obvious key for it.</summary>
    private static void AddPause(RectTransform group)
    {
        var row = group.Fill("Pause", Area.Top(Cover, BelowTime, 92f, Margin).Across(0.5f, 1f));
        row.Upright(Area.Top(Cover, BelowTimeUpright, 0f, 10f).Across(0.7f, 1f));
        var words = row.Fill("Text", 0f, 18f, 0f, 2f);
        words.Label("Hud_Pause", 10.5f, TextAlignment.CaplineRight, MenuColor.Soft).Get<CustomUIText>()!.FontName = OutlinedFont;
        words.Shrink(10.5f);
        var hint = row.Hint(ZelkCommands.Pause);
        hint.actionSet = ActionSets.Gameplay;
        hint.onKeyboard = ZelkCommands.Cancel;
        var key = (RectTransform)hint.Transform;
        key.AnchorMin = key.AnchorMax = key.Pivot = At.BottomRight;
        key.AnchoredPosition = Vector2.Zero;
    }
}
