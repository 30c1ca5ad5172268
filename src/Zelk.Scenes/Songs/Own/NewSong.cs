/*
 * Builds the details for the list item that creates a song, with the panel, art and row of buttons
 * that SongDetails supplies. One button calls CreateSong on the view, the other lets the
 * MobileCustomSetter on the same root choose the music folder.
 */
using ZuMenuPlay.TrackMenus;

namespace Zelk.Scenes;

/// <summary>Stands in the place of a song, and says how one is made.</summary>
internal static class NewSong
{
    private const float Margin = 16f;

    public static ZuSelectionListItemDisplay Build(Transform parent)
    {
        var root = parent.Fill("New song");
        var view = root.SceneObject.Add<ZuSelectionListItemDisplay_CreateNew>();
        var setter = root.SceneObject.Add<MobileCustomSetter>();
        var info = SongDetails.AddPanel(root);
        SongDetails.AddArt(root, info);

        // The insets of 70 below and 100 above keep the hint between the buttons and the art.
        var hint = info.Fill("Hint", Margin + 6f, 70f, Margin + 6f, 100f);
        hint.Label("Own_NewHint", 16f, TextAlignment.MidlineLeft, MenuColor.Soft);
        var text = hint.SceneObject.Get<CustomUIText>()!;
        // A long translation shrinks from 16 down to 9 to fit this space.
        text.AutoSize = true;
        text.MinFontSize = 9f;
        text.MaxFontSize = 16f;

        var ways = SongDetails.AddWays(info);
        var create = ways.Share("New chart", 6f);
        // Button has to come first: it makes the Text child that is looked up and shrunk next.
        create.Button("CreateSong", 20f, TextAlignment.Center).Does(view.CreateSong);
        ((RectTransform)create.FindChild("Text")!).Shrink(20f);
        create.Primary();
        var folder = ways.Share("Music", 4f);
        folder.Button("Own_MusicFolder", 15f, TextAlignment.Center).Does(setter.OnClick_SelectCustomsLocation);
        ((RectTransform)folder.FindChild("Text")!).Shrink(15f);
        return view;
    }
}
