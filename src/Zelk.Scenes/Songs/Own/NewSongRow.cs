/*
 * Builds a list row that holds a title and a cover, using the same SongRow parts as the other
 * rows, and wires its button to SelectOrCreate on the view that it returns.
 */
using ZuMenuPlay.TrackMenus;

namespace Zelk.Scenes;

/// <summary>The end of the list, where players make songs.</summary>
internal static class NewSongRow
{
    public static ZuSelectionListItemDisplay Build(Transform parent)
    {
        var row = SongRow.Make(parent, "New song", out var body);
        var view = row.SceneObject.Add<ZuSelectionListItemDisplay_CreateNew>();
        row.SceneObject.Add<MobileCustomSetter>();
        body.SceneObject.Get<ZuNavigableButton>()!.Clicked.Add(view.SelectOrCreate);
        SongRow.AddCover(row, body).title = SongRow.Line(body, "Title", 0f, 17f, MenuColor.White);
        return view;
    }
}
