namespace Zelk.Scenes;

/// <summary>What scores call the worlds and their places. Nothing is found under a name that nobody has given.</summary>
public static class WorldPlaces
{
    public static BackgroundId? FindWorld(string name) => Find(name) is { } world ? new BackgroundId(world.Guid) : null;

    /// <summary>What stands in the sky of a song, by its own colouring.</summary>
    public static SceneObjectAssetReference? FindLandmark(string world, string colouring) =>
        FindColouring(world, colouring)?.Landmark == null ? null : Landmarks.Refer($"{world} {colouring}");

    public static FacetedGroundSettingsId? FindOwn(string world, string colouring) =>
        FindColouring(world, colouring) is { } found ? new FacetedGroundSettingsId(found.Reference.Guid) : null;

    public static FacetedGroundSettingsId? FindPlace(string world, string place, MusicFullness fullness) =>
        Find(world)?.Places.FirstOrDefault(colouring => colouring.Name == $"{world} {place}") is { } found
            ? new FacetedGroundSettingsId(found.For(fullness).Guid) : null;

    private static World? Find(string name) => Worlds.All.FirstOrDefault(world => world.HasPlaces && world.Name == name);

    private static WorldColouring? FindColouring(string world, string colouring) =>
        Find(world)?.Colourings.FirstOrDefault(own => own.Name == $"{world} {colouring}");
}
