using System.Reflection;

namespace Brenko.Utility;

public static partial class InternalAccess
{
    /// <summary>Says on which object the members of an access class are read.</summary>
    public interface IObjectContext
    {
        object? CurrentObject { get; }
    }

    /// <summary>
    /// Its public fields are handles, each for the member of the target that has the same name. A handle without such a member
    /// stays null.
    /// </summary>
    public abstract class AccessType : IObjectContext
    {
        protected AccessType() => SetFields(doStatics: false);

        public object? CurrentObject { get; set; }

        /// <summary>Where the target is looked for by its name.</summary>
        public abstract Assembly? LookInAssembly { get; }

        public virtual Type? ActualType => GetTypeFromName(GetAccessActualTypeName(GetType()), LookInAssembly);

        /// <summary>There is an object to read.</summary>
        public static implicit operator bool(AccessType? access) => access?.CurrentObject != null;

        public void SetStaticFields() => SetFields(doStatics: true);

        private void SetFields(bool doStatics)
        {
            if (ActualType is not { } target) return;
            var kind = doStatics ? BindingFlags.Static | BindingFlags.FlattenHierarchy : BindingFlags.Instance;
            foreach (var field in GetType().GetFields(BindingFlags.Public | kind))
            {
                if (!field.FieldType.IsAssignableTo(typeof(ReflectionMember)) || field.FieldType.GetConstructor(Type.EmptyTypes) == null) continue;
                var name = field.GetCustomAttribute<ReferenceMemberNameAttribute>()?.copyFrom ?? field.Name;
                if (target.GetMember(name, BindingFlags.Public | BindingFlags.NonPublic | kind).GetFirstElementOrDefault() is not { } member) continue;
                var handle = (ReflectionMember)Activator.CreateInstance(field.FieldType)!;
                handle.Assign(member, doStatics ? null : this);
                field.SetValue(doStatics ? null : this, handle);
            }
        }
    }

    /// <summary>For a target that can be named here.</summary>
    public abstract class AccessType<T> : AccessType
    {
        public override Assembly? LookInAssembly => null;

        public override Type ActualType => typeof(T);
    }

    /// <summary>For a class of which there are no objects.</summary>
    public abstract class StaticAccessType : AccessType
    {
        public override Assembly? LookInAssembly => null;

        public override Type ActualType => StaticType;

        public abstract Type StaticType { get; }
    }
}
