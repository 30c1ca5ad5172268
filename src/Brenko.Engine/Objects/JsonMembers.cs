using System.Runtime.InteropServices;
using System.Text;
using System.Text.Json;

namespace Brenko.Engine;

/// <summary>Finds members of parsed JSON. The parser throws at names with half a character: here they are nobody's, and hide no others.</summary>
public static class JsonMembers
{
    public static bool TryGetMember(this JsonElement obj, string name, out JsonElement value)
    {
        try
        {
            return obj.TryGetProperty(name, out value);
        }
        catch (InvalidOperationException) when (obj.ValueKind == JsonValueKind.Object)
        {
            value = default;
            foreach (var member in obj.EnumerateObject())
                if (member.IsCalled(name)) value = member.Value;
            return value.ValueKind != JsonValueKind.Undefined;
        }
    }

    public static bool IsCalled(this JsonProperty member, string? name)
    {
        try
        {
            return name != null && member.NameEquals(name);
        }
        catch (InvalidOperationException)
        {
            return false;
        }
    }

    /// <summary>As it stands in the text, between its quotes.</summary>
    public static string GetRawName(this JsonProperty member) => Encoding.UTF8.GetString(JsonMarshal.GetRawUtf8PropertyName(member));
}
