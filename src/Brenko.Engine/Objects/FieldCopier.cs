using System.Collections.Concurrent;
using System.Linq.Expressions;
using System.Reflection;

namespace Brenko.Engine;

/// <summary>
/// Copies the stored fields of one type. The first copies go through reflection; a type that is copied more often gets
/// code of its own. Making that takes longer than many copies, so a job does it and nobody waits for it.
/// </summary>
internal sealed class FieldCopier
{
    private const int CopiesBeforeCompiling = 8;

    private static readonly ConcurrentDictionary<Type, FieldCopier> Known = new();
    private static readonly MethodInfo CopyValue = typeof(ObjectCopier).GetMethod(nameof(ObjectCopier.Copy))!;

    private readonly Type _type;
    private readonly StoredField[] _fields;
    private Action<object, object, ObjectCopier>? _compiled;
    private int _copies;

    private FieldCopier(Type type)
    {
        _type = type;
        _fields = StoredField.Of(type);
    }

    public static FieldCopier Of(Type type) => Known.GetOrAdd(type, static t => new FieldCopier(t));

    public void Copy(object from, object to, ObjectCopier copier)
    {
        if (Volatile.Read(ref _compiled) is { } compiled)
        {
            compiled(from, to, copier);
            return;
        }
        foreach (var field in _fields) field.Field.SetValue(to, copier.Copy(field.Field.GetValue(from)));
        if (++_copies == CopiesBeforeCompiling) Task.Run(() => Volatile.Write(ref _compiled, Compile()));
    }

    /// <summary>to.a = from.a; to.b = (B)copier.Copy(from.b); and so on.</summary>
    private Action<object, object, ObjectCopier> Compile()
    {
        var (from, to) = (Expression.Parameter(typeof(object)), Expression.Parameter(typeof(object)));
        var copier = Expression.Parameter(typeof(ObjectCopier));
        var steps = new List<Expression>();
        foreach (var field in _fields)
        {
            var value = Expression.Field(Typed(from), field.Field);
            steps.Add(Expression.Assign(Expression.Field(Typed(to), field.Field), IsItsOwnCopy(field.Type)
                ? value
                : Expression.Convert(Expression.Call(copier, CopyValue, Expression.Convert(value, typeof(object))), field.Type)));
        }
        steps.Add(Expression.Empty());
        return Expression.Lambda<Action<object, object, ObjectCopier>>(Expression.Block(steps), from, to, copier).Compile();
    }

    // Unboxing leads into the box itself, so that assigning to its fields changes it.
    private Expression Typed(Expression o) =>
        _type.IsValueType ? Expression.Unbox(o, _type) : Expression.Convert(o, _type);

    private static bool IsItsOwnCopy(Type type) => type == typeof(string) || ObjectCopier.IsPlain(type);
}
