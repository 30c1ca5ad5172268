using Zelk.UI;

namespace Zelk.Tests.Menus;

/// <summary>Somebody who has one kind of device, and uses menus with nothing else.</summary>
public abstract class MenuPlayer(MenuStage stage)
{
    public enum Device { Keyboard, Gamepad, Mouse, Touch }

    protected MenuStage Stage { get; } = stage;

    public static MenuPlayer With(Device device, MenuStage stage) => device switch
    {
        Device.Keyboard => new Keys(stage),
        Device.Gamepad => new Pad(stage),
        Device.Mouse => new Pointer(stage),
        _ => new Finger(stage),
    };

    /// <summary>Goes to a button and presses it.</summary>
    public abstract void Use(ZelkMenu menu, string button);

    public abstract void Back(ZelkMenu menu);

    public abstract void ScrollDown(RectTransform list);

    internal static SceneObject Find(ZelkMenu menu, string name)
    {
        var all = new List<ZuNavigable>();
        menu.SceneObject.GetAllInDescendants(all);
        return all.Find(navigable => navigable.Name == name)!.SceneObject;
    }

    internal static Vector2 PlaceOf(SceneObject o) => ScreenSpace.FromWorld(
        UIUtils.GetRootCanvas(o.Transform)!.EventCamera, o.RectTransform!.GetWorldRect().position);

    private abstract class Stepping(MenuStage stage) : MenuPlayer(stage)
    {
        public override void Use(ZelkMenu menu, string button)
        {
            var target = Find(menu, button);
            for (var i = 0; i < 10 && MenuStage.Selected != target; i++)
            {
                AssertFocus();
                var way = PlaceOf(target) - PlaceOf(MenuStage.Selected!);
                Step(MathF.Abs(way.X) > 250f ? way.X > 0f ? MoveDirection.Right : MoveDirection.Left
                    : way.Y > 0f ? MoveDirection.Up : MoveDirection.Down);
            }
            Assert.Equal(button, MenuStage.Selected?.Name);
            Submit();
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
            Assert.True(MenuStage.Selected?.Get<ZuNavigable>().IsNavigable(), $"The focus is on {MenuStage.Selected}.");
    }

    private sealed class Keys(MenuStage stage) : Stepping(stage)
    {
        protected override void Step(MoveDirection direction) => Type(direction switch
        {
            MoveDirection.Left => KeyCode.LeftArrow,
            MoveDirection.Right => KeyCode.RightArrow,
            MoveDirection.Up => KeyCode.UpArrow,
            _ => KeyCode.DownArrow,
        });

        protected override void Submit() => Type(KeyCode.Return);

        protected override void Cancel() => Type(KeyCode.Escape);

        private void Type(KeyCode key)
        {
            Stage.Input.Press(key);
            Stage.Host.Step();
            Stage.Input.Release(key);
            Stage.Host.Step(2);
        }
    }

    private sealed class Pad(MenuStage stage) : Stepping(stage)
    {
        private readonly Gamepad _pad = stage.Input.PlugInGamepad();

        protected override void Step(MoveDirection direction)
        {
            _pad.LeftStick.Report(direction.ToVector());
            Stage.Host.Step(2);
            _pad.LeftStick.Report(Vector2.Zero);
            Stage.Host.Step(2);
        }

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

    private sealed class Pointer(MenuStage stage) : MenuPlayer(stage)
    {
        public override void Use(ZelkMenu menu, string button)
        {
            Move(PlaceOf(Find(menu, button)));
            Stage.Host.Mouse.Buttons[0].Press();
            Stage.Host.Step(2);
            Stage.Host.Mouse.Buttons[0].Release();
            Stage.Host.Step(2);
            Stage.Settle();
        }

        public override void Back(ZelkMenu menu) => Use(menu, "Back");

        public override void ScrollDown(RectTransform list)
        {
            Move(PlaceOf(list.SceneObject));
            for (var i = 0; i < 5; i++)
            {
                Stage.Host.Mouse.Wheel.Report(new Vector2(0f, -1f));
                Stage.Host.Step(3);
            }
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

    private sealed class Finger(MenuStage stage) : MenuPlayer(stage)
    {
        private int _touches;

        public override void Use(ZelkMenu menu, string button)
        {
            var place = PlaceOf(Find(menu, button));
            Stage.Host.TouchScreen.Begin(++_touches, place);
            Stage.Host.Step(2);
            Stage.Host.TouchScreen.End(_touches, place);
            Stage.Host.Step(2);
            Stage.Settle();
        }

        public override void Back(ZelkMenu menu) => Use(menu, "Back");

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
