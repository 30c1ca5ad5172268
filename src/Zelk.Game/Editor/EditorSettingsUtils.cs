using System.Diagnostics.CodeAnalysis;

namespace Zelk.Editor;

public static class EditorSettingsUtils
{
    /// <summary>A copy of a template; none of a missing one.</summary>
    [return: NotNullIfNotNull(nameof(template))]
    public static SceneObject? WrappedInstantiateAsTemplate(SceneObject? template, Transform? parent = null) =>
        template.IsAlive() ? SceneObject.Instantiate(template, parent) : null;
}
