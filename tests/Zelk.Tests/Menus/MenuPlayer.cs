/*
 * Lets a test say what a player wants from a menu and turns it into input of one device, frame by
 * frame. With picks the player. Keys and Pad share Stepping, which walks the selection towards a
 * control and submits, and differ just in how a step, a submit and a cancel are sent. Pointer and
 * Finger go straight to a control's place on the screen. Calls that stay in menus mostly end with
 * the stage's Settle, so the next call meets a screen at rest.
 */
using Zelk.Scenes;
using Zelk.States;
using Zelk.UI;

namespace Zelk.Tests.Menus;

/// <summary>Somebody who has one kind of device, and uses menus with nothing else.</summary>
public abstract class MenuPlayer(IMenuHost stage)
{
    public enum Device { Keyboard, Gamepad, Mouse, Touch }

    protected IMenuHost Stage { get; } = stage;

    private static SceneObject? Selected => EventSystem.Current?.SelectedObject;

    /// <summary>
    /// Any device but the first three gives a Finger. The stage must be running already, because
    /// making a Pad plugs in a gamepad and steps a frame.
    /// </summary>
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

    /// <summary>Opens the list of a setting's values, and takes the one after the present one.</summary>
    public abstract void PickNext(ZelkMenu menu, string setting);

    /// <summary>Goes to a list that runs through a frame, and moves it by one.</summary>
    public abstract void MoveList(ZelkMenu menu, string frame, bool isDown);

    public abstract void Back(ZelkMenu menu);

    /// <summary>In a play.</summary>
    public abstract void Pause();

    public abstract void ScrollDown(RectTransform list);

    /// <summary>Presses a control at one of the places on it.</summary>
    /// <param name="steps">From where the player is on it now.</param>
    /// <param name="place">The same place as a share of its width.</param>
    public abstract void PressAt(ZelkMenu menu, string control, int steps, float place, int frames);

    /// <summary>In a practice. A mouse alone has no button for it.</summary>
    public virtual void JumpToNextPart() => throw new NotSupportedException();

    /// <summary>Changes the value of a setting.</summary>
    public abstract void Set(ZelkMenu menu, string option, int steps);

    /// <summary>What is new is explained once, soon after the screen has come.</summary>
    public void Agree(WholeGame game)
    {
        // Counts frames without a question, and ends once about 180 have passed in a row. Each
        // answer sets the count back, so a second question that follows the first is answered too.
        for (var calm = 0; calm < 180; calm++)
        {
            game.Host.Step();
            if (!ModalMessageDialog.Instance!.IsActive) continue;
            game.Settle();
            Use(ModalMessageDialog.Instance, "Affirmative");
            calm = 0;
        }
        game.Settle();
    }

    /// <summary>
    /// Looks first for a control of that name that can be navigated to now, then for any of that
    /// name. If there is neither, it throws, so a misspelt name shows at once.
    /// </summary>
    internal static SceneObject Find(ZelkMenu menu, string name)
    {
        var all = new List<ZuNavigable>();
        menu.SceneObject.GetAllInDescendants(all);
        // A tab that is not open leads only from its row to steps, but a pointer has no row.
        return (all.Find(navigable => navigable.Name == name && navigable.IsNavigable()) ?? all.Find(navigable => navigable.Name == name))!.SceneObject;
    }

    /// <summary>
    /// Goes through the event camera of the control's root canvas, so the result can be compared
    /// with mouse and touch positions. PressAt takes it for the middle of the control.
    /// </summary>
    internal static Vector2 PlaceOf(SceneObject o) => ScreenSpace.FromWorld(
        UIUtils.GetRootCanvas(o.Transform)!.EventCamera, o.RectTransform!.GetWorldRect().position);

    private abstract class Stepping(IMenuHost stage) : MenuPlayer(stage)
    {
        public override void Use(ZelkMenu menu, string button, bool staysInMenus = true)
        {
            GoTo(menu, button);
            Submit();
            // Settle waits for a menu that has the input. A button that leads into a play brings
            // none, so the caller says so and goes on waiting in its own way.
            if (!staysInMenus) return;
            Stage.Settle();
            AssertFocus();
        }

        /// <summary>
        /// Keys and sticks cannot aim, so the place is ignored and the steps lead there instead.
        /// The frames say how long submit is held.
        /// </summary>
        public override void PressAt(ZelkMenu menu, string control, int steps, float place, int frames)
        {
            GoTo(menu, control);
            StepAside(steps);
            HoldSubmit(frames);
            Stage.Settle();
        }

