namespace Zelk.Scenes;

/// <summary>What medals are made of.</summary>
internal static class Medals
{
    public static MedalDisplayConfig Make() => DataAsset.Create<MedalDisplayConfig>("Medals");
}
