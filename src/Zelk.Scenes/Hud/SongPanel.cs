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
        var panel = Row(group, "Song", new Vector2(0f, 1f), new Vector2(0.5f, 1f), Margin, -92f);
        panel.Upright(new Vector2(0f, 1f), new Vector2(0.68f, 1f), new Vector2(10f, -BelowTimeUpright - Cover), new Vector2(0f, -BelowTimeUpright));
        var song = panel.SceneObject.Add<TrackInfoContainer>();
        song.albumArtImage = panel.Box("Cover", Cover, Cover, anchor: At.Left).Shape(MenuColor.White, radius: 4f, slant: 0f);
        song.trackTitleText = Line("Title", 14f, MenuColor.White, bottom: 17f);
        song.artistText = Line("Artist", 10.5f, MenuColor.Soft, top: 20f);
        AddPause(group);

        CustomUIText Line(string name, float size, float color, float bottom = 2f, float top = 2f)
        {
            var place = panel.Fill(name, Cover + 8f, bottom, 0f, top);
            var text = place.Text("", size, color: color);
            (text.FontName, text.RichText) = (OutlinedFont, false);
            place.Shrink(size);
            return text;
        }
    }

    private static RectTransform Row(RectTransform group, string name, Vector2 from, Vector2 to, float left, float right)
    {
        var row = group.Box(name, 0f, 0f);
        (row.AnchorMin, row.AnchorMax) = (from, to);
        (row.OffsetMin, row.OffsetMax) = (new Vector2(left, -BelowTime - Cover), new Vector2(right, -BelowTime));
        return row;
    }

    /// <summary>How to stop, on the device that plays: not every one has an obvious key for it.</summary>
    private static void AddPause(RectTransform group)
    {
        var row = Row(group, "Pause", new Vector2(0.5f, 1f), Vector2.One, 92f, -Margin);
        row.Upright(new Vector2(0.7f, 1f), Vector2.One, new Vector2(0f, -BelowTimeUpright - Cover), new Vector2(-10f, -BelowTimeUpright));
        var words = row.Fill("Text", 0f, 18f, 0f, 2f);
        words.Label("Hud_Pause", 10.5f, TextAlignment.CaplineRight, MenuColor.Soft).Get<CustomUIText>()!.FontName = OutlinedFont;
        words.Shrink(10.5f);
        var hint = row.Hint(ZelkCommands.Pause);
        (hint.actionSet, hint.onKeyboard) = (ActionSets.Gameplay, ZelkCommands.Cancel);
        var key = (RectTransform)hint.Transform;
        (key.AnchorMin, key.AnchorMax, key.Pivot) = (Vector2.UnitX, Vector2.UnitX, Vector2.UnitX);
        key.AnchoredPosition = Vector2.Zero;
    }
}
