/*
 * Makes changed copies of materials, such as glowing ones, and caches them so that equal requests
 * share one copy. GetModifiedMaterial finds the first rule whose base shader matches, prunes the
 * cache now and then, and calls MakeVariant only when the cache has no entry. Shaders match by
 * reference or by name; the table of names is static and shared by all collections, while each
 * collection keeps its own variants and destroys them once their base material is gone.
 */
namespace Zelk.Rendering;

/// <summary>
/// Says for each shader how its materials change when they shall glow or get other keywords, and keeps the variants
/// that it has made.
/// </summary>
[StoredType("ShaderModificationCollection")]
public class ShaderModificationCollection : DataAsset
{
    /// <summary>How the variants of one shader's materials are made.</summary>
    public class ShaderModification
    {
        public Shader? baseShader;

        /// <summary>The shader of the variants.</summary>
        public Shader? modifiedShader;

        /// <summary>Always on in the variants.</summary>
        public string[] keywords = [];
        /// <summary>
        /// The boost goes into both properties, as a float and as a vector, so a shader may read
        /// either form.
        /// </summary>
        public ShaderPropertyId boostVectorProperty = new();
        public ShaderPropertyId boostFloatProperty = new();
        public FloatVariable[] floatVariables = [];
        public ColorVariable[] colorVariables = [];
        public VectorVariable[] vectorVariables = [];
    }

    private const int FramesBetweenPrunings = 30;

    /// <summary>
    /// Holds the name from the first look, so renaming an object later doesn't change how its
    /// shader is matched.
    /// </summary>
    private static readonly Dictionary<int, string> NameOfAssetInstanceId = [];

    /// <summary>Searched in order.</summary>
    public ShaderModification[] modifications = [];

    /// <summary>
    /// A hit returns the stored variant as it is: changes made to a rule after that don't reach it.
    /// </summary>
    private readonly Dictionary<(Material BaseMaterial, ShaderModValues Values), Material> _modifiedMaterials = [];
    /// <summary>
    /// Far enough below zero for the first request to prune even on frame 0, as -100 + 30 is less
    /// than 0.
    /// </summary>
    private int _lastClearedOutMaterialsOnFrame = -100;

    /// <summary>The variant, or the material itself when its shader has none.</summary>
    public Material? GetModifiedMaterial(Material? baseMaterial, ShaderModValues modValues)
    {
        if (!baseMaterial.IsAlive() || GetModificationForShader(baseMaterial.Shader) is not { } modification)
            return baseMaterial;
        // The comparison is strict: after a prune on frame 100 the next can come on frame 131. The
        // base material was found alive above, so its own variants can't be among those destroyed
        // here.
        if (_lastClearedOutMaterialsOnFrame + FramesBetweenPrunings < Clock.Frame)
            ClearOutModifiedMaterials();
        if (!_modifiedMaterials.TryGetValue((baseMaterial, modValues), out var variant))
            _modifiedMaterials[(baseMaterial, modValues)] = variant = MakeVariant(baseMaterial, modification, modValues);
        return variant;
    }

    public ShaderModification? GetModificationForShader(Shader? shader)
    {
        foreach (var modification in modifications)
        {
            if (AreSameShader(modification.baseShader, shader))
                return modification;
        }

        return null;
    }

    /// <summary>Shaders of one name are the same, as content may have loaded one twice.</summary>
    public static bool AreSameShader(Shader? shaderA, Shader? shaderB)
    {
        if (ReferenceEquals(shaderA, shaderB))
            return true;
        return shaderA.IsAlive() && shaderB.IsAlive() && GetCachedAssetName(shaderA) == GetCachedAssetName(shaderB);
    }

    public static string GetCachedAssetName(EngineObject? o)
    {
        if (!o.IsAlive())
            return "";
        if (!NameOfAssetInstanceId.TryGetValue(o.InstanceId, out var name))
            NameOfAssetInstanceId[o.InstanceId] = name = o.Name;
        return name;
    }

    public static void ApplyBoostValue(int boost, Material? modifiedMaterial, ShaderModification modification)
    {
        if (!modifiedMaterial.IsAlive())
            return;
        modifiedMaterial.SetValue(modification.boostFloatProperty, (float)boost);
        modifiedMaterial.SetValue(modification.boostVectorProperty, new Vector4(boost));
    }

    /// <summary>Destroys the variants of materials that are gone.</summary>
    public void ClearOutModifiedMaterials()
    {
        _lastClearedOutMaterialsOnFrame = Clock.Frame;
        // Keys are gathered first and removed in a second loop, so the dictionary isn't changed
        // while it is walked.
        using var block = ListPool<(Material, ShaderModValues)>.GetBorrowBlock();
        foreach (var key in _modifiedMaterials.Keys)
        {
            if (!key.BaseMaterial.IsAlive())
                block.List.Add(key);
        }

        foreach (var key in block.List)
        {
            if (_modifiedMaterials.Remove(key, out var variant))
                Destroy(variant);
        }
    }

    private static Material MakeVariant(Material baseMaterial, ShaderModification modification, ShaderModValues modValues)
    {
        var variant = new Material(baseMaterial);
        // With one and the same shader the copy of the base material will do. Otherwise the
        // variant starts from the other shader and takes over the base material's properties.
        if (!ReferenceEquals(modification.baseShader, modification.modifiedShader))
        {
            variant = new Material(modification.modifiedShader);
            variant.CopyPropertiesFrom(baseMaterial);
        }

        foreach (var keyword in modification.keywords)
            variant.EnableKeyword(keyword);
        modValues.ApplyKeywordsToMaterial(variant);
        variant.ApplyVariables(modification.colorVariables);
        variant.ApplyVariables(modification.floatVariables);
        variant.ApplyVariables(modification.vectorVariables);
        // Comes after the variables, so the boost wins where a variable writes the same property.
        ApplyBoostValue(modValues.boost, variant, modification);
        return variant;
    }
}
