using System.Reflection;

namespace Brenko.Utility;

public static partial class InternalAccess
{
    /// <summary>A member of another class, on the object that its access class speaks of.</summary>
    public class ReflectionMember
    {
        private bool isAssigned, isStatic;
        private IObjectContext? objectContext;

        internal MemberInfo? MemberInfo { get; private set; }

        protected bool HasObject => objectContext?.CurrentObject != null;

        /// <returns>False without one. A static member needs none, and gets null.</returns>
        public bool TryGetObject(out object? obj)
        {
            AssignStatics();
            obj = isAssigned && !isStatic ? objectContext?.CurrentObject : null;
            return isAssigned && (isStatic || obj != null);
        }

        public bool TryGetValue(out object? value)
        {
            value = null;
            if (!TryGetObject(out var obj) || MemberInfo is not (PropertyInfo or FieldInfo)) return false;
            value = MemberInfo is PropertyInfo property ? property.GetValue(obj) : ((FieldInfo)MemberInfo).GetValue(obj);
            return true;
        }

        /// <summary>Writes nothing where the value is the same.</summary>
        public bool TrySetValue(object? value)
        {
            if (!TryGetValue(out var current)) return false;
            if (Equals(current, value)) return true;
            TryGetObject(out var obj);
            if (MemberInfo is PropertyInfo property) property.SetValue(obj, value);
            else ((FieldInfo)MemberInfo!).SetValue(obj, value);
            return true;
        }

        internal void Assign(MemberInfo member, IObjectContext? context) =>
            (MemberInfo, objectContext, isStatic, isAssigned) = (member, context, context == null, true);
    }

    /// <summary>A field or a property.</summary>
    public sealed class ReflectionValue<T> : ReflectionMember
    {
        public static implicit operator T?(ReflectionValue<T>? handle) => handle.GetValue();
    }

    public sealed class ReflectionMethod : ReflectionMember;

    /// <summary>A value whose own members are reached through another access class.</summary>
    public sealed class ReflectionAccessedValue<TAccess> : ReflectionMember where TAccess : AccessType, new()
    {
        private TAccess? _access;

        public TAccess Access
        {
            get
            {
                _access ??= new TAccess();
                TryGetValue(out var value);
                _access.CurrentObject = value;
                return _access;
            }
        }

        public static implicit operator bool(ReflectionAccessedValue<TAccess>? handle) => handle is { HasObject: true };
    }

    /// <summary>The member is called otherwise than the field that is its handle.</summary>
    [AttributeUsage(AttributeTargets.Field)]
    public sealed class ReferenceMemberNameAttribute(string copyFrom) : Attribute
    {
        public readonly string copyFrom = copyFrom;
    }
}
