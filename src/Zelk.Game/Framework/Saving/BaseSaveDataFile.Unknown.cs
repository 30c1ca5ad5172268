using System.Text.Json;

namespace Zelk.Framework;

/// <summary>A later version of the game may keep more in its files. What this one does not know stays as it is.</summary>
public abstract partial class BaseSaveDataFile
{
    private string _unknownMembers = "";

    /// <summary>All that the file holds, as text.</summary>
    protected string ToText() => ObjectJson.ToJson(this)[..^1] + _unknownMembers + "}";

    private string FindUnknownMembers(string json)
    {
        if (json == "") return "";
        using var document = JsonDocument.Parse(json);
        var known = StoredField.Of(GetType());
        return string.Concat(document.RootElement.EnumerateObject()
            .Where(member => !Array.Exists(known, field => member.NameEquals(field.Name) || member.NameEquals(field.FormerName)))
            .Select(static member => $",{JsonSerializer.Serialize(member.Name)}:{member.Value.GetRawText()}"));
    }
}