        public override void Set(ZelkMenu menu, string option, int steps)
        {
            GoTo(menu, option);
            StepAside(steps);
        }

        /// <summary>
        /// The sign gives the side and the size gives the count: -2 is two steps to the left, and 0
        /// does nothing.
        /// </summary>
        private void StepAside(int steps)
        {
            for (var i = 0; i < Math.Abs(steps); i++) Step(steps > 0 ? MoveDirection.Right : MoveDirection.Left);
        }

        /// <summary>
        /// Use has settled with the list open, so one step down moves from the present value to the
        /// next. The screen is not settled after the submit.
        /// </summary>
        public override void PickNext(ZelkMenu menu, string setting)
        {
            Use(menu, setting);
            Step(MoveDirection.Down);
            Submit();
        }

        public override void MoveList(ZelkMenu menu, string frame, bool isDown)
        {
            GoTo(menu, frame);
            Step(isDown ? MoveDirection.Down : MoveDirection.Up);
        }

        /// <summary>
        /// Walks by sight: at each turn it compares where the selection is with where the target
        /// is, and takes one step in the more promising direction. It knows nothing of how the
        /// controls are linked, so a layout with detours can defeat it.
        /// </summary>
        private void GoTo(ZelkMenu menu, string button)
        {
            var target = Find(menu, button);
            // The first step only shows where one is.
            if (Selected == null) Step(MoveDirection.Up);
            // Thirty steps bound the walk. If the target is not reached by then, the assertion at
            // the end names the control where it got stuck.
            for (var i = 0; i < 30 && Selected != target; i++)
            {
                AssertFocus();
                var way = PlaceOf(target) - PlaceOf(Selected!);
                // Steps to the sides change a setting.
                var isSetting = Selected!.Get<ZuNavigableOptionMultiChoice>() != null;
                // Kept to notice afterwards whether a step to the side has moved the selection at
                // all.
                var from = Selected;
                var (across, along) = (way.X > 0f ? MoveDirection.Right : MoveDirection.Left, way.Y > 0f ? MoveDirection.Up : MoveDirection.Down);
                // Goes sideways if the target is far off to the side or nearly level. A way of
                // (300, -80) leads right, (100, -80) leads down, and (100, -5) leads right again.
                // From a setting it goes up or down in each case.
                var isAcross = !isSetting && (MathF.Abs(way.X) > 250f || MathF.Abs(way.Y) < 10f);
                Step(isAcross ? across : along);
                // Without this, a side that leads nowhere would be tried again until the steps run
                // out.
                if (isAcross && Selected == from) Step(along);
            }
            Assert.Equal(button, Selected?.Name);
        }

        public override void Back(ZelkMenu menu)
        {
            Cancel();
            Stage.Settle();
            AssertFocus();
        }

        /// <summary>
        /// The list itself is not looked at: the steps go to whatever is selected, so the focus has
        /// to be in the list already.
        /// </summary>
        public override void ScrollDown(RectTransform list)
        {
            for (var i = 0; i < 5; i++) Step(MoveDirection.Down);
        }

        protected abstract void Step(MoveDirection direction);

        protected abstract void HoldSubmit(int frames);

        private void Submit() => HoldSubmit(2);

        protected abstract void Cancel();

        /// <summary>
        /// Passes while no menu has the input, as in a play or a change of screens. Otherwise
        /// something must be selected, and it must be possible to navigate to it.
        /// </summary>
        private static void AssertFocus() =>
            Assert.True(
                GameStateManager.Instance?.CurrentMenu is not { InputIsActive: true } || Selected?.Get<ZuNavigable>().IsNavigable() == true,
                $"The focus is on {Selected}.");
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

        public override void JumpToNextPart() => Type(KeyCode.PageDown);

        protected override void HoldSubmit(int frames) => Type(KeyCode.Return, frames);

        protected override void Cancel() => Type(KeyCode.Escape);

        /// <summary>
        /// The key stays up for three frames afterwards, so two calls in a row are two presses and
        /// not one long one.
        /// </summary>
        private void Type(KeyCode key, int frames = 2)
        {
            Stage.Host.Keyboard.Press(key);
            Stage.Host.Step(frames);
            Stage.Host.Keyboard.Release(key);
            Stage.Host.Step(3);
        }
    }

    private sealed class Pad(IMenuHost stage) : Stepping(stage)
    {
        /// <summary>
        /// Initialisers of fields run before the base constructor, when Stage is still null. That
        /// is why PlugIn is static and gets the constructor's parameter.
        /// </summary>
        private readonly Gamepad _pad = PlugIn(stage);

