using Zelk.UI;

namespace Zelk.Tests.Editor;

/// <summary>Somebody who edits with mouse and keyboard.</summary>
internal sealed class EditorHand(TestHost host)
{
    /// <param name="share">Where on it, from left to right.</param>
    public void Click(Component? control, float share = 0.5f)
    {
        MoveTo(PlaceOn(control!, share));
        Press(true);
        Press(false);
    }

    /// <summary>As short as a touchpad's, or as slow as the frames may be.</summary>
    public void ClickWithinFrame(Component? control)
    {
        MoveTo(PlaceOn(control!, 0.5f));
        host.Mouse.Buttons[0].Press();
        host.Mouse.Buttons[0].Release();
        host.Step(3);
    }

    /// <param name="way">In pixels.</param>
    public void Drag(Component? control, float way, float share = 0.5f)
    {
        MoveTo(PlaceOn(control!, share));
        Press(true);
        MoveTo(host.Mouse.Position + new Vector2(way, 0f));
        Press(false);
    }

    /// <summary>In place of what stands in the field.</summary>
    public void Write(ZuInputField? field, string text)
    {
        Click(field);
        field!.textField!.SelectAll();
        host.Keyboard.Type(text);
        host.Step(2);
        Tap(KeyCode.Return);
    }

    /// <summary>A click on the field, and one on the name in the list.</summary>
    public void Pick(CombinedTextInputDropdown picker, string name)
    {
        Click(picker.fileTextField);
        var items = new List<DropdownItem>();
        picker.SceneObject.GetAllInDescendants(items);
        Click(items.Find(item => item.text!.Text == name));
    }

    public void Tap(KeyCode key, KeyCode modifier = KeyCode.None)
    {
        if (modifier != KeyCode.None) host.Keyboard.Press(modifier);
        host.Step();
        host.Keyboard.Press(key);
        host.Step(2);
        host.Keyboard.Release(key);
        if (modifier != KeyCode.None) host.Keyboard.Release(modifier);
        host.Step(6);
    }

    private static Vector2 PlaceOn(Component control, float share)
    {
        var area = ((RectTransform)control.Transform).RectTransformToScreenSpace();
        return area.Min + area.Size * new Vector2(share, 0.5f);
    }

    private void MoveTo(Vector2 place)
    {
        var from = host.Mouse.Position;
        for (var i = 1; i <= 8; i++)
        {
            var next = Vector2.Lerp(from, place, i / 8f);
            host.Mouse.Report(next, next - host.Mouse.Position);
            host.Step();
        }
    }

    private void Press(bool down)
    {
        if (down) host.Mouse.Buttons[0].Press();
        else host.Mouse.Buttons[0].Release();
        host.Step(3);
    }
}
