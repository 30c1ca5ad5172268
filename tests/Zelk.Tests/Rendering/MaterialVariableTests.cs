/*
 * Checks how colours, floats and textures reach materials and property blocks, and how long the
 * materials made for this live. The tests cover three ways: variables blended into a block or
 * applied to a material, variants of a material with another shader and keywords, and a shader
 * wrapped as a material. The test class is created anew for each test, so each has a fresh host,
 * which Dispose takes down.
 */
namespace Zelk.Tests.Rendering;

public sealed class MaterialVariableTests : IDisposable
{
    private static readonly int ColorId = ShaderIds.Of("_Color"), BoostId = ShaderIds.Of("_Boost");
    private static readonly Color Red = new(1f, 0f, 0f), Blue = new(0f, 0f, 1f, 0.5f);

    private readonly TestHost _host = new();

    public void Dispose() => _host.Dispose();

    private static Shader Load(string name) => ContentStore.Load<Shader>("shaders", name)!;

    [Fact]
    public void Blocks_get_a_blend_and_materials_the_first_value_without_its_opacity()
    {
        var settings = new MaterialPropertyBlockSettings
        {
            colorVariables = [new ColorVariable { propertyId = new ShaderPropertyId("_Color"), values = [Red, Blue] }],
            floatVariables = [new FloatVariable { propertyId = new ShaderPropertyId("_Boost"), values = [] }],
        };
        var block = new PropertyBlock();
        // Index 5 lies past the two values and still lands on Blue. Halfway from (1, 0, 0, 1) to
        // (0, 0, 1, 0.5) is (0.5, 0, 0.5, 0.75), so opacity is blended too. The float has no
        // values at all, yet its property is written.
        settings.FillMaterialPropertyBlock(block, 0, 5, 0.5f);
        Assert.Equal(new Color(0.5f, 0f, 0.5f, 0.75f), block.GetColor(ColorId));
        Assert.True(block.Has(BoostId));

        var material = new Material();
        material.SetColor(ColorId, new Color(0f, 0f, 0f, 0.3f));
        // A material takes Red, the first value, but keeps the opacity of 0.3 it had before.
        material.ApplyVariables(settings.colorVariables);
        Assert.Equal(Red.WithAlpha(0.3f), material.GetColor(ColorId));
        Assert.Equal(0, new ShaderPropertyId(null).Id);
    }

    [Fact]
    public void Variants_are_made_once_and_go_with_their_material()
    {
        Shader unlit = Load("basic/unlit"), glow = Load("basic/glow");
        var set = new ShaderModificationCollection
        {
            modifications =
            [
                new()
                {
                    baseShader = unlit, modifiedShader = glow, keywords = ["ALWAYS"],
                    boostVectorProperty = new ShaderPropertyId("_Color"),
                },
            ],
        };
        var material = new Material(unlit);
        material.SetColor(ColorId, new Color(0f, 0f, 0f, 0.3f));

        var variant = set.GetModifiedMaterial(material, new ShaderModValues(3, "A;B"))!;
        Assert.Same(glow, variant.Shader);
        Assert.Equal(["A", "ALWAYS", "B"], variant.Keywords);
        // The boost of 3 reaches the three colour channels and leaves the fourth, the opacity of
        // 0.3, alone.
        Assert.Equal(new Vector4(3f, 3f, 3f, 0.3f), variant.GetVector(ColorId));
        Assert.Same(variant, set.GetModifiedMaterial(material, new ShaderModValues(3, "A;B")));
        // Variants are kept by the keyword text as given, so the same keywords in another order
        // make a second variant.
        Assert.NotSame(variant, set.GetModifiedMaterial(material, new ShaderModValues(3, "B;A")));
        var other = new Material(glow);
        // No modification has glow as its base shader, so the material itself comes back and not a
        // copy.
        Assert.Same(other, set.GetModifiedMaterial(other, new ShaderModValues(3, "A")));

        // The variant is not expected to vanish with its source at once: the set gets 31 frames,
        // another request and one more frame before the check.
        EngineObject.DestroyNow(material);
        _host.Step(31);
        set.GetModifiedMaterial(new Material(unlit), default);
        _host.Step();
        Assert.True(variant.IsDestroyed);
    }

    [Fact]
    public void A_shader_becomes_a_material_once_or_never()
    {
        var early = new ShaderAsMaterial();
        // This first read settles the answer: without a shader it is null, and it stays null after
        // a shader is set. The shader must therefore be there before anyone asks.
        Assert.Null(early.materialInstance);
        early.shader = Load("basic/unlit");
        Assert.Null(early.materialInstance);

        var made = new ShaderAsMaterial { shader = early.shader, textures = [new() { name = "_MainTex", texture = Texture.Black }] };
        Assert.Same(Texture.Black, made.materialInstance!.MainTexture);
        Assert.Same(made.materialInstance, made.materialInstance);
    }
}
