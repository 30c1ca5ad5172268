using System.Security.Cryptography;
using System.Text;

namespace Zelk.Scenes;

/// <summary>The GUID of something that is composed in code and that no file names: it follows from its name.</summary>
internal static class ContentGuid
{
    public static string Of(string name) => Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(name)));
}
