using Zelk.States;
using Zelk.UI;

namespace Zelk.Tests.Menus;

/// <summary>Somebody who has one kind of device, and uses menus with nothing else.</summary>
public abstract class MenuPlayer(IMenuHost stage)
{
    public enum Device { Keyboard, Gamepad, Mouse, Touch }

    protected IMenuHost Stage { get; } = stage;

    private static SceneObject? Selected => EventSystem.Current?.SelectedObject;

    public static MenuPlayer With(Device device, IMenuHost stage) => device switch
    {
        Device.Keyboard => new Keys(stage),
        Device.Gamepad => new Pad(stage),
        Device.Mouse => new Pointer(stage),
        _ => new Finger(stage),
    };

    /// <summary>Goes to a button and presses it.</summary>
    /// <param name="staysInMenus">The menu has the input afterwards, or another one.</param>
    public abstract void Use(ZelkMenu menu, string button, bool staysInMenus = true);

    public abstract void Back(ZelkMenu menu);

    /// <summary>In a play.</summary>
    public abstract void Pause();

    public abstract void ScrollDown(RectTransform list);

    internal static SceneObject Find(ZelkMenu menu, string name)
    {
        var all = new List<ZuNavigable>();
        menu.SceneObject.GetAllInDescendants(all);
        // A tab that is not open leads only from its row to steps, but a pointer has no row.
        return (all.Find(navigable => navigable.Name == name && navigable.IsNavigable()) ?? all.Find(navigable => navigable.Name == name))!.SceneObject;
    }

    internal static Vector2 PlaceOf(SceneObject o) => ScreenSpace.FromWorld(
        UIUtils.GetRootCanvas(o.Transform)!.EventCamera, o.RectTransform!.GetWorldRect().position);

    private abstract class Stepping(IMenuHost stage) : MenuPlayer(stage)
    {
        public override void Use(ZelkMenu menu, string button, bool staysInMenus = true)
        {
            var target = Find(menu, button);
            // The first step only shows where one is.
            if (Selected == null) Step(MoveDirection.Up);
            for (var i = 0; i < 10 && Selected != target; i++)
            {
                AssertFocus();
                var way = PlaceOf(target) - PlaceOf(Selected!);
                // Steps to the sides change a setting.
                var isSetting = Selected!.Get<ZuNavigableOptionMultiChoice>() != null;
                Step(!isSetting && MathF.Abs(way.X) > 250f ? way.X > 0f ? MoveDirection.Right : MoveDirection.Left
                    : way.Y > 0f ? MoveDirection.Up : MoveDirection.Down);
            }
            Assert.Equal(button, Selected?.Name);
            Submit();
            if (!staysInMenus) return;
            Stage.Settle();
            AssertFocus();
        }

        public override void Back(ZelkMenu menu)
        {
            Cancel();
            Stage.Settle();
            AssertFocus();
        }

        public override void ScrollDown(RectTransform list)
        {
            for (var i = 0; i < 5; i++) Step(MoveDirection.Down);
        }

        protected abstract void Step(MoveDirection direction);

        protected abstract void Submit();

        protected abstract void Cancel();

        private static void AssertFocus() =>
            Assert.True(GameStateManager.Instance?.CurrentMenu is not { InputIsActive: true } || Selected?.Get<ZuNavigable>().IsNavigable() == true, $"The focus is on {Selected}.");
    }

    private sealed class Keys(IMenuHost stage) : Stepping(stage)
    {
        protected override void Step(MoveDirection direction) => Type(direction switch
        {
            MoveDirection.Left => KeyCode.LeftArrow,
            MoveDirection.Right => KeyCode.RightArrow,
            MoveDirection.Up => KeyCode.UpArrow,
            _ => KeyCode.DownArrow,
        });

        public override void Pause() => Type(KeyCode.Escape);

        protected override void Submit() => Type(KeyCode.Return);

        protected override void Cancel() => Type(KeyCode.Escape);

        private void Type(KeyCode key)
        {
            Stage.Host.Keyboard.Press(key);
            Stage.Host.Step(2);
            Stage.Host.Keyboard.Release(key);
            Stage.Host.Step(3);
        }
    }

    private sealed class Pad(IMenuHost stage) : Stepping(stage)
    {
        private readonly Gamepad _pad = PlugIn(stage);

        protected override void Step(MoveDirection direction)
        {
            _pad.LeftStick.Report(direction.ToVector());
            Stage.Host.Step(2);
            _pad.LeftStick.Report(Vector2.Zero);
            Stage.Host.Step(2);
        }

        private static Gamepad PlugIn(IMenuHost stage)
        {
            var pad = new Gamepad();
            InputDevices.Add(pad);
            stage.Host.Step();
            return pad;
        }

        public override void Pause() => Push(_pad.Start);

        protected override void Submit() => Push(_pad.South);

        protected override void Cancel() => Push(_pad.East);

        private void Push(ButtonControl button)
        {
            button.Press();
            Stage.Host.Step(2);
            button.Release();
            Stage.Host.Step(2);
        }
    }

    private sealed class Pointer(IMenuHost stage) : MenuPlayer(stage)
    {
        public override void Use(ZelkMenu menu, string button, bool staysInMenus = true)
        {
            Move(PlaceOf(Find(menu, button)));
            Click(0);
            if (staysInMenus) Stage.Settle();
        }

        public override void Pause() => Click(2);

        public override void Back(ZelkMenu menu) => Use(menu, "BackButton");

        public override void ScrollDown(RectTransform list)
        {
            Move(PlaceOf(list.SceneObject));
            for (var i = 0; i < 5; i++)
            {
                Stage.Host.Mouse.Wheel.Report(new Vector2(0f, -1f));
                Stage.Host.Step(3);
            }
        }

        private void Click(int button)
        {
            Stage.Host.Mouse.Buttons[button].Press();
            Stage.Host.Step(2);
            Stage.Host.Mouse.Buttons[button].Release();
            Stage.Host.Step(2);
        }

        private void Move(Vector2 place)
        {
            for (var i = 1; i <= 6; i++)
            {
                var next = Vector2.Lerp(Stage.Host.Mouse.Position, place, i / 6f);
                Stage.Host.Mouse.Report(next, next - Stage.Host.Mouse.Position);
                Stage.Host.Step();
            }
        }
    }

    private sealed class Finger(IMenuHost stage) : MenuPlayer(stage)
    {
        private int _touches;

        public override void Use(ZelkMenu menu, string button, bool staysInMenus = true)
        {
            var place = PlaceOf(Find(menu, button));
            Stage.Host.TouchScreen.Begin(++_touches, place);
            Stage.Host.Step(2);
            Stage.Host.TouchScreen.End(_touches, place);
            Stage.Host.Step(2);
            if (staysInMenus) Stage.Settle();
        }

        public override void Back(ZelkMenu menu) => Use(menu, "BackButton");

        public override void Pause() => throw new NotSupportedException();

        public override void ScrollDown(RectTransform list)
        {
            var place = PlaceOf(list.SceneObject);
            Stage.Host.TouchScreen.Begin(++_touches, place);
            for (var i = 0; i < 20; i++)
            {
                Stage.Host.Step();
                Stage.Host.TouchScreen.Move(_touches, place += new Vector2(0f, 12f));
            }
            Stage.Host.Step();
            Stage.Host.TouchScreen.End(_touches, place);
            Stage.Host.Step();
        }
    }
}
