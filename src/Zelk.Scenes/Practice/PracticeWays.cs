namespace Zelk.Scenes;

/// <summary>Ways into a practice. Only songs have them, no tutorials.</summary>
internal static class PracticeWays
{
    /// <summary>Leaves the place to the button that plays the song, and to one that practises it.</summary>
    public static RectTransform Share(RectTransform place, RectTransform root)
    {
        var play = place.Share("Play", 6f);
        var practice = place.Share("Practise", 4f);
        practice.Button("Practice_Start", 16f, TextAlignment.Center).Does(GlobalUIMethods.PracticeTrack);
        ((RectTransform)practice.FindChild("Text")!).Shrink(16f);
        root.SceneObject.Get<TrackMetadataHandler>()!.enableIfPracticable = [practice.SceneObject];
        return play;
    }

    /// <summary>From the pause of a play, or its results.</summary>
    public static ShownForSongs AddButton(RectTransform place, float size)
    {
        place.Button("Practice_Start", size).Does(GlobalUIMethods.PracticeWhereNeeded);
        ((RectTransform)place.FindChild("Text")!).Shrink(size);
        var shown = place.Parent!.SceneObject.Add<ShownForSongs>();
        shown.shown = place.SceneObject;
        return shown;
    }
}
