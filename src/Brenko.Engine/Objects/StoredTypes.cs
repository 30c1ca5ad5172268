using System.Diagnostics.CodeAnalysis;
using System.Reflection;

namespace Brenko.Engine;

/// <summary>
/// The types that files may name, by the names that <see cref="StoredTypeAttribute"/> gives them. Any other name in a
/// file makes nothing.
/// </summary>
public static class StoredTypes
{
    private static readonly Lock Gate = new();
    private static readonly HashSet<Assembly> Searched = [];
    private static readonly Dictionary<string, Type> ByName = [];

    public static bool TryFind(string name, [NotNullWhen(true)] out Type? type)
    {
        lock (Gate)
        {
            if (ByName.TryGetValue(name, out type)) return true;
            SearchNewAssemblies();
            return ByName.TryGetValue(name, out type);
        }
    }

    /// <summary>A job looks through the assemblies of these types, for somebody who has something else to do before a file is read.</summary>
    public static void SearchAhead(params Type[] types)
    {
        Assembly[] assemblies = [.. types.Select(static type => type.Assembly)];
        Task.Run(() =>
        {
            lock (Gate)
                foreach (var assembly in assemblies) Search(assembly);
        });
    }

    /// <summary>The name in files, or null for a type that files cannot name.</summary>
    public static string? NameOf(Type type) => type.GetCustomAttribute<StoredTypeAttribute>(inherit: false)?.Name;

    /// <summary>Whether a member of this type may hold objects of several types, so that files say which.</summary>
    internal static bool MayBeSeveral(Type type) =>
        type.IsInterface || type.IsAbstract || (!type.IsSealed && NameOf(type) is not null);

    private static void SearchNewAssemblies()
    {
        foreach (var assembly in AppDomain.CurrentDomain.GetAssemblies()) Search(assembly);
    }

    private static void Search(Assembly assembly)
    {
        if (assembly.IsDynamic || !Searched.Add(assembly)) return;
        var engine = typeof(StoredTypes).Assembly;
        if (assembly != engine && !assembly.GetReferencedAssemblies().Any(a => a.Name == engine.GetName().Name)) return;
        foreach (var type in assembly.GetTypes())
            if (type.IsDefined(typeof(StoredTypeAttribute), inherit: false)) Add(NameOf(type)!, type);
    }

    private static void Add(string name, Type type)
    {
        if (!ByName.TryAdd(name, type))
            throw new InvalidOperationException($"Files cannot tell {type} from {ByName[name]}: both are called '{name}'.");
    }
}
