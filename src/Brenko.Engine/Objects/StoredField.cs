using System.Collections.Concurrent;
using System.Reflection;

namespace Brenko.Engine;

/// <summary>
/// One stored member of a type. The list of them, base class first and then in order of declaration, is what copying,
/// saving and content all follow.
/// </summary>
public sealed class StoredField
{
    private const BindingFlags Declared =
        BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private static readonly ConcurrentDictionary<Type, StoredField[]> Known = new();

    private StoredField(FieldInfo field) => Field = field;

    public FieldInfo Field { get; }

    /// <summary>The name in files.</summary>
    public string Name => InFiles.Name;

    public string? FormerName => InFiles.FormerName;

    public Type Type => Field.FieldType;

    /// <summary>What its values look like in files.</summary>
    internal StoredShape Shape => InFiles.Shape;

    /// <summary>Most types are only copied, and finding this takes far longer.</summary>
    private FileForm InFiles => field ??= new FileForm(Field);

    public static StoredField[] Of(Type type) => Known.GetOrAdd(type, Find);

    private static StoredField[] Find(Type type)
    {
        var levels = new Stack<Type>();
        for (var t = type; t is not null && t != typeof(object) && t != typeof(ValueType); t = t.BaseType) levels.Push(t);
        return levels
            .SelectMany(t => t.GetFields(Declared).OrderBy(f => f.MetadataToken))
            .Where(IsStored)
            .Select(f => new StoredField(f))
            .ToArray();
    }

    internal static bool IsStored(FieldInfo f) =>
        !f.IsInitOnly && (f.IsPublic ? !f.IsDefined(typeof(NotStoredAttribute)) : f.IsDefined(typeof(StoredAttribute)));

    private sealed class FileForm
    {
        public readonly string Name;
        public readonly string? FormerName;
        public readonly StoredShape Shape;

        public FileForm(FieldInfo field)
        {
            var mark = field.GetCustomAttribute<StoredAttribute>();
            Name = mark?.Name ?? NameInFiles(field);
            FormerName = mark?.FormerName;
            Shape = StoredShape.Of(field);
        }

        // Vectors come from the class library, which writes the names of their parts in capitals.
        private static string NameInFiles(FieldInfo field) =>
            field.DeclaringType!.Namespace == "System.Numerics" ? field.Name.ToLowerInvariant() : field.Name;
    }
}
