/*
 * Follows gamepads from being plugged in to what the game reads from them: the player they belong
 * to, their keys, rumble, motion and button pictures. Most tests plug a pad into an InputRig,
 * change its controls and step the host, because EngineInputSystemService takes in device changes
 * and input frame by frame. The tests of paths and pictures call the static lookups directly.
 */
namespace Zelk.Tests.Input;

public class GamepadTests
{
    [Fact]
    public void Pads_become_players_in_the_order_in_which_they_came_and_a_lost_one_is_reported()
    {
        using var rig = new InputRig();
        var service = rig.Service<EngineInputSystemService>();
        var lost = new List<IGameController>();
        // Has to be registered before the pad is removed, because the callback comes from within
        // the removal.
        service.RegisterControllerDisconnectCallback(lost.Add);
        var first = rig.PlugInGamepad();
        var second = rig.PlugInGamepad();
        Assert.Equal([(first, 0), (second, 1)], service.Controllers.Select(c => ((Gamepad)c.Device!, c.GetPlayerId())));
        var controller = service.Controllers[0];
        InputDevices.Remove(first);
        // No frame has run since the removal, so the callback and IsPluggedIn answer at once. The
        // list of controllers is looked at only after the next step.
        Assert.Equal([controller], lost);
        Assert.False(controller.IsPluggedIn());
        rig.Host.Step();
        // The other player plays on with their own.
        Assert.Equal([(second, 1)], service.Controllers.Select(c => ((Gamepad)c.Device!, c.GetPlayerId())));
        var third = rig.PlugInGamepad();
        // The new pad takes the free number 0 but stands last in the list: the order of the list
        // is not the order of the players.
        Assert.Equal([(second, 1), (third, 0)], service.Controllers.Select(c => ((Gamepad)c.Device!, c.GetPlayerId())));
    }

    [Fact]
    public void Pads_lost_at_once_come_back_to_their_players_in_any_order()
    {
        using var rig = new InputRig();
        var system = new LocalMultiplayerSystem();
        Gamepad[] pads = [Make("a"), Make("b"), Make("c")];
        foreach (var pad in pads) rig.PlugInGamepad(pad);
        system.EnterLevelSelectWhenPlayerCountReached(3);
        // All three go before a single frame runs. They return as new Gamepad objects that share
        // only the serial with the old ones, so the serial has to lead back to the player. Handing
        // out the lowest free number would make "c", the first to return, player 0 instead of 2.
        foreach (var pad in pads) InputDevices.Remove(pad);
        rig.Host.Step();
        foreach (var serial in (string[])["c", "a", "b"]) rig.PlugInGamepad(Make(serial));
        Assert.Equal([("c", 2), ("a", 0), ("b", 1)],
            rig.Service<EngineInputSystemService>().Controllers.Select(static c => (c.Device!.Serial, c.GetPlayerId())));

        static Gamepad Make(string serial) => new() { Serial = serial };
    }

    /// <summary>
    /// A null control means that the path must find nothing; the south button is pressed all the
    /// same, to show that the key stays silent. Case matters for some names only: /Submit finds the
    /// button and /submit does not, while /BUTTONsouth does.
    /// </summary>
    [Theory]
    [InlineData("/Submit", "buttonSouth")]
    [InlineData("/BUTTONsouth", "buttonSouth")]
    [InlineData("/menu", "start")]
    [InlineData("/leftstick/up", "leftStick/up")]
    [InlineData("/submit", null)]
    public void Stored_paths_find_their_controls(string path, string? control)
    {
        using var rig = new InputRig();
        var pad = rig.PlugInGamepad();
        var key = new EngineInputSystemKey(path, rig.Service<EngineInputSystemService>().Controllers[0]);
        (pad.Find(control ?? "buttonSouth") as ButtonControl)!.Press();
        rig.Host.Step();
        Assert.Equal(control is not null, key.IsPressedThisFrame);
    }

    /// <summary>
    /// The device's prefix is cut off and the rest put in small letters, but some controls also
    /// change their name: triggerPressed becomes /trigger and select becomes /menu.
    /// </summary>
    [Theory]
    [InlineData("/Gamepad/leftTrigger", "/lefttrigger")]
    [InlineData("/Gamepad/triggerPressed", "/trigger")]
    [InlineData("/Gamepad/padClicked", "/padclick")]
    [InlineData("/Gamepad/select", "/menu")]
    [InlineData("/Gamepad/leftStick/left", "")]
    [InlineData("/Gamepad/triggerTouched", "")]
    public void Paths_are_stored_in_one_form(string path, string clean) =>
        Assert.Equal(clean, PathUtil.GetCleanControlPath(path, "/Gamepad"));

