namespace Zelk.Rendering;

/// <summary>What a variant of a material adds to it.</summary>
/// <param name="boost">How much brighter it glows.</param>
/// <param name="keywords">Shader keywords, separated by ";".</param>
public readonly struct ShaderModValues(int boost, string? keywords) : IEquatable<ShaderModValues>
{
    public readonly int boost = boost;
    public readonly string? keywords = keywords;

    /// <summary>There is anything to add.</summary>
    public bool Valid => boost >= 2 || keywords.IsNotNullOrEmpty();

    public void ApplyKeywordsToMaterial(Material material)
    {
        if (keywords.IsNullOrEmpty())
            return;
        foreach (var keyword in keywords.Split(';'))
            material.EnableKeyword(keyword);
    }

    public bool Equals(ShaderModValues o) => boost == o.boost && keywords == o.keywords;

    public override bool Equals(object? o) => o is ShaderModValues other && Equals(other);

    public override int GetHashCode() => HashCode.Combine(boost, keywords);
}
