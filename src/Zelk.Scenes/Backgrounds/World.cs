namespace Zelk.Scenes;

/// <summary>A world round the track, and all that others have to know of it.</summary>
/// <param name="Guid">Charts name it by this.</param>
/// <param name="Colourings">
/// The first is the world's own, the others belong to songs. Those of its places are named after them ("Reef dusk"), so the names in
/// <see cref="Place"/> are taken.
/// </param>
/// <param name="MakeObjects">What stands in it is placed once, at the start of the track.</param>
/// <param name="IsOffered">Players may see it in every song.</param>
/// <param name="HasPlaces">Songs are written for it, and each of their parts may be another place.</param>
internal sealed record World(
    string Name, string Guid, WorldColouring[] Colourings, Func<SceneObjectAssetReference[]> MakeObjects, bool IsOffered = false, bool HasPlaces = false)
{
    private WorldColouring[]? _places;

    public BackgroundAssetReference Reference => new() { Guid = Guid };

    public WorldColouring[] Places => _places ??= HasPlaces ? [.. Place.All.Select(place => place.In(Name, Colourings[0]))] : [];

    public void Register()
    {
        foreach (var colouring in Colourings.Concat(Places)) colouring.Register();
        var objects = MakeObjects();
        if (Colourings[0].Landmark != null) objects = [.. objects, Landmarks.Register(Name, Colourings)];
        ContentStore.AddAsset(Worlds.Bundle, Name, Guid, () =>
        {
            var world = DataAsset.Create<Background>(Name);
            world.wrapAroundSphereOfSize = 80f;
            world.SphereXScale = 1f;
            world.globalObjects = objects;
            world.defaultColourSettings = Colourings[0].Reference;
            return world;
        });
    }
}
