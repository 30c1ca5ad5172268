namespace Zelk.Framework;

/// <summary>Knows where packs lie.</summary>
public interface IDLCSystem
{
    /// <summary>The path of a file that a pack brings; none for what no pack does.</summary>
    string? GetDlcPathForFile(string bundleName, string fileName) => null;
}
