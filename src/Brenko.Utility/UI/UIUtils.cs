using System.Diagnostics.CodeAnalysis;

namespace Brenko.Utility;

/// <summary>Selection, clicks and sizes of the interface, and arithmetic over the vertices of its graphics.</summary>
public static partial class UIUtils
{
    /// <summary>The selected object of the event system in use; there may be neither.</summary>
    public static SceneObject? SelectedObject
    {
        get => EventSystem.Current?.SelectedObject;
        set => EventSystem.Current?.SetSelectedObject(value);
    }

    public static bool TryGetSelectedComponent<T>([NotNullWhen(true)] out T? outValue) where T : class =>
        SelectedObject.TryGetComponentOrNull(out outValue);

    public static bool TryGetSelectedTransform([NotNullWhen(true)] out RectTransform? rect) =>
        TryGetSelectedComponent(out rect);

    /// <summary>True for the selected object itself too.</summary>
    public static bool IsParentOfSelectedSceneObject(this Transform? transform) =>
        transform.IsAlive() && TryGetSelectedTransform(out var selected) && selected.IsChildOf(transform);

    public static bool IsSelectedSceneObject(this Component? component) =>
        component.IsAlive() && SelectedObject == component.SceneObject;

    public static void RegisterOnClick(this Button? button, Action callback) => button.Alive()?.Clicked.Add(callback);

    /// <param name="axis">0 for the width, 1 for the height; anything else gives 0.</param>
    public static float GetPreferredSize(this LayoutElement? layoutElement, int axis) => axis switch
    {
        0 => layoutElement.Alive()?.PreferredWidth ?? 0f,
        1 => layoutElement.Alive()?.PreferredHeight ?? 0f,
        _ => 0f,
    };

    /// <inheritdoc cref="GetPreferredSize"/>
    public static void SetPreferredSize(this LayoutElement? layoutElement, int axis, float size)
    {
        if (!layoutElement.IsAlive())
            return;
        if (axis == 0)
            layoutElement.PreferredWidth = size;
        else if (axis == 1)
            layoutElement.PreferredHeight = size;
    }
}
