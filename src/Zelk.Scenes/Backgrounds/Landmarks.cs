namespace Zelk.Scenes;

/// <summary>
/// One thing to remember in the sky of each world, taken from the cover of a song. It stays where it is, however the
/// track turns.
/// </summary>
internal static partial class Landmarks
{
    private const string Key = "Landmark";
    private const float Distance = 100f, Low = -10f, Size = 0.6f;
    private static readonly Vector3 Behind = new(0f, 0f, 3f);

    /// <summary>Goes along with the player. A song may bring a landmark of its own.</summary>
    public static SceneObjectAssetReference Register(string world, WorldColouring[] colourings)
    {
        SceneObjectAssetReference? usual = null;
        foreach (var colouring in colourings)
            if (colouring.Landmark is { } build)
            {
                var own = WorldParts.Template(NameOf(colouring.Name), build);
                usual ??= own;
            }
        return WorldParts.Template($"{world} sky", () =>
        {
            var root = new SceneObject("Sky");
            var place = new SceneObject("Above the player", root.Transform);
            place.Add<PlaceOnWorldOffsetFromTransform>();
            var loader = new SceneObject(Key, place.Transform).Add<BackgroundTemplateLoader>();
            loader.template = usual;
            loader.replacementKey = Key;
            // Between the horizon, which lies low on a small world, and the bar of the song's time.
            loader.Transform.LocalPosition = new Vector3(0f, Low, 0f);
            loader.Transform.LocalScale = new Vector3(Size, Size, 1f);
            return root;
        });
    }

    public static SceneObjectAssetReference Refer(string colouring) => WorldParts.Refer(NameOf(colouring));

    private static string NameOf(string colouring) => $"{colouring} landmark";

    /// <summary>In the sky straight ahead, by degrees to the right and upward.</summary>
    private static Vector3 At(float right, float up) =>
        new(MathF.Sin(right * MathF.PI / 180f) * Distance, MathF.Sin(up * MathF.PI / 180f) * Distance, Distance);

    private static Material Solid(float glow = 0.95f) => WorldParts.Material("world/object",
        ("_Color", Color.Gray(0.5f)),
        ("_GlowColor", Color.Gray(glow)), ("_Pulse", new Vector4(0.3f, 3f, 1f, 0f)), ("_Haze", new Vector4(0.25f)));

    private static Material Shine() => WorldParts.Material("world/spark", ("_Softness", new Vector4(-1f)));

    private static void Turn(SceneObject turned, float bars, Action<Transform, float> set)
    {
        var turning = turned.Add<TrackAnimation>();
        turning.clip = new Clip("Turn", loop: true).Curve(set, Curve.Linear(0f, 0f, bars, 360f));
        turning.wrapMode = ClipWrap.Loop;
    }

    /// <summary>Evenly, from its start to its end.</summary>
    private static void MoveThroughSong(SceneObject moved, Action<Transform, float> set, float from, float to) =>
        moved.Add<ThroughSong>().clip = new Clip("Through the song").Curve(set, Curve.Linear(0f, from, 1f, to));

    private static void AddHalo(Transform parent, Vector3 place, float size, float brightness)
    {
        var halo = WorldParts.Shape("Halo", WorldShapes.Square(size, Color.Gray(brightness)),
            WorldParts.Material("world/spark"), parent);
        halo.Transform.LocalPosition = place;
    }
}