        protected override void Step(MoveDirection direction) => Tilt(_pad.LeftStick, direction.ToVector());

        /// <summary>
        /// Lets the stick go back to the middle and waits, so that each call is one step and not a
        /// direction held down.
        /// </summary>
        private void Tilt(StickControl stick, Vector2 way)
        {
            stick.Report(way);
            Stage.Host.Step(2);
            stick.Report(Vector2.Zero);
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

        public override void JumpToNextPart() => Tilt(_pad.Dpad, Vector2.UnitX);

        protected override void HoldSubmit(int frames) => Push(_pad.South, frames);

        protected override void Cancel() => Push(_pad.East);

        private void Push(ButtonControl button, int frames = 2)
        {
            button.Press();
            Stage.Host.Step(frames);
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

        /// <summary>
        /// The mouse stays where the setting was clicked. One notch of the wheel moves on to the
        /// next value, and a click in the same place takes it.
        /// </summary>
        public override void PickNext(ZelkMenu menu, string setting)
        {
            Use(menu, setting);
            Stage.Host.Mouse.Wheel.Report(new Vector2(0f, -1f));
            Stage.Host.Step(4);
            Click(0);
        }

        public override void MoveList(ZelkMenu menu, string frame, bool isDown)
        {
            Move(PlaceOf(Find(menu, frame)));
            Stage.Host.Mouse.Wheel.Report(new Vector2(0f, isDown ? -1f : 1f));
            Stage.Host.Step(3);
        }

        public override void Pause() => Click(2);

        public override void PressAt(ZelkMenu menu, string control, int steps, float place, int frames)
        {
            var rect = Find(menu, control).RectTransform!;
            var middle = PlaceOf(rect.SceneObject);
            // An empty box at the middle of the right edge shows where the control ends on the
            // screen, and twice its distance from the middle is the width. With the middle at 400
            // and the edge at 500 the width is 200, so a place of 0.75 is pressed at 450.
            var width = 2f * (PlaceOf(rect.Box("Edge", 0f, 0f, anchor: new Vector2(1f, 0.5f)).SceneObject).X - middle.X);
            Move(middle + new Vector2((place - 0.5f) * width, 0f));
            Click(0, frames);
            Stage.Settle();
        }

        /// <summary>
        /// Clicks the arrow on the side of the sign, once per step. The option must be a multiple
        /// choice, as other controls have no arrows to find.
        /// </summary>
        public override void Set(ZelkMenu menu, string option, int steps)
        {
            var control = Find(menu, option).Get<ZuNavigableOptionMultiChoice>()!;
            Move(PlaceOf((steps > 0 ? control.RightArrowGraphic : control.LeftArrowGraphic)!.SceneObject));
            for (var i = 0; i < Math.Abs(steps); i++) Click(0);
        }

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

        private void Click(int button, int frames = 2)
        {
            Stage.Host.Mouse.Buttons[button].Press();
            Stage.Host.Step(frames);
            Stage.Host.Mouse.Buttons[button].Release();
            Stage.Host.Step(2);
        }

        /// <summary>
        /// Travels in six frames, so that the menu sees a movement and not a jump. Each share is
        /// taken of the way that is left: from 0 to 600 it passes about 100, 267, 433, 544 and 591.
        /// The last share is 1, so it ends exactly on the place.
        /// </summary>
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
        /// <summary>
        /// The number of the latest touch. It is raised before each Begin, so every touch has its
        /// own, and Move and End must use the same one.
        /// </summary>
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

        /// <summary>
        /// A finger can use buttons, go back and scroll here. A test that asks for more fails with
        /// this exception instead of passing without having done anything.
        /// </summary>
        public override void PickNext(ZelkMenu menu, string setting) => throw new NotSupportedException();

        public override void MoveList(ZelkMenu menu, string frame, bool isDown) => throw new NotSupportedException();

        public override void Pause() => throw new NotSupportedException();

        public override void PressAt(ZelkMenu menu, string control, int steps, float place, int frames) => throw new NotSupportedException();

        public override void Set(ZelkMenu menu, string option, int steps) => throw new NotSupportedException();

        /// <summary>
        /// Drags upwards by 20 times 12, which is 240, and the list follows the finger. It may
        /// still glide after the touch has ended, so whoever reads its position must wait for it to
        /// rest.
        /// </summary>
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
