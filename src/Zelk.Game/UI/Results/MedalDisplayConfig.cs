namespace Zelk.UI;

/// <summary>What medals are made of.</summary>
[StoredType("MedalDisplayConfig")]
public sealed class MedalDisplayConfig : DataAsset
{
    /// <summary>Of a play that failed.</summary>
    public Mesh? failMesh;
    public Material? failMaterial;

    /// <summary>From the lowest rank to the highest.</summary>
    public Mesh[] meshPerRank = [];
    public Material[] materialPerRank = [];

    /// <summary>Where there is no medal yet.</summary>
    public Mesh[] outlinePerDifficulty = [];
    public Mesh[] meshPerDifficulty = [];
    public Mesh? pfcBadgeMesh, fcBadgeMesh;

    public static MedalDisplayConfig? Instance => BuildSettingsZu.Instance?.medalDisplayConfig.Alive();
}
