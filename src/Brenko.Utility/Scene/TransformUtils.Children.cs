/*
 * Looks up direct children, answering 0 or null where the transform is not alive.
 */
namespace Brenko.Utility;

public static partial class TransformUtils
{
    public static int GetChildCountOrZero(this Transform? transform) => transform.Alive()?.ChildCount ?? 0;

    /// <summary>
    /// As an unsigned number -1 becomes 4294967295, so one comparison rejects negative and too
    /// large indices alike. A parent that is not alive counts 0 children, which rejects every
    /// index.
    /// </summary>
    public static Transform? GetChildOrNull(this Transform? parent, int childIndex) =>
        (uint)childIndex < (uint)parent.GetChildCountOrZero() ? parent!.GetChild(childIndex) : null;

    public static Transform? FindDirectChild(this Transform? transform, string name) =>
        transform.Alive()?.FindChild(name);
}
