/*
 * Checks what BaseGameController keeps and adds up for its keys, with a fake key and a fake
 * controller in place of hardware. FakeController reaches the protected AddKey through Bind, so a
 * test binds keys straight to a command and a set and then asks the public queries. No frame runs
 * in between: the answers come from IsPressed as it stands at that moment.
 */
namespace Zelk.Tests.Input;

public class GameControllerTests
{
    /// <summary>
    /// Derives its answers from IsPressed. Once that is true, the key counts as pressed this frame
    /// however often it is asked, with a value of 1 and a joystick of (1, 0).
    /// </summary>
    private sealed class FakeKey : IKey
    {
        public bool IsPressed { get; set; }
        public bool IsPressedThisFrame => IsPressed;
        public bool IsReleasedThisFrame => !IsPressed;
        public float Value => IsPressed ? 1f : 0f;

        public Vector2 GetJoystick() => new(Value, 0f);

        public Vector2 GetMouseDelta() => default;

        public Vector2 GetMouseAbsolute() => default;

        public string GetName() => "";
    }

    private sealed class FakeController : BaseGameController
    {
        protected override Type ParentServiceType => typeof(FakeController);

        public void Bind(ZelkCommands command, IKey key, ActionSets set) => AddKey(command, key, set);

        public override bool AddMapping(ISerializableControl control) => false;

        public override bool RemoveMapping(ZelkCommands command, IKey key) => false;

        public override bool ModifyMapping(ZelkCommands command, IKey key) => false;

        public override void ResetMappingsToDefaults() { }

        public override bool RebuildKeysIfNeeded() => false;

        protected override void SaveMapping() { }

        public override string GetTranslationKeyOrName() => "";

        public override GameControllerType GetControllerType() => GameControllerType.Null;

        public override bool IsPluggedIn() => true;

        public override void UpdateController() { }

        public override void GetAllInputThatWasUsed(List<ISerializableControl> unmappedInput, ZelkCommands command) { }
    }

    [Theory]
    [InlineData(ActionSets.None, true, true, true)]
    [InlineData(ActionSets.Gameplay, true, true, false)]
    [InlineData(ActionSets.Menu, true, false, true)]
    public void A_key_shows_up_in_the_sets_in_which_it_acts(ActionSets bound, bool inAll, bool inGameplay, bool inMenu)
    {
        var controller = new FakeController();
        controller.Bind(ZelkCommands.Submit, new FakeKey(), bound);
        // A null list makes the comparison false, so a key that is not found gives false, not an
        // exception. Bound to Menu, the key is found under None and Menu but not under Gameplay.
        Assert.Equal(inAll, controller.GetKeyHandles(ActionSets.None, ZelkCommands.Submit)?.Count == 1);
        Assert.Equal(inGameplay, controller.GetKeyHandles(ActionSets.Gameplay, ZelkCommands.Submit)?.Count == 1);
        Assert.Equal(inMenu, controller.GetKeyHandles(ActionSets.Menu, ZelkCommands.Submit)?.Count == 1);
        Assert.Null(controller.GetKeyHandles(ActionSets.None, ZelkCommands.Cancel));
    }

    [Fact]
    public void Every_key_answers_whatever_the_current_set_is_and_values_add_up()
    {
        var controller = new FakeController();
        controller.Bind(ZelkCommands.JoystickMenu, new FakeKey { IsPressed = true }, ActionSets.Menu);
        controller.Bind(ZelkCommands.JoystickMenu, new FakeKey { IsPressed = true }, ActionSets.None);
        // One of the two keys belongs to Menu. If the current set filtered keys, the sums below
        // would be 1 instead of 2.
        controller.SetActionSet(ActionSets.Gameplay);
        Assert.True(controller.GetKey(ZelkCommands.JoystickMenu));
        Assert.Equal(2f, controller.GetKeyValue(ZelkCommands.JoystickMenu));
        Assert.Equal(new Vector2(2f, 0f), controller.GetJoystick(ZelkCommands.JoystickMenu));
    }

    [Fact]
    public void The_first_player_decides_for_good_whether_a_controller_drives_the_menus()
    {
        var controller = new FakeController();
        // The first call fixes InitialPlayerId at 3. The second changes the player to 0, but the
        // right to the menus still follows the 3.
        controller.SetPlayerId(3);
        controller.SetPlayerId(0);
        Assert.Equal((0, 3, false), (controller.GetPlayerId(), controller.InitialPlayerId, controller.CanAlwaysControlMenus()));
        // Ids grow with each new controller, so the later one has the greater id.
        Assert.True(new FakeController().UniqueId > controller.UniqueId);
    }
}
