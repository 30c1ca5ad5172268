/*
 * Builds the display of the current song and the hint for pausing, in two arrangements under one
 * CanvasGroup. AddTo makes the canvas, lets AddForOne and AddForSeveral fill a group each, and
 * hands both groups to SharedSongPanel, which shows one of them according to the active play
 * state. Both arrangements end in AddPause, and the song's texts get their font from Outlined.
 * Places for upright windows are only stored here; UprightPlace applies them when the window's
 * shape changes.
 */
using Zelk.Rendering;
using Zelk.UI;
using ActionSets = Zelk.Input.InputMapping.ActionSets;

namespace Zelk.Scenes;

/// <summary>What is played, in the upper left corner, and how to stop in the other one.</summary>
internal static class SongPanel
{
    private const float Cover = 36f, Margin = 16f, BelowTime = 27f, BelowTimeUpright = 57f, SmallText = 10.5f;

    /// <summary>Readable before every sky.</summary>
    private const string OutlinedFont = "Main_Outline";

    public static void AddTo(Transform parent)
    {
        var canvas = Compose.Canvas("Song panel", parent: parent);
        var controller = canvas.SceneObject.Add<TrackInfoCanvasController>();
        var group = canvas.Fill("Panel");
        controller.canvasGroup = group.SceneObject.Add<CanvasGroup>();
        var (alone, shared) = (group.Fill("Alone"), group.Fill("Shared"));
        AddForOne(alone);
        AddForSeveral(shared);
        // SharedSongPanel chooses again on every update, so the groups can be handed over after it
        // is added.
        var places = group.SceneObject.Add<SharedSongPanel>();
        (places.alone, places.shared) = (alone.SceneObject, shared.SceneObject);
    }

    private static void AddForOne(RectTransform group)
    {
        // The middle belongs to the player's display.
        var panel = group.Fill("Song", Area.Top(Cover, BelowTime, Margin, 92f).Across(0f, 0.5f));
        panel.Upright(Area.Top(Cover, BelowTimeUpright, 10f).Across(0f, 0.68f));
        var song = panel.SceneObject.Add<TrackInfoContainer>();
        song.albumArtImage = panel.Box("Cover", Cover, Cover, anchor: At.Left).Shape(MenuColor.White, radius: 4f, slant: 0f);
        song.trackTitleText = Line("Title", 14f, MenuColor.White, bottom: 17f);
        song.artistText = Line("Artist", SmallText, MenuColor.Soft, top: 20f);
        // Song and pause each stay 92 from the centre line, which leaves 184 units free between
        // them. Upright, the shares 0 to 0.68 and 0.7 to 1 keep them apart.
        var pause = group.Fill("Pause", Area.Top(Cover, BelowTime, 92f, Margin).Across(0.5f, 1f));
        pause.Upright(Area.Top(Cover, BelowTimeUpright, 0f, 10f).Across(0.7f, 1f));
        AddPause(pause);

        CustomUIText Line(string name, float size, float color, float bottom = 2f, float top = 2f)
        {
            // Of the cover's height of 36, the title takes 17 to 34 from below and the artist 2 to
            // 16, so the two do not overlap. Shrink looks for the text that Outlined adds, so it
            // must come after it.
            var place = panel.Fill(name, Cover + 8f, bottom, 0f, top);
            var text = place.Outlined(size, color);
            place.Shrink(size);
            return text;
        }
    }

    /// <summary>One line, above the first player's combo and beside the notices. Upright windows have room below the tracks.</summary>
    private static void AddForSeveral(RectTransform group)
    {
        // Scaling by 0.62 narrows the line too, so its anchors reach 0.806 to each side of the
        // middle: 1.613 of the width, times 0.62, is the whole width again.
        const float Height = 13f, UprightScale = 0.62f, UprightHalf = 0.5f / UprightScale, Fade = 10f;
        var line = group.Fill("Song", Area.Top(Height, 1f, 10f).Across(0f, 0.34f));
        line.Upright(Area.Bottom(Height, 1f, 10f, 10f).Across(0.5f - UprightHalf, 0.5f + UprightHalf), UprightScale);
        // What is too long ends softly.
        var mask = line.SceneObject.Add<RectMask>();
        (mask.Softness, mask.Padding) = (new Vector2(Fade, 0f), new Vector4(-Fade, 0f, 0f, 0f));
        // Starts without width. The fitter widens it to its words, and the pivot on the left makes
        // it grow to the right, where the mask ends it.
        var words = line.Fill("Words", Area.Left(0f));
        words.Pivot = At.Left;
        words.Row(7f);
        words.SceneObject.Add<ContentSizeFitter>().FitWidth = true;
        var song = words.SceneObject.Add<TrackInfoContainer>();
        song.trackTitleText = Word("Title", MenuColor.White);
        song.artistText = Word("Artist", MenuColor.Soft);
        var pause = group.Box("Pause", 90f, Cover, -10f, 0f, At.TopRight);
        pause.Upright(Area.Box(90f, Cover, -6f, -3f, At.TopRight), UprightScale);
        AddPause(pause);

        CustomUIText Word(string name, float color)
        {
            var text = words.Box(name, 0f, Height).Outlined(SmallText, color);
            text.Wraps = false;
            return text;
        }
    }

    /// <summary>How to stop, on the device that plays: not every one has an obvious key for it.</summary>
    private static void AddPause(RectTransform row)
    {
        var words = row.Fill("Text", 0f, 18f, 0f, 2f);
        words.Label("Hud_Pause", SmallText, TextAlignment.CaplineRight, MenuColor.Soft).Get<CustomUIText>()!.FontName = OutlinedFont;
        words.Shrink(SmallText);
        var hint = row.Hint(ZelkCommands.Pause);
        hint.actionSet = ActionSets.Gameplay;
        hint.onKeyboard = ZelkCommands.Cancel;
        var key = (RectTransform)hint.Transform;
        // Whatever size the hint has, its lower right corner stays in that of the row, under the
        // text, which keeps 18 units free below itself.
        key.AnchorMin = key.AnchorMax = key.Pivot = At.BottomRight;
        key.AnchoredPosition = Vector2.Zero;
    }

    private static CustomUIText Outlined(this RectTransform place, float size, float color)
    {
        var text = place.Text("", size, color: color);
        text.FontName = OutlinedFont;
        text.RichText = false;
        return text;
    }
}