    [Fact]
    public void The_wizard_hears_buttons_and_for_the_wheel_only_sticks()
    {
        using var rig = new InputRig();
        var pad = rig.PlugInGamepad();
        var controller = rig.Service<EngineInputSystemService>().Controllers[0];
        // The button and the stick are used in the same frame, so the differing answers below come
        // from the command alone. The wheel gets the whole stick; a button command gets North and
        // the direction in which the stick is pushed.
        pad.North.Press();
        pad.RightStick.Report(new Vector2(0f, 1f));
        rig.Host.Step();
        var used = new List<ISerializableControl>();
        controller.GetAllInputThatWasUsed(used, ZelkCommands.ControllerWheelDelta);
        Assert.Equal(["/rightstick"], used.Select(c => c.Name));
        used.Clear();
        controller.GetAllInputThatWasUsed(used, ZelkCommands.TapWheelButton);
        Assert.Equal(["/buttonnorth", "/rightstick/up"], used.Select(c => c.Name));
        // Each control found already carries the command that was asked for, ready to be added as
        // a mapping.
        Assert.All(used, c => Assert.Equal(ZelkCommands.TapWheelButton, c.Command));
    }

    [Fact]
    public void A_hit_is_felt_for_three_frames_and_many_at_once_stay_bearable()
    {
        using var rig = new InputRig();
        var sent = new List<Vector2>();
        var pad = new Gamepad { SendRumble = sent.Add };
        rig.PlugInGamepad(pad);
        var controller = rig.Service<EngineInputSystemService>().Controllers[0];
        controller.TriggerVibration(0.3f, 0f, 0f, 0f);
        for (var i = 0; i < 3; i++)
        {
            rig.Host.Step();
            Assert.InRange(pad.Rumble.X, 0.24f, 0.3f);
        }
        // Added up, twenty hits of 1 would be 20, yet what is sent has to stay between 0.7 and
        // 0.8.
        for (var i = 0; i < 20; i++) controller.TriggerVibration(1f, 0f, 0.1f, 0f);
        rig.Host.Step();
        Assert.InRange(sent[^1].X, 0.7f, 0.8f);
        rig.Host.Step(30);
        // The last value sent has to be zero, or the motor would keep running. After that a
        // resting pad is sent nothing more, which the unchanged count shows over ten frames.
        Assert.Equal(Vector2.Zero, sent[^1]);
        var count = sent.Count;
        rig.Host.Step(10);
        Assert.Equal(count, sent.Count);
    }

    [Fact]
    public void A_pad_with_sensors_tells_how_it_moves()
    {
        using var rig = new InputRig();
        var pad = new Gamepad();
        pad.AddMotionSensors();
        // The sensors are added and read before the pad is plugged in; the controller made for it
        // afterwards still has to report the 2 around Y.
        pad.AngularVelocity!.Report(new Vector3(0f, 2f, 0f));
        rig.PlugInGamepad(pad);
        rig.Host.Step();
        var motion = rig.Service<EngineInputSystemService>().Controllers[0].GetMotion();
        Assert.Equal((true, 2f), (motion.hasMotion, motion.angularVelocity.Y));
    }

    /// <summary>
    /// The layout's name picks the family: the south button is pad_a, pad_cross or pad_b. The name
    /// may have something in front of the family, as the HID row shows, and the case of the path
    /// does not matter.
    /// </summary>
    [Theory]
    [InlineData("XboxGamepad", "/buttonSouth", "pad_a")]
    [InlineData("PlayStationGamepad", "/BUTTONSOUTH", "pad_cross")]
    [InlineData("SwitchGamepad", "/buttonSouth", "pad_b")]
    [InlineData("Gamepad", "/buttonSouth", "pad_south")]
    [InlineData("HID::1118XboxGamepad", "/leftStick", "lstick")]
    [InlineData("Spaceship", "/buttonSouth", "")]
    public void Buttons_have_the_pictures_of_their_family(string layout, string path, string glyph)
    {
        using var rig = new InputRig();
        Assert.Equal(glyph, EngineButtonDisplayMappingAsset.GetGlyph(new Gamepad { LayoutName = layout }, path).glyphName ?? "");
    }

    [Fact]
    public void Every_picture_that_a_button_can_ask_for_is_on_the_sheet()
    {
        using var rig = new InputRig();
        var sheet = ContentStore.Load<SpriteAsset>("glyphs", "ControlGlyphs")!;
        Assert.Equal((768, 672), (sheet.spriteSheet!.Width, sheet.spriteSheet.Height));
        var mouse = Enumerable.Range(0, 5).Select(i => new MouseKey(i, MouseKeyType.Button, MouseWheelAxis.X, 1f))
            .Concat(Enum.GetValues<MouseWheelAxis>().Select(a => new MouseKey(0, MouseKeyType.CursorPosition, a, 1f)))
            .Select(k => k.PathToGlyphImage);
        var pads = EngineButtonDisplayMappingAsset.Mappings.Buttons.SelectMany(m => m.buttons).Select(b => b.glyphName!);
        // A negative index means that the sheet lacks the name. Looking for such names, rather
        // than asserting a bool, lets a failure tell which picture is missing.
        Assert.DoesNotContain(mouse.Concat(pads), name => sheet.GetSpriteIndex(name) < 0);
    }
}
