using System.Reflection;

namespace Brenko.Utility;

/// <summary>
/// Typed handles to members of other classes by their names, also to those that the classes keep to themselves. For tools and
/// tests; the game itself has no use for it.
/// </summary>
public static partial class InternalAccess
{
    private const string AccessEnding = "Access";

    private static bool hasAssignedStatics;

    /// <summary>Binds, once, the static handles of all access classes of this library.</summary>
    public static void AssignStatics()
    {
        if (hasAssignedStatics) return;
        hasAssignedStatics = true;
        foreach (var type in typeof(InternalAccess).Assembly.GetTypes())
            if (type is { IsAbstract: false, ContainsGenericParameters: false } &&
                type.IsSubclassOf(typeof(AccessType)) && type.GetConstructor(Type.EmptyTypes) != null)
                ((AccessType)Activator.CreateInstance(type)!).SetStaticFields();
    }

    /// <summary>The first type with this name, whatever its namespace.</summary>
    public static Type? GetTypeFromName(string name, Assembly? assembly) =>
        assembly == null ? null : Array.Find(assembly.GetTypes(), type => type.Name == name);

    /// <summary>An access class is called after its target.</summary>
    public static string GetAccessActualTypeName(Type accessType) =>
        accessType.Name.EndsWith(AccessEnding, StringComparison.Ordinal) ? accessType.Name[..^AccessEnding.Length] : accessType.Name;
}
