using System.Collections;
using System.Reflection;

namespace Brenko.Engine;

/// <summary>What the values of a stored member look like in files, found out once from how the member is declared.</summary>
internal sealed class StoredShape
{
    public enum Kind
    {
        /// <summary>Never in files: listeners, dictionaries, types.</summary>
        None,
        Truth,
        Number,
        Text,
        List,

        /// <summary>A reference to an engine object, which is stored by itself.</summary>
        Link,

        /// <summary>An object or a structure, member by member.</summary>
        Members,

        /// <summary>The same, and the name of its type with it, because the member may hold several.</summary>
        Named,
    }

    private StoredShape(Type type, bool canBeNull, StoredShape? element)
    {
        CanBeNull = canBeNull;
        Type = Nullable.GetUnderlyingType(type) ?? type;
        Element = element;
        Is = Find(Type, element);
    }

    public Kind Is { get; }

    public Type Type { get; }

    /// <summary>Declared so that null is a value of its own. Anywhere else null never gets in.</summary>
    public bool CanBeNull { get; }

    /// <summary>Of lists and arrays.</summary>
    public StoredShape? Element { get; }

    public static StoredShape Of(FieldInfo field) => Of(new NullabilityInfoContext().Create(field));

    private static StoredShape Of(NullabilityInfo declared)
    {
        var element = declared.Type.IsArray ? declared.ElementType
            : IsList(declared.Type) ? declared.GenericTypeArguments[0]
            : null;
        return new StoredShape(
            declared.Type, declared.ReadState == NullabilityState.Nullable, element is null ? null : Of(element));
    }

    private static bool IsList(Type type) => type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>);

    private static Kind Find(Type type, StoredShape? element)
    {
        if (element is not null) return element.Is == Kind.None || type is { IsArray: true, IsSZArray: false } ? Kind.None : Kind.List;
        if (type == typeof(bool)) return Kind.Truth;
        if (type == typeof(string)) return Kind.Text;
        if (type.IsEnum || type.IsPrimitive) return type == typeof(nint) || type == typeof(nuint) ? Kind.None : Kind.Number;
        if (typeof(EngineObject).IsAssignableFrom(type)) return Kind.Link;
        if (type.IsPointer || type == typeof(object) || typeof(Delegate).IsAssignableFrom(type)) return Kind.None;
        if (typeof(MemberInfo).IsAssignableFrom(type)) return Kind.None;
        if (typeof(IEnumerable).IsAssignableFrom(type) && type.Namespace!.StartsWith("System")) return Kind.None;
        return StoredTypes.MayBeSeveral(type) ? Kind.Named : Kind.Members;
    }
}
