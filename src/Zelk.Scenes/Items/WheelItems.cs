using Zelk.Progression;

namespace Zelk.Scenes;

/// <summary>
/// Wheels: other shapes for the wedges, other light on the disc. The colours of the notes stay what they are.
/// </summary>
internal static class WheelItems
{
    private const string Razor = "17e35c1a000000000000000000000011";
    private const string Twin = "17e35c1a000000000000000000000012";
    private const float Inner = 0.86f, Outer = 0.992f;

    public static void Register()
    {
        ContentStore.AddTemplate("items", "Wheels/Razor", Razor, static () =>
            MakeSet("Razor", ArcMesh.Make("Razor wedge", 0f, Wheel.ColorAngle, Inner, Outer, slant: 3.4f),
                "PlateAmber", "RotorBlades"));
        ContentStore.AddTemplate("items", "Wheels/Twin", Twin, static () =>
            MakeSet("Twin", ArcMesh.Make("Twin wedge", 0f, Wheel.ColorAngle, 0.915f, Outer),
                "PlateViolet", "RotorRays"));
    }

    public static WheelVisualConfig[] Make() =>
    [
        ItemContent.Make<WheelVisualConfig>("wheel.night", "Night"),
        ItemContent.Make<WheelVisualConfig>("wheel.razor", "Razor",
            static w => w.replacementsSet = ItemContent.Refer(Razor)),
        ItemContent.Make<WheelVisualConfig>("wheel.twin", "Halo",
            static w => w.replacementsSet = ItemContent.Refer(Twin)),
    ];

    private static SceneObject MakeSet(string name, Mesh wedge, string plate, string rotor)
    {
        var template = new SceneObject(name);
        template.Add<AssetReplacementSet>().replacements =
        [
            new() { key = "WedgeMesh", asset = wedge },
            new() { key = "PlateMaterial", asset = ContentStore.Load<Material>("materials", "wheel/" + plate) },
            new() { key = "RotorMaterial", asset = ContentStore.Load<Material>("materials", "wheel/" + rotor) },
        ];
        return template;
    }
}
