using Zelk.Input;
using Zelk.UI;

namespace Zelk.Scenes;

/// <summary>Brings keys to a field of text once a hand has pointed at it, and keeps them within the menu.</summary>
internal sealed class HeadsetKeys : Behaviour
{
    private const float Gap = 8f;

    [NotStored] private RectTransform? _keys;
    [NotStored] private bool _isTyping;

    protected override void OnUpdate()
    {
        var field = SceneObject.Get<ZuNavigableInputField>()!;
        if (!Utils.UpdateValue(ref _isTyping, field.IsFocused && InputMapping.LastControllerInput is IXRGameController) || !_isTyping) return;
        _keys ??= HeadsetKeyboard.MakeFor(field);
        Place(_keys, (RectTransform)Transform);
    }

    /// <summary>Below the field, or above it where the menu ends.</summary>
    private static void Place(RectTransform keys, RectTransform field)
    {
        var menu = UIUtils.GetRootCanvas(field)!.RectTransform;
        var scale = field.WorldScale.X / menu.WorldScale.X;
        var middle = menu.PointToLocal(field.GetWorldRect().position);
        var (half, room) = (keys.Rect.Size * 0.5f * scale, menu.Rect);
        var away = (field.Rect.height * 0.5f + Gap) * scale + half.Y;
        var up = middle.Y - away - half.Y < room.yMin ? away : -away;
        var x = middle.X.Clamp(room.xMin + half.X, MathF.Max(room.xMin + half.X, room.xMax - half.X));
        keys.AnchoredPosition = new Vector2(x - middle.X, up) / scale;
    }
}
