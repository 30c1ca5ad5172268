/*
 * Ties six wheel looks to the items that offer them. Register hands the content store a builder
 * for each template, and Make returns a config for each that refers to its template by the same id
 * constant. A template holds nothing but a replacement set, built by MakeSet, which gives a wedge
 * mesh, a plate material and a rotor material under fixed keys.
 */
using Zelk.Progression;

namespace Zelk.Scenes;

/// <summary>
/// Wheels: other shapes for the wedges, other light on the disc. The colours of the notes stay what they are.
/// </summary>
internal static class WheelItems
{
    /// <summary>
    /// These ids alone join a template to its config, so each must differ from the others.
    /// </summary>
    private const string Night = "17e35c1a000000000000000000000010";
    private const string Razor = "17e35c1a000000000000000000000011";
    private const string Twin = "17e35c1a000000000000000000000012";
    private const string Vinyl = "17e35c1a000000000000000000000013";
    private const string Crown = "17e35c1a000000000000000000000014";
    private const string Nova = "17e35c1a000000000000000000000015";
    private const float Inner = 0.86f, Outer = 0.992f;

    public static void Register()
    {
        // Only the lambda is handed over: meshes and materials are made when the store calls it.
        ContentStore.AddTemplate("t_looks", "Wheels/Night", Night, static () => MakeSet("Night", Inner, 0f, "Plate", "Rotor"));
        ContentStore.AddTemplate("t_looks", "Wheels/Razor", Razor, static () => MakeSet("Razor", Inner, 3.4f, "PlateAmber", "RotorBlades"));
        ContentStore.AddTemplate("t_looks", "Wheels/Twin", Twin, static () => MakeSet("Twin", 0.915f, 0f, "PlateViolet", "RotorRays"));
        ContentStore.AddTemplate("t_looks", "Wheels/Vinyl", Vinyl, static () => MakeSet("Vinyl", 0.885f, -2.4f, "PlateMint", "RotorPetals"));
        ContentStore.AddTemplate("t_looks", "Wheels/Crown", Crown, static () => MakeSet("Crown", Inner, 7f, "PlateGold", "RotorStar"));
        ContentStore.AddTemplate("t_looks", "Wheels/Nova", Nova, static () => MakeSet("Nova", 0.9f, -4.5f, "PlateNova", "RotorNova"));
    }

    /// <summary>
    /// Pairs go by id, not by name: "Halo" shows the set named Twin, and "Sunwheel" the one named
    /// Crown.
    /// </summary>
    public static WheelVisualConfig[] Make() =>
    [
        MakeWheel("wheel.night", "Night", Night),
        MakeWheel("wheel.razor", "Razor", Razor),
        MakeWheel("wheel.twin", "Halo", Twin),
        MakeWheel("wheel.vinyl", "Vinyl", Vinyl),
        MakeWheel("wheel.crown", "Sunwheel", Crown),
        MakeWheel("wheel.nova", "Nova", Nova),
    ];

    private static WheelVisualConfig MakeWheel(string id, string name, string set) =>
        ItemContent.Make<WheelVisualConfig>(id, name, w => w.replacementsSet = ItemContent.Refer(set));

    /// <summary>Each wheel has a second look for its wedges: cut by a slit, which tells the two colours apart by shape.</summary>
    private static SceneObject MakeSet(string name, float inner, float slant, string plate, string rotor)
    {
        var middle = MathUtils.LerpClamped(inner, Outer, 0.5f);
        // Half the width of the slit, in proportion to the wedge. From 0.86 to 0.992 the middle is
        // 0.926 and this is 0.0145, so the rings run from 0.86 to 0.9115 and from 0.9405 to 0.992.
        var slit = (Outer - inner) * 0.11f;
        var template = new SceneObject(name);
        template.Add<AssetReplacementSet>().replacements =
        [
            new()
            {
                // Both meshes share angle, radii and slant, so the outline stays the same
                // whichever is shown.
                key = "WedgeMesh",
                asset = ArcMesh.Make($"{name} wedge", 0f, Wheel.ColorAngle, inner, Outer, slant),
                alts = [ArcMesh.Make($"{name} wedge with a slit", 0f, Wheel.ColorAngle, [new(inner, middle - slit), new(middle + slit, Outer)], slant)],
            },
            new() { key = "PlateMaterial", asset = ContentStore.Load<Material>("materials", "wheel/" + plate) },
            new() { key = "RotorMaterial", asset = ContentStore.Load<Material>("materials", "wheel/" + rotor) },
        ];
        return template;
    }
}
